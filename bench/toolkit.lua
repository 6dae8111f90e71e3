-- What the reflows of a tick cost: 200 items in boxes, four levels of components in all.
local aims = dofile("bench/common/aims.lua")

local function nest(levels)
  local box = Component(FitSizing())
  box:setLayout(levels % 2 == 0 and HorizontalLayout({gap = 2}) or VerticalLayout({gap = 2}))
  for i = 1, ({10, 5, 4})[levels] do box:addChild(levels == 1 and TextMenuItemComponent("Item " .. i) or nest(levels - 1)) end
  return box
end

return {{name = "200 items", run = function()
  local stage = Stage()
  stage:addChild(nest(3))
  aims.report("200 components in four levels update and reflow (ticks)", aims.time(function() stage:update() end, 301), 1 / 30)
end}}
