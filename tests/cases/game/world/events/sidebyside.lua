-- The player stands between two people, and presses confirm once. Both have the same script.
local rooms = dofile("tests/helpers/rooms.lua")

local function fight()
  local encounter = Encounter()
  encounter:addEnemy(EnemyBattler("tolan"))
  Game:encounter(encounter)
end

local function strollAlong(cutscene)
  cutscene:enableMovement()
  cutscene:wait(1)
end

local cases = {state = "game", blind = true}
for _, row in ipairs({
  {"speaks", 1, function() Game.world:showText("a") end},
  {"begins a scene that is over at once", 1, function() Game.world:startCutscene(function() end) end},
  {"begins a scene in which the player can walk", 1, function() Game.world:startCutscene(strollAlong) end},
  {"opens a menu", 1, function() Game.world:openMenu() end},
  {"begins a battle", 1, fight},
  {"leads into a shop", 1, function() Game.world:shopTransition(Shop()) end},
  {"leads to another map", 1, function() Game.world:mapTransition("garden") end},
  {"changes the map at once", 1, function() Game.world:loadMap("garden") end},
  {"sends the other away", 1, function(npc)
    for _, other in ipairs(Game.world:getEvents("npc")) do
      if other ~= npc then other:remove() end
    end
  end},
  {"only sets a flag", 2, function() Game:setFlag("met", true) end},
  {"only hurts", 2, function() Game.world:hurtParty(1) end},
}) do
  local what, count, run = table.unpack(row)
  table.insert(cases, {name = ("a script that %s: of two people %d answer"):format(what, count), run = function(t)
    local answers = 0
    Registry.registerEventScript("answer", function(npc)
      answers = answers + 1
      run(npc)
    end)
    rooms.register("garden", {rooms.layer("markers", {rooms.marker("spawn", 320, 240)})})
    local function person(x) return rooms.object("npc", x, 242, {actor = "marvi", script = "answer"}) end
    rooms.enter({person(280), person(320)})
    Game.world.door_delay = 0.1  -- a press may come before the player can walk
    t.tap("confirm")
    t.eq(answers, count)
  end})
end
return cases
