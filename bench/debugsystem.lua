-- What the developer tools cost.
local aims = dofile("bench/common/aims.lua")

return {
  blind = true,

  {name = "idle, and a load", mod = "example", state = "game", run = function()
    local tools, saved = Vantora.DebugSystem, Game:save()
    aims.report("the idle debug system (ticks)", aims.time(function()
      tools:fullUpdate()
      tools:fullDraw()
    end, 301), 0.001)
    local load = aims.time(function() Game:load(Utils.copy(saved, true)) end, 21)
    local refresh = aims.time(function() tools:refresh() end, 101)
    aims.report("refreshing the debug menus (of the rest of a load)", refresh / (load - refresh), 0.1)
  end},

  {name = "picking", mod = "sparring", state = "battle", encounter = "three", run = function()
    for i = 1, 1000 do Game.battle:addChild(Bullet(250 + i * 37 % 140, 100 + i * 53 % 140, "bullets/pebble")) end
    aims.report("picking among 1,000 bullets (ticks)", aims.time(function() Vantora.DebugSystem:detectObject(320, 170) end, 51), 0.1)
  end},
}
