-- The enemies' turn: soul, arena, bullets, waves and solids, in a real battle.

-- Begins a wave that lasts a minute, with the methods that are given. Answers it with soul and arena, once all are there.
local function defend(t, methods)
  local Trial, super = Class(Wave, "trial")
  for name, method in pairs(methods or {}) do Trial[name] = method end
  function Trial:init()
    super.init(self)
    self.time = 60
    if self.setUp then self:setUp() end
  end
  Registry.registerWave("trial", Trial)
  local battle = Game.battle
  battle:setState("DEFENDINGBEGIN", {"trial"})
  t.waitFor(function() return battle.state == "DEFENDING" end, "the wave's start")
  return battle.waves[1], battle.soul, battle.arena
end

local function place(object) return {object.x, object.y} end

local function hold(t, ticks, ...)
  for _, key in ipairs({...}) do t.press(key) end
  t.ticks(ticks)
  for _, key in ipairs({...}) do t.release(key) end
end

local function partyHealth()
  local sum = 0
  for _, member in ipairs(Game.party) do sum = sum + member:getHealth() end
  return sum
end

-- A bullet whose hitbox is 8 x 8 on the screen, around its place.
local function block(wave, x, y, fields)
  local bullet = Bullet(x, y)
  bullet:setHitbox(-2, -2, 4, 4)
  return wave:spawnBullet(Utils.merge(bullet, fields or {}))
end

