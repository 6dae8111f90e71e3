-- What the developer tools cost. Play it with build/cases bench/debugsystem.lua
local function median(work)
  local times = {}
  for i = 1, 51 do
    local began = os.clock()
    work()
    times[i] = (os.clock() - began) * 1000
  end
  table.sort(times)
  return times[26]
end

local function report(what, time) print(("%s: %.3f ms, %.4f of a tick"):format(what, time, time * 30 / 1000)) end

return {
  blind = true,

  {name = "idle, and a load", mod = "example", state = "game", run = function()
    local tools, saved = Vantora.DebugSystem, Game:save()
    report("idle", median(function()
      tools:fullUpdate()
      tools:fullDraw()
    end))
    local load, refresh = median(function() Game:load(Utils.copy(saved, true)) end), median(function() tools:refresh() end)
    print(("refresh: %.3f ms, %.3f of the rest of a load"):format(refresh, refresh / (load - refresh)))
  end},

  {name = "picking", mod = "sparring", state = "battle", encounter = "three", run = function()
    for i = 1, 1000 do Game.battle:addChild(Bullet(250 + i * 37 % 140, 100 + i * 53 % 140, "bullets/pebble")) end
    report("picking among 1,000 bullets", median(function() Vantora.DebugSystem:detectObject(320, 170) end))
  end},
}
