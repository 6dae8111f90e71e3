-- What the reflows of a tick cost: 200 items, four levels deep. Play it with build/cases bench/toolkit.lua
local function nest(levels)
  local box = Component(FitSizing())
  box:setLayout(levels % 2 == 0 and HorizontalLayout({gap = 2}) or VerticalLayout({gap = 2}))
  for i = 1, ({10, 5, 4})[levels] do box:addChild(levels == 1 and TextMenuItemComponent("Item " .. i) or nest(levels - 1)) end
  return box
end

local function medianUpdate(stage)
  local times = {}
  for i = 1, 301 do
    local began = os.clock()
    stage:update()
    times[i] = (os.clock() - began) * 1000
  end
  table.sort(times)
  return times[151]
end

return {{name = "200 items", run = function()
  local stage = Stage()
  stage:addChild(nest(3))
  local time = medianUpdate(stage)
  print(("200 items in three boxes each: update %.2f ms, %.3f of a tick"):format(time, time * 30 / 1000))
end}}
