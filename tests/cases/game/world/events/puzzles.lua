local rooms = dofile("tests/helpers/rooms.lua")
local object, layer = rooms.object, rooms.layer

local function push(t)
  t.tap("confirm")
  t.ticks(8)
end

return {
  state = "game",
  blind = true,

  {name = "a block slides along a wall, stops at its own, and comes back to where it was placed", run = function(t)
    local map = rooms.load("room", {
      layer("objects", {object("pushblock", 290, 242, {inputlock = true})}, {offsetx = 10}),
      layer("collision", {object("", 340, 260, {}, {height = 200})}),
      layer("blockcollision", {object("", 300, 330, {}, {height = 2})}),
    })
    local block, failures = map:getEvent("pushblock"), 0
    function block:onPushFail() failures = failures + 1 end
    t.tap("confirm")
    t.eq({block.state, Game.lock_movement}, {"PUSH", true})
    t.ticks(8)
    rooms.walk(t, "down", 276)
    push(t)
    t.eq({block.y, failures, Game.lock_movement}, {282, 1, false})

    block:onPush("left")
    block:reset()
    t.waitFor(function() return block.state == "IDLE" end, "the end of the reset")
    t.eq({block.x, block.y, block.collidable, block.sprite.alpha, Game.lock_movement}, {300, 242, true, 1, false})
  end},

  {name = "a block on its button solves it, and stays there if it locks", run = function(t)
    for lock, want in pairs({[true] = {282, true, true}, [false] = {322, false, false}}) do
      local block = rooms.enter({object("pushblock", 300, 242, {lock = lock}), object("tilebutton", 300, 282, {blocks = true, flag = "done"})})
      push(t)
      t.eq({block.solved, block.sprite.texture_path, Game:getFlag("done")}, {true, "world/events/push_block_solved", true})
      rooms.walk(t, "down", 276)
      push(t)
      t.eq({block.y, block.solved, Game:getFlag("done")}, want)
    end
  end},

  {name = "a button comes up when whoever stood on it is gone", run = function(t)
    for what, leave in pairs({
      beaten = function(enemy) enemy:remove() end,
      ["taken along"] = function(enemy) enemy:convertToFollower():setPosition(500, 400) end,
    }) do
      local enemy, button = rooms.enter({object("enemy", 100, 100, {actor = "carrow"}), object("tilebutton", 100, 105, {flag = "done"})})
      t.ticks(2)
      t.eq({button.pressed, Game:getFlag("done")}, {true, true}, what)
      leave(enemy)
      t.ticks(2)
      t.eq({button.pressed, Game:getFlag("done")}, {false, false}, what)
    end
  end},

  {name = "a trigger hears that the old player has left before the new one enters", run = function(t)
    local area, heard = Game.world:spawnObject(Event(300, 200, {40, 60})), {}
    function area:onEnter(character) table.insert(heard, character) end
    function area:onExit(character) table.insert(heard, character) end
    t.ticks()
    local old = Game.world.player
    Game.world:spawnPlayer(320, 240, "marvi")
    t.ticks(2)
    t.eq(Utils.filter(heard, function(character) return character.is_player end), {old, old, Game.world.player})
  end},

  {name = "a button's scene waits for the text that is being read", run = function(t)
    Registry.registerWorldCutscene("click", function(cutscene) cutscene:text("* Click.") end)
    rooms.enter({object("pushblock", 300, 242, {pushtime = 1}), object("tilebutton", 300, 282, {blocks = true, cutscene = "click"})})
    t.tap("confirm")
    Game.world:showText("* A sign.")
    t.ticks(20)
    t.eq(rooms.read(t), {"* A sign.", "* Click."})
  end},

  {name = "a block that is pushed from a doorway gives the keys back in the next room", run = function(t)
    rooms.enter({object("pushblock", 300, 242, {inputlock = true, pushtime = 1})})
    t.tap("confirm")
    Game.world:mapTransition("empty")
    t.waitFor(function() return Game.world.map.id == "empty" end, "the next room")
    t.eq(Game.lock_movement, false)
  end},

  {name = "a group is solved while all of it is down, and the group 1 isn't the group \"1\"", run = function(t)
    local solvers = {}
    Registry.registerEventScript("solved", function(button) table.insert(solvers, button) end)
    local function button(x, group) return object("tilebutton", x, 220, {group = group, keepdown = true, flag = "gate", script = "solved"}) end
    local _, last = rooms.enter({button(360, 1), button(440, 1), button(0, "1")})
    t.eq(Game:getFlag("gate"), false)
    rooms.walk(t, "right", 400)
    t.eq(solvers, {})
    rooms.walk(t, "right", 560)
    t.eq({solvers, Game:getFlag("gate"), Game:getFlag("#room:tile_puzzle#1")}, {{last}, true, true})
    Game.world:loadMap("room")
    t.eq(Game:getFlag("gate"), false, "it wasn't for once")
  end},
}
