-- What Pemblow's fights are made of: its libraries, hooks, objects and cast.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function enterGrove(t)
  pemblow.begin(t, "parts")
  Game.world:stopCutscene()
  Game.world:loadMap("hearthgrove_orvessa")
  t.ticks(20)
end

-- An endless wave without bullets. Answers it and the soul.
local function defend(t, soul_class)
  enterGrove(t)
  Game:encounter("orvessa", false)
  t.waitFor(pemblow.isChoosing, "the fight")
  if soul_class then function Game.battle.encounter:createSoul() return soul_class() end end
  Game.battle:setState("DEFENDINGBEGIN", {"orvessa/deck"})
  t.waitFor(function() return battles.isIn("DEFENDING") end, "the wave")
  t.healed = false
  return Game.battle.waves[1], Game.battle.soul
end

local function health()
  local sum = 0
  for _, member in ipairs(Game.party) do sum = sum + member.health end
  return sum
end

-- Lets a bullet fly at the soul from a side, and answers whether it hurt.
local function shoot(t, wave, dx, dy, class)
  local soul, before = Game.battle.soul, health()
  soul.inv_timer = 0
  local bullet = wave:spawnBullet((class or Bullet)(soul.x + 80 * dx, soul.y + 80 * dy, "bullets/diamond"))
  bullet.damage = 20
  bullet:setSpeed(-6 * dx, -6 * dy)
  t.ticks(20)
  bullet:remove()
  return health() < before
end