return {
  mod = "sparring", state = "battle", encounter = "three", blind = true,

  {name = "the soul answers the keys in the same tick", run = function(t)
    local _, soul = defend(t)
    for _, case in ipairs({
      {{"right"}, 4, 0}, {{"up"}, 0, -4}, {{"left", "down"}, -4, 4}, {{"left", "right"}, 0, 0}, {{"left", "cancel"}, -2, 0},
    }) do
      soul:setExactPosition(320, 172)
      hold(t, 1, table.unpack(case[1]))
      t.eq(place(soul), {320 + case[2], 172 + case[3]}, table.concat(case[1], "+"))
    end
    soul.allow_focus, soul.speed = false, 0.7
    soul:setExactPosition(320, 172)
    hold(t, 1, "left", "cancel")
    t.eq(soul.x, 319)
    t.near(soul:getExactPosition(), 319.3, 1e-9, "fractions are kept")
  end},

  {name = "the arena stops the soul exactly, at any speed", run = function(t)
    local _, soul, arena = defend(t)
    local touches = 0
    function arena:onCollide(who) touches = touches + (who == soul and 1 or 0) end
    hold(t, 20, "left", "up")
    t.eq(place(soul), {258, 110})
    t.ok(touches > 0 and not soul:isMoving())
    t.eq({soul:move(-1, 1)}, {true, true}, "sliding along a wall")
    t.eq({soul:move(-1, 0)}, {false, true})
    t.eq({soul:move(0, 0)}, {false, false})
    t.eq({soul:move(900, 0)}, {false, true}, "blocked sideways after some pixels")
    t.eq({soul:move(0.25, 0)}, {false, true}, "a fraction against the same wall")
    t.eq({soul:move(0, 900)}, {true, false}, "downwards that counts as moved")
    t.eq({place(soul), soul.last_collided_x, soul.last_collided_y}, {{382, 234}, 1, 1})
    t.ok(select(2, soul:moveXExact(1)) == arena)
    t.fails(function() soul:move(math.huge, 0) end, "pixel by pixel")

    soul.noclip = true
    soul:move(4, 0)
    t.eq(soul.x, 386)
    t.ticks()
    t.eq(soul.x, 382, "pushed back while it touches the edge")
  end},

  {name = "a blocked soul slips along a slope, but not against its way", run = function(t)
    local _, soul = defend(t, {setUp = function(self) self:setArenaShape({0, 0}, {200, 0}, {0, 200}) end})
    for _, case in ipairs({{0, true}, {-1, true}, {1, false}}) do
      soul:setExactPosition(300, 172)
      soul:moveXExact(30, case[1])
      t.eq(soul.x == 330 and soul.y < 172, case[2], "with " .. case[1] .. " on the other axis")
    end
    soul.slope_correction = false
    soul:setExactPosition(300, 172)
    t.eq((soul:moveXExact(30)), false)
  end},

  {name = "a moving or shrinking arena takes the soul along, whichever way its corners are listed", run = function(t)
    local _, soul, arena = defend(t)
    for _, shape in ipairs({{{0, 0}, {142, 0}, {142, 142}, {0, 142}}, {{0, 142}, {142, 142}, {142, 0}, {0, 0}}}) do
      arena:setPosition(320, 172)
      arena:setShape(shape)
      soul:setExactPosition(258, 172)
      for _ = 1, 6 do
        arena:move(5, 0)
        t.ticks()
      end
      t.eq({place(soul), arena.left, arena:getLeft()}, {{288, 172}, 249, 279})
    end
    arena.width = 130
    t.ticks()
    t.eq({soul.x, arena.left, arena.height}, {294, 285, 142})
    soul:setExactPosition(200, 172)
    t.ticks()
    t.eq(soul.x, 200, "far outside it is left alone")
  end},

  {name = "an arena's shape", run = function(t)
    local arena = Arena(320.9, 172.5, {{-10, -10}, {10, -10}, {0, 10}})
    t.eq({arena.shape, arena.width, {arena:getCenter()}}, {{{0, 0}, {20, 0}, {10, 20}}, 20, {320, 172}})
    t.fails(function() arena:setShape({{0, 0}, {10, 10}, {10, 0}, {0, 10}}) end,
      "the arena's shape {{0, 0}, {10, 10}, {10, 0}, {0, 10}} can't be filled")
    t.eq(arena.width, 20, "the old one stays")
    arena.shape[3][2] = 50
    arena:update()
    t.eq(arena.height, 50)
    arena:setSize(10, 10)
    t.eq(Utils.round(arena.border_line[1]), -2, "the border lies outside")
    arena:setSize(0, 0)
    t.eq(arena.triangles, {})
  end},

  {name = "arena and soul come and go, and leave nothing behind", run = function(t)
    local battle = Game.battle
    battle:setState("DEFENDINGBEGIN", {"pebbles"})
    local soul, arena, alphas = battle.soul, battle.arena, {}
    for i = 1, 8 do
      t.ok(soul.transitioning)
      t.ticks()
      alphas[i] = Utils.round(soul.alpha * 3)
    end
    t.eq({alphas, place(soul), soul.transitioning}, {{0, 1, 2, 3, 3, 3, 3, 3}, {320, 172}, false})
    t.ticks(7)
    t.eq({arena.sprite.scale_x, arena.sprite.rotation, arena.sprite.alpha}, {1, 0, 1})
    t.waitFor(function() return battle.state == "ACTIONSELECT" end)
    t.ticks(20)
    t.eq({battle.soul, Game.stage:getObjects(ArenaSprite), Game.stage:getObjects(Bullet)}, {nil, {}, {}})
  end},

  {name = "a hit is fair to the pixel, and makes the soul safe for a while", run = function(t)
    local wave, soul = defend(t)
    local health, heard = partyHealth(), {}
    function soul:onDamage(_, amount) table.insert(heard, amount) end
    local near = block(wave, 333, 172)
    t.ticks()
    t.eq({partyHealth(), near.parent ~= nil}, {health, true})

    near.x = 332
    local second = block(wave, 320, 172)
    local lasting = block(wave, 320, 172, {destroy_on_hit = false, damage = 7})
    t.ticks()
    t.eq({heard, near.parent, second.parent}, {{20}}, "five times the attack, once")
    t.ok(partyHealth() < health)
    t.ticks(4)
    t.eq(soul.sprite.color[1], 0.5)
    t.near(t.waitFor(function() return heard[2] end), 36, 1)
    t.eq(heard, {20, 7})

    lasting:remove()
    soul.inv_timer = 0
    local harmless = block(wave, 320, 172, {damage = 0})
    t.ticks()
    t.eq({soul.inv_timer, harmless.parent}, {0})
  end},

  {name = "grazing gives tension and shortens the waves", run = function(t)
    local wave, soul = defend(t)
    local battle, grazes = Game.battle, {}
    function soul:onGraze(_, before) table.insert(grazes, before) end
    local function gains()
      local tension, clock = Game:getTension(), battle.wave_timer
      t.ticks()
      return {Utils.round((Game:getTension() - tension) * 300), Utils.round((battle.wave_timer - clock) * 900) - 30}
    end
    block(wave, 320, 190, {tp = 0})
    local bullet = block(wave, 350, 172)
    t.eq(gains(), {0, 0})
    bullet.x = 349
    t.eq(gains(), {480, 30}, "the first touch")
    t.eq(gains(), {16, 1}, "a thirtieth of it in each frame after")
    t.eq({grazes, soul.graze_sprite.visible}, {{false, true}, true})
    battle.wave_timer = 59.7
    t.eq(gains(), {16, 0}, "the last third of a second stays")
    soul.inv_timer = 1
    t.eq(gains(), {0, 0})

    for i, size in ipairs({3, -1, 0}) do Game.party[i].stats.graze_size = size end
    t.eq(Soul().graze_collider.radius, 50, "capped after each member")
  end},

  {name = "a soul shatters", run = function(t)
    local _, soul = defend(t)
    soul:shatter(8)
    t.eq({#soul.shards, place(soul.shards[3]), place(soul.shards[8])}, {8, {322, 178}, {320, 175}})
    t.eq({Game.battle.soul, soul.parent}, {})
  end},

  {name = "a wave spawns bullets of every sort, and takes all along when it ends", run = function(t)
    local wave = defend(t)
    Bullet = Class(Bullet)
    function Bullet:onWaveSpawn(by) self.told = by end
    local plain = wave:spawnBullet("player/heart", 100, 50)
    t.ok(plain.told == wave and plain.attacker.selected_wave == "trial" and plain.parent == Game.battle)
    t.eq({place(plain), {plain:getHitbox()}}, {{100, 50}, {4, 4, 8, 8}})
    local pebble = wave:spawnBulletTo(Game.battle.mask, "pebble", 10, 20, 0, 3)
    t.eq({pebble:isBullet("pebble"), plain:isBullet("pebble"), pebble.physics.speed}, {true, false, 3})
    t.ok(pebble.parent == Game.battle.mask)
    wave:spawnBullet("pebbel", 0, 0)
    t.ok(t.log()[1]:find('"pebbel", which is no bullet', 1, true))

    plain.x = -32
    t.ticks()
    t.ok(plain.parent, "as far out as it is wide and high")
    plain.x = -33
    pebble:remove()
    t.eq(#wave.bullets, 3, "until the next update")
    t.ticks()
    t.eq({plain.parent, #wave.bullets}, {nil, 1})

    local sprite, heir = wave:spawnSprite("player/heart", 5, 6), nil
    function sprite:remove()
      heir = wave:spawnObject(Object(1, 2), 3)
      Object.remove(self)
    end
    Game.battle.encounter:onWavesDone()
    t.eq({place(heir), heir.parent, sprite.parent, wave.objects[1]}, {{3, 0}})
  end},

  {name = "a wave changes arena and soul, before they are there and after", run = function(t)
    local wave, soul, arena = defend(t, {setUp = function(self)
      self:setArenaOffset(0, 20)
      self:setArenaSize(200)
      self:setSoulPosition(300, 180)
      self:setSoulOffset(10, 0)
      self:spawnSoul()
    end})
    t.eq({place(arena), arena.height, place(soul)}, {{320, 192}, 200, {310, 180}})
    wave:setArenaOffset(0, 20)
    wave:setSoulOffset(-500, 0)
    t.eq({place(arena), soul.x}, {{320, 212}, 229})
    wave:setArenaSize(100, 50)
    wave:setArenaRotation(math.pi / 2)
    t.near(arena:getLeft(), 345, 1e-9)
  end},

  {name = "a solid blocks, pushes and squishes", run = function(t)
    local wave, soul = defend(t)
    local solid = wave:spawnObject(Solid(true, 290, 150, 8, 60))
    t.eq({soul:move(-50, 0)}, {false, true})
    t.eq(soul.x, 307)
    t.eq({solid:move(2.5, 0), solid.x, soul.x}, {true, 292.5, 309})
    t.eq(solid:moveTo(280, 150), false)

    local health = partyHealth()
    soul.inv_timer = 5
    t.eq(solid:moveTo(500, 100), true)
    t.ok(partyHealth() < health)
    t.eq({place(solid), solid.parent, soul.parent, solid.collidable}, {{366, 150}, nil, nil, true}, "it stops there")
    t.eq(Game.battle.state, "DEFENDINGEND")
    t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end)
  end},

  {name = "a squish while the arena still opens leads to the next turn too", run = function(t)
    local battle, wave = Game.battle, Wave()
    battle:setState("DEFENDINGBEGIN", {wave})
    t.waitFor(function() return not battle.soul.transitioning end, "the soul is in")
    t.eq(battle.state, "DEFENDINGBEGIN")
    wave:spawnObject(Solid(true, 290, 150, 8, 60)):move(200, 0)
    t.eq({battle.state, wave.parent}, {"DEFENDINGEND"})
    t.waitFor(function() return battle.state == "ACTIONSELECT" end, "the next turn")
  end},

  {name = "a mask shows its children only inside the arena", blind = false, run = function(t)
    local _, _, arena = defend(t)
    local sheet = Game.battle.mask:addChild(Rectangle(0, 0, 640, 480))
    sheet:setColor(1, 0, 1)
    local function shows(x, y)
      t.ticks()
      local r, g, b = SCREEN_CANVAS:getData():getPixel(x, y)
      return r == 1 and g == 0 and b == 1
    end
    t.eq({shows(249, 101), shows(390, 242), shows(248, 150), shows(391, 150)}, {true, true, false, false})
    arena:remove()
    Game.battle.arena = nil
    t.eq(shows(300, 150), false)
  end},
}
