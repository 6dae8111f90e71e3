-- The test mod's two heaviest loads, with its hook on every object's transform in place.
local aims = dofile("bench/common/aims.lua")
local battles = dofile("tests/battles.lua")
local testmod = dofile("tests/testmod.lua")

-- The share of a tick that each tick takes of all processors, the driver's threads included, until the condition holds.
local function timeTicks(t, condition)
  local times = {}
  while not condition(#times) do
    local began = os.clock()
    t.ticks()
    table.insert(times, aims.ofATick((os.clock() - began) * 1000))
  end
  return times
end

-- The median of the second that has the highest.
local function worstSecond(times)
  local worst = 0
  for first = 1, #times - 29, 10 do worst = math.max(worst, aims.median({table.unpack(times, first, first + 29)})) end
  return worst
end

local function swarm(t, how)
  testmod.skipNotice()
  Game:encounter("bugglebyte_lots", false)
  for _, member in ipairs(Game.party) do member.stats.health, member.health = 9999, 9999 end
  battles.reach(t, "ACTIONSELECT")
  aims.report("501 enemies, choosing, " .. how, worstSecond(timeTicks(t, function(ticks) return ticks == 30 end)), 1)
  battles.defend(t)
  battles.reach(t, "ENEMYDIALOGUE")
  aims.report("501 enemies, all speaking, " .. how, worstSecond(timeTicks(t, function() return battles.isIn("DEFENDING") end)), 1)
  aims.report("501 enemies, 600 needles, " .. how, worstSecond(timeTicks(t, function() return not battles.isIn("DEFENDING") end)), 1)
end

return {
  mod = "_testmod", state = "game", minutes = 10,

  {name = "the swarm, blind", blind = true, run = function(t) swarm(t, "main thread") end},
  -- Mostly the driver, filling 501 overlapping pictures. In play it shares that among all cores.
  {name = "the swarm", run = function(t) swarm(t, "with pixels, on one core") end},

  {name = "the animated map", blind = true, run = function(t)
    testmod.skipNotice()
    Game.world:loadMap("16x16test")
    t.ticks()
    local canvas, times = Graphics.newCanvas(), {}
    for i = 1, 96 do  -- twice through the animation
      t.ticks()
      times[i] = aims.time(function()
        Draw.pushCanvas(canvas, {clear = true})
        Game.world:fullDraw()
        Draw.popCanvas()
      end, 1)
    end
    aims.report("40 x 30 animated cells, main thread", aims.median(times), 1 / 30)
  end},
}