return {
  mod = "pemblow", blind = true,

  {name = "the shield turns to the last held side, and reads no key while it turns", run = function(t)
    local _, soul = defend(t, GreenSoul)
    soul.rotationSpeed = 0.25
    for _, row in ipairs({
      {"left right", 90}, {"down", 180}, {"left up", 0}, {"left", 270}, {"up", 360}, {"right", 90},
      {"left up", 315, diagonal = true}, {"left up right", 45, diagonal = true},
    }) do
      soul.isDiagonal = row.diagonal
      for key in row[1]:gmatch("%S+") do t.press(key) end
      t.ticks()
      for key in row[1]:gmatch("%S+") do t.release(key) end
      t.tap("down")
      t.ticks(2)
      t.near(math.deg(soul.shield.rotation), row[2], 1e-9, row[1])
    end
    soul.rotationStyle = "out-quad"
    t.fails(function() soul:rotateShield("up") end, "out-quad")
  end},

  {name = "shields block their own side and no phantom; the second one breaks at its third block", run = function(t)
    GreenSoul.hasSecondShield = true
    local wave, soul = defend(t, GreenSoul)
    t.picture("parts_shields")
    t.eq({shoot(t, wave, 0, -1), shoot(t, wave, 1, 0), shoot(t, wave, 0, -1, PhantomBullet)}, {false, true, true})
    for _, hurts in ipairs({false, false, false, true}) do t.eq(shoot(t, wave, 0, 1), hurts) end
    t.eq({soul.shield2.parent, GreenSoul.hasSecondShield}, {nil, false})

    local bouncer = wave:spawnBullet("bullets/diamond", soul.x, soul.y - 64)
    function bouncer:onShieldHit() self.y = self.y - 20 end
    soul.shield:update(nil, 64)
    t.eq({bouncer.y, bouncer.parent}, {soul.y - 84, Game.battle})
    pemblow.finish(t)
  end},

  {name = "an explosive soul clears the bullets once, with or without its marker", run = function(t)
    GreenSoul.isExplosive = true
    local wave, soul = defend(t, GreenSoul)
    for _ = 1, 2 do
      GreenSoul.isExplosive = true
      local near, tough, far = wave:spawnBullet("bullets/diamond", 500, 170), wave:spawnBullet("bullets/diamond", 480, 170),
        wave:spawnBullet("bullets/diamond", 620, 170)
      tough.cantExplode = true
      shoot(t, wave, 1, 0)
      t.picture("parts_explosion")
      t.eq({not near.parent, not tough.parent, not far.parent, GreenSoul.isExplosive}, {true, false, false, false})
      t.ticks(30)
      t.eq(Game.stage:getObjects(GreenSoulExplosion), {})
      soul.explosive = nil
    end
    pemblow.finish(t)
  end},

  {name = "a swipe turns phantoms into tension", run = function(t)
    local wave, soul = defend(t, GreenSoul)
    soul.canSwipe, soul.swipeTimer = true, 0
    local phantom, before = wave:spawnBullet(PhantomBullet(soul.x + 45, soul.y, "bullets/diamond")), health()
    phantom:addChild(RibbonTrail())
    t.tap("confirm", 5)
    t.picture("parts_swipe")
    t.eq({phantom.parent, health(), Game:getTension() >= 2}, {nil, before, true})
    t.waitFor(function() return soul.canSwipe end, "the swipe's end")
    pemblow.finish(t)
  end},

  {name = "coloured bullets ask whether the soul moves, and get by without one", run = function(t)
    local wave, soul = defend(t)
    t.eq({shoot(t, wave, 1, 0, BlueBullet), shoot(t, wave, 1, 0, OrangeBullet)}, {false, true})
    function soul:isMoving() return true end
    t.eq({shoot(t, wave, 1, 0, BlueBullet), shoot(t, wave, 1, 0, OrangeBullet)}, {true, false})

    for _, member in ipairs(Game.party) do member.health = 50 end
    wave:spawnBullet("diamond", soul.x, soul.y):setType(GreenBullet)
    t.ticks(5)
    t.eq(health(), 165)

    wave:spawnBullet(BlueBullet(100, 100))
    wave:spawnBullet(OrangeBullet(100, 100))
    soul:remove()
    t.ticks(2)
    pemblow.finish(t)
  end},

  {name = "the arena's border hurts only when it is told to, and not a soul that is safe", run = function(t)
    defend(t)
    local hits, before = 0, health()
    function t.eachTick() hits, before = hits + (health() < before and 1 or 0), health() end
    t.tap("left", 40)
    t.eq(hits, 0)
    Game.battle.arena.canHurt = true
    t.tap("left", 60)
    t.eq(hits, 2)
  end},

  {name = "the bullets and waves that no fight uses run too", run = function(t)
    local wave = defend(t)
    wave:spawnBullet("orvessa/card", nil, 200, 100)
    for i, id in ipairs({"orvessa/droplet", "orvessa/umbrella", "orvessa/memory", "orvessa/waterwave", "invisible"}) do
      wave:spawnBullet(id, 240 + 40 * i, 40)
    end
    t.ticks(10)
    t.picture("parts_bullets")
    wave.time = 0
    t.waitFor(pemblow.isChoosing, "the next turn")
    Game.battle:setState("DEFENDINGBEGIN", {"orvessa/hats"})
    t.waitFor(pemblow.isChoosing, "the turn after")
    pemblow.finish(t)
  end},

  {name = "a trail stops growing, a dissolve ends in time, and fog goes along into battle", run = function(t)
    enterGrove(t)
    local trail = Game.world.player:addChild(RibbonTrail())
    t.ticks(33)
    t.eq(#trail.points, 17)
    t.ticks(41)
    t.eq(#trail.points, 16)

    for _, class in ipairs({NotFatalEffect, ReverseNotFatalEffect}) do
      local done = false
      Game.world:addChild(class("bullets/orvessa/doll/part_nose", 300, 200, function() done = true end))
      t.eq(t.waitFor(function() return done end), 22)
    end

    local fog = Game.world:spawnObject(Line(0, 0, 10, 10), 99)
    Transstaging(fog)
    Game:encounter("orvessa")
    t.ticks(3)
    t.eq({fog.parent, fog.layer, Utils.containsValue(Game.world.children, fog)}, {Game.battle, 99, false})
    pemblow.finish(t)
  end},

  {name = "the player floats on a balloon, and raises a slope's own dust", run = function(t)
    enterGrove(t)
    local player = Game.world.player
    player:setState("BALLON")
    t.ticks(10)
    t.near(player.physics.speed_y, -0.75, 1e-9)
    t.tap("down", 9)
    t.near(player.physics.speed_y, -1.5 + 9 * 0.35, 1e-9)
    player:setState("WALK")
    t.eq({player.physics.speed_y, player.noclip}, {0, false})

    player:setPosition(300, 270)
    Game.world:addChild(SlideArea(260, 250, {80, 60}, {dust = "effects/sparkle"}))
    t.ticks(3)
    t.eq({player.state, player.slide_texture}, {"SLIDE", "effects/sparkle"})
    t.waitFor(function() return player.state == "WALK" end, "the slope's foot")
    t.eq(player.slide_texture, "effects/slide_dust")
    pemblow.finish(t)
  end},

  {name = "everybody has a picture for every animation, and Orvessa's cry rises", run = function(t)
    enterGrove(t)
    for _, id in ipairs({"tolan", "hollis", "marn", "witchdoctor", "curly", "bubbet", "orvessa"}) do
      local sprite = Game.world:spawnNPC(id, 400, 300).sprite
      for name in pairs(sprite.actor.animations) do
        sprite:setAnimation(name)
        t.ok(sprite.texture, id .. " " .. name)
      end
    end

    Game.world.music:stop()
    Game.world:spawnNPC("marn", 440, 300):setAnimation("sit")
    t.waitFor(function() return Game.world.music:isPlaying() end, "Marn's music")

    local sprite, poses = Game.world:spawnNPC("orvessa", 480, 300).sprite, {}
    for i, pause in ipairs({1, 1, 70, 1}) do
      sprite:setAnimation("hurt")
      poses[i] = sprite.anim
      t.ticks(pause)
    end
    t.eq(poses, {"hurt", "hurt", "badlyhurt", "hurt"})
    pemblow.finish(t)
  end},

  {name = "the party's pages of the menu can be read", run = function(t)
    enterGrove(t)
    Mod:_getItems()
    for _, id in ipairs({"supersocks", "yellow_ribbon"}) do t.ok(Game.inventory:addItem(id), id) end
    local hollis = Game:getPartyMember("hollis")
    t.eq(hollis:getTitle():match("^%S+ %a+"), "LV1 Snowcaster")
    hollis:addFlag("iceshocks_used", 1)
    t.eq(hollis:getTitle():match("^%S+ %a+"), "LV2 Frostmancer")

    pemblow.film(t, "menu", 12)
    for key in ("menu confirm confirm down cancel cancel right right confirm right right"):gmatch("%S+") do t.tap(key, 11) end
    pemblow.finish(t)
  end},
}
