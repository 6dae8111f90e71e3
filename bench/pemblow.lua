-- What a tick costs in Pemblow's heaviest scenes, with every pixel filled: build/cases bench/pemblow.lua
-- Times are the processor's, the driver's share included. A tick has 33.3 ms.
local pemblow, battles = dofile("tests/pemblow.lua"), dofile("tests/battles.lua")

local function share(times, part) return times[math.ceil(#times * part)] end

local function measure(t, name, ticks)
  local updates, wholes = {}, {}
  Utils.hook(Game, "update", function(update, ...)
    local began = os.clock()
    update(...)
    table.insert(updates, (os.clock() - began) * 1000)
  end)
  for i = 1, ticks do
    for _, member in ipairs(Game.party) do member.health = member:getStat("health") end
    local began = os.clock()
    t.ticks()
    wholes[i] = (os.clock() - began) * 1000
  end
  table.sort(updates)
  table.sort(wholes)
  print(("%-13s update %.2f ms (95 %%: %.2f), whole tick %.1f ms (95 %%: %.1f)"):format(
    name, share(updates, 0.5), share(updates, 0.95), share(wholes, 0.5), share(wholes, 0.95)))
end

local function enter(t, map)
  Game.world:stopCutscene()
  Game.world:loadMap(map)
  t.ticks(20)
end

local function beginFight(t)
  enter(t, "eternal orvessa arena")
  Game:encounter("eternal orvessa", "ACTIONSELECT")
  t.ticks(20)
end

local cases = {
  mod = "pemblow", state = "game",

  {name = "theatre", run = function(t)
    enter(t, "abandoned_scene")
    Game.world.player:setPosition(200, 700)
    measure(t, "theatre", 150)
  end},

  {name = "ripple", run = function(t)
    beginFight(t)
    Game.battle.enemies[1]:addMercy(100)
    Game.battle:infoText("")
    pemblow.readUntil(t, function() return #Game.world.draw_fx > 0 end, "the ripple")
    measure(t, "ripple", 160)
  end},
}

for _, wave in ipairs({{"mirrors", 190}, {"mirrors_hard", 240}, {"final", 295}}) do
  table.insert(cases, {name = wave[1], run = function(t)
    beginFight(t)
    Game.battle:setState("DEFENDINGBEGIN", {"eternal_orvessa/" .. wave[1]})
    battles.reach(t, "DEFENDING")
    measure(t, wave[1], wave[2])
  end})
end
return cases
