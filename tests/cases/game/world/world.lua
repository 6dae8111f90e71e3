-- The overworld's tick: contacts, depth, walls, the party's health, keys.
local menus = dofile("tests/helpers/menus.lua")

-- A trigger of 40 x 40 that notes what the player does to it.
local function trigger(x, y, log)
  local event = Event(x, y, {40, 40})
  for _, hook in ipairs({"onCollide", "onEnter", "onExit"}) do
    event[hook] = function(_, character, dt)
      if character.is_player then table.insert(log, hook .. (dt and "+" or "")) end
    end
  end
  return Game.world:spawnObject(event)
end

local function taken(log)
  local said = table.concat(log, " ")
  for i in ipairs(log) do log[i] = nil end
  return said
end

local function setHealth(...)
  for i, health in ipairs({...}) do Game.party[i]:setHealth(health) end
end

return {
  state = "game",
  {name = "a trigger hears of a contact's beginning, its every tick and its end", run = function(t)
    local log, player = {}, Game.world.player
    local event = trigger(100, 100, log)
    player:setPosition(120, 130)
    t.ticks(2)
    t.eq(taken(log), "onCollide+ onEnter onCollide+")

    Game.world:setState("MENU")
    player:setPosition(400, 400)
    t.ticks(2)
    t.eq(taken(log), "")
    Game.world:closeMenu()
    t.ticks(2)
    t.eq(taken(log), "onExit", "the one that was missed")

    event.solid = true
    player:setPosition(120, 130)
    t.ticks()
    t.eq({taken(log), Game.world:checkCollision(player.collider)}, {"", true, event})
  end},

  {name = "a hook that fails when a contact begins or ends isn't called again for it", run = function(t)
    local event = trigger(100, 100, {})
    for _, row in ipairs({{"onEnter", 120, 130}, {"onExit", 400, 400}}) do
      event[row[1]] = function(_, character) if character.is_player then error("broken") end end
      Game.world.player:setPosition(row[2], row[3])
      t.fails(function() Game.world:update() end, "broken", row[1])
      Game.world:update()
    end
  end},

  {name = "all contacts are found before the first hook runs", run = function(t)
    local log = {}
    local first = trigger(300, 200, {})
    trigger(300, 210, log)
    t.ticks()
    Game.world.player:setPosition(0, 0)
    t.ticks()
    taken(log)
    function first:onCollide(character) character:setPosition(0, 0) end
    Game.world.player:setPosition(320, 240)
    t.ticks()
    t.eq(taken(log), "onCollide+ onEnter")
  end},

  {name = "contacts are the collision test's, however a trigger is turned, stretched or scripted", run = function(t)
    local player, touched = Game.world.player, false
    local event = Game.world:spawnObject(Event(300, 200, {40, 40}))
    function event:onCollide(character) touched = touched or character == player end
    local shapes = {
      function() return Hitbox(event, 10, 0, 30, 60) end,
      function() return CircleCollider(event, 0, 10, 40) end,
      function() return PolygonCollider(event, {{0, 0}, {70, 10}, {-20, 50}}) end,
      function() return ColliderGroup(event, {LineCollider(event, -60, 0, 60, 9), PointCollider(event, 0, 40)}) end,
      function() return Hitbox(event, 0, 0, 20, 20, {invert = true}) end,
    }
    local hits = 0
    for round = 1, 400 do
      event.collider, event.rotation = shapes[round % #shapes + 1](), math.random(0, 5)
      event:setScale(Utils.pick({1, 2, -1}), Utils.pick({1, 2}))
      if round == 390 then function event:collidesWith() return true end end
      player:setPosition(math.random(200, 400), math.random(120, 330))
      local want = event:collidesWith(player)
      touched, hits = false, hits + (want and 1 or 0)
      Game.world:update()
      t.eq(touched, want, "round " .. round)
    end
    t.ok(hits > 100 and hits < 300)
  end},

  {name = "who stands further down is on top; among equals the player, then the front of the line", run = function(t)
    local world = Game.world
    local function stone(y) return world:spawnObject(Object(0, y)) end
    local names = {[stone(240.9)] = "first", [stone(240.2)] = "second", [stone(241)] = "below", [stone(239)] = "above",
      [world.player] = "player", [world.followers[1]] = "marvi", [world.followers[2]] = "pellam"}
    t.ticks()
    local order = {}
    for _, child in ipairs(world.children) do table.insert(order, names[child]) end
    t.eq(table.concat(order, " "), "above pellam marvi first second player below")
  end},

  {name = "walls stop the player, and those for enemies don't", run = function(t)
    local world = Game.world
    local wall, fence = Hitbox(world, 400, 0, 20, 480), Hitbox(world, 360, 0, 5, 480)
    table.insert(world.map.collision, wall)
    table.insert(world.map.enemy_collision, fence)
    t.eq({world:getCollision(), world:getCollision(true)}, {{wall}, {wall, fence}})
    t.tap("right", 40)
    t.near(world.player.x, 400 - 19, 1)
    t.eq({{world:checkCollision(wall)}, {world:checkCollision(Hitbox(world, 390, 0, 20, 20))}}, {{false}, {true, world}})
  end},

  {name = "a battle on the map darkens it in 13 ticks, and opens no menu", run = function(t)
    local world = Game.world
    world:setBattle(true)
    t.eq(t.waitFor(function() return world.battle_alpha == 1 end), 13)
    t.near(world.battle_fader.alpha, 0.52, 1e-9)
    t.near(world.followers[1].sprite.color[1], 0.48, 1e-9)
    t.tap("menu")
    t.eq({world.state, world.menu}, {"GAMEPLAY"})
  end},

  {name = "damage leaves everybody at least 1, and ends the game when nobody stands", run = function(t)
    local world = Game.world
    function world.map:onGameOver() self.asked = true return true end
    for _, row in ipairs({  -- health, the blow; health, numbers, the answer, whether it is over
      {{20, 50, 1}, {30}, {1, 20, 1}, {19, 30}, false},
      {{5, 50, 8}, {"tolan", 10}, {1, 50, 8}, {4}, true},
      {{50, 8, 8}, {Game.party[1], 10}, {40, 8, 8}, {10}, false},
      {{5, 8, 10}, {"tolan", 10}, {1, 8, 10}, {4}, true, true},
    }) do
      setHealth(table.unpack(row[1]))
      local answer, numbers = world:hurtParty(table.unpack(row[2])), {}
      for i, number in ipairs(Utils.copy(Game.stage:getObjects(DamageNumber))) do
        numbers[i] = number.amount
        number:remove()
      end
      t.eq({{Game.party[1].health, Game.party[2].health, Game.party[3].health}, numbers, answer, world.map.asked}, {table.unpack(row, 3)})
    end
    t.eq({world.player.hurt_timer, world.healthbar.parent, Game.state}, {7, world, "OVERWORLD"})
    world.map.onGameOver = nil
    t.eq({world:hurtParty(math.huge), Game.state}, {true, "GAMEOVER"})
  end},

  {name = "healing rises over the member's box, where the bar is there", run = function(t)
    local world = Game.world
    setHealth(1, 1)
    world:heal("tolan", 5)
    t.eq({Game.party[1].health, #Game.stage:getObjects(HPText)}, {6, 0})
    world:showHealthBars()
    t.ticks(15)
    world:heal("marvi", 20)
    world:partyReact("pellam", "And me?")
    local number, box = Game.stage:getObjects(HPText)[1], world:getActionBox("marvi")
    t.eq({number.text, number.layer, number.x, number.y}, {"+20", 601, box.x + 69, world.healthbar.y + 15})
    t.ticks(3)
    t.ok(menus.printed(t)["And me?"])
    t.picture("world_heal")
    t.waitFor(function() return not number.stage and not world.healthbar end, "both leave by themselves")
  end},

  {name = "the light world tells of healing, but not into a cutscene", state = "light", run = function(t)
    local world, told = Game.world, {}
    Utils.hook(WorldCutscene, "text", function(_, _, text) table.insert(told, text) end)
    setHealth(1)
    world:heal("tolan", 4, "* Soup.")
    t.ticks(2)
    world:startCutscene(function(cutscene)
      world:heal("tolan", 1)
      cutscene:wait(0.1)
      world:heal("tolan", 1)
    end)
    t.ticks(10)
    t.eq(Game.party[1]:getHealth(), 7)
    world:heal("tolan", 50)
    t.eq(told, {"* Soup. \n* You recovered 4 HP!", "* Your HP was maxed out."})
  end},

  {name = "the world goes on when a mod takes the player away", run = function(t)
    local world = Game.world
    world.player:remove()
    t.ticks()
    world.player = nil
    for _, key in ipairs({"confirm", "left"}) do t.tap(key, 3) end
    world:hurtParty(1)
    world:spawnFollower("carrow")
    world:showText("* Nobody here.")
    t.waitFor(function() return not world:hasCutscene() end, "the text's end", "confirm")
    world:spawnPlayer(10, 20, "carrow")
    t.ticks()
    t.ok(world:getCameraTarget() == world.player and world.soul.stage)
  end},

  {name = "the developer's chords work while movement is locked", run = function(t)
    setHealth(1)
    Game.lock_movement = true
    t.press("lctrl")
    t.tap("h")
    t.eq(Game.party[1].health, 1, "only in debug mode")
    Vantora.Config.debug = true
    t.tap("h")
    t.tap("n")
    local noclip = NOCLIP
    Vantora.Config.debug, NOCLIP = false, false
    t.eq({Game.party[1].health, noclip}, {120, true})
  end},

  {name = "the developer saves anywhere, and with Shift on the very spot", run = function(t)
    local setting <close> = setmetatable({}, {__close = function() Vantora.Config.debug = false end})
    Vantora.Config.debug = true
    for _, row in ipairs({{"empty", SaveMenu, "confirm confirm"}, {"empty_light", SimpleSaveMenu, "confirm", "lshift", {100, 120}}}) do
      local map, class, keys, shift, position = table.unpack(row)
      Game.world:loadMap(map, 100, 120)
      t.press("lctrl")
      if shift then t.press(shift) end
      t.ticks(3)  -- Ctrl is a menu key too, and Shift cancels
      t.tap("s")
      t.release("lctrl")
      if shift then t.release(shift) end
      t.ok(Game.world.menu:includes(class), map)
      menus.tap(t, keys)
      t.eq({Vantora.getSaveFile().room_id, Vantora.getSaveFile().spawn_position}, {map, position})
      menus.tap(t, "confirm")
      t.eq(Game.world.state, "GAMEPLAY")
    end
  end},
}
