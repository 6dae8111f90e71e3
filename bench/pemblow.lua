-- What a tick costs in Pemblow's heaviest scenes, with every pixel filled: build/cases bench/pemblow.lua
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")
local aims = dofile("bench/common/aims.lua")

local function measure(t, name, ticks)
  local function isOver(so_far)
    for _, member in ipairs(Game.party) do member.health = member:getStat("health") end
    return so_far >= ticks
  end
  local whole
  local update = aims.timeState({ticks = function() whole = aims.worstSecond(t, isOver) end}, ticks)
  aims.report("Pemblow, " .. name .. ": update", update, 0.1)
  aims.report("Pemblow, " .. name .. ": slowest second", whole, 1)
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

  {name = "rainbows", run = function(t)
    enter(t, "selkira battle")
    Game:encounter("selkira", "ACTIONSELECT")
    t.ticks(20)
    Game.battle:setState("DEFENDINGBEGIN", {"selkira/rainbow"})
    battles.reach(t, "DEFENDING")
    local wave = Game.battle.waves[1]
    wave.time, Game.battle.wave_length = -1, math.huge
    measure(t, "first rainbows", 120)
    for _ = 1, 200 do table.insert(wave.rainbows, 1, wave.rainbows[1]) end  -- as after four minutes
    measure(t, "rainbows after 200 others", 120)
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
