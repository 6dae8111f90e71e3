-- The test mod's two heaviest loads, with its hook on every object's transform in place.
local aims = dofile("bench/common/aims.lua")
local battles = dofile("tests/helpers/battles.lua")
local testmod = dofile("tests/helpers/testmod.lua")

local function swarm(t)
  local function measure(what, isOver) aims.report("501 enemies, " .. what .. ": slowest second", aims.worstSecond(t, isOver), 1) end
  testmod.skipNotice()
  Game:encounter("bugglebyte_lots", false)
  for _, member in ipairs(Game.party) do member.stats.health, member.health = 9999, 9999 end
  battles.reach(t, "ACTIONSELECT")
  measure("choosing", function(ticks) return ticks == 60 end)
  battles.defend(t)
  battles.reach(t, "ENEMYDIALOGUE")
  measure("all speaking", function() return battles.isIn("DEFENDING") end)
  measure("600 needles", function() return not battles.isIn("DEFENDING") end)
end

return {
  mod = "_testmod", state = "game", minutes = 10,

  {name = "the swarm", run = swarm},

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
