-- Components as boxes: sizes, layouts and the focus.
local function holding(component, ...)
  for _, child in ipairs({...}) do component:addChild(child) end
  return component
end

local function settle(component)
  local stage = Stage()
  stage:addChild(component)
  for _ = 1, 3 do stage:update() end
  return component
end

local function block(width, height) return Object(0, 0, width, height or width) end

return {
  {name = "fixed, fitting and filling sizes", run = function(t)
    t.eq({settle(Component(FixedSizing(640, 480))):getSize()}, {640, 480})
    t.eq({settle(Component()):getSize()}, {0, 0})

    local filling = Component(FillSizing())
    local fitting = holding(Component(FitSizing()), block(10, 20), filling)
    fitting:setPadding(4)
    t.eq({settle(fitting):getSize()}, {18, 28})
    t.eq({filling.x, filling.y, filling:getSize()}, {4, 4, 10, 20})

    fitting.padding[1] = 10
    fitting.children[1].width = 5
    fitting.stage:update()
    fitting.stage:update()
    t.eq({fitting.width, filling.width}, {19, 5}, "what fills doesn't hold its parent open")

    fitting:setMargins(1, 2, 3)
    fitting:setScrollbar(ScrollbarComponent({arrows = true, margins = {2, 0, 0}}))
    fitting.stage:update()
    fitting.scale_x = 2
    t.eq({fitting.margins, fitting.scrollbar.x, fitting:getTotalSize()}, {{1, 2, 3, 2}, 21, (19 + 4 + 16) * 2, 32})
    t.eq(fitting:getDebugInfo()[2], "Padding: (10, 4, 4, 4)")
    t.eq({settle(holding(Component(FillSizing()), block(7))):getSize()}, {7, 7}, "with no component around it")
  end},

  {name = "rows and columns in each alignment", run = function(t)
    local rows = {  -- alignment, gap, padding, and where children 20 long stand in 100
      {"start", 5, 0, {0, 25, 50}}, {"center", 5, 0, {15, 40, 65}}, {"end", 5, 0, {30, 55, 80}}, {"end", 5, 10, {20, 45, 70}},
      {"space-between", 0, 0, {0, 80}}, {"space-between", 10, 0, {0, 70}}, {"space-between", 0, 0, {0}},
      {"space-around", 0, 0, {15, 65}}, {"space-evenly", 0, 0, {20, 60}}, {"elsewhere", 5, 0, {0, 0}},
    }
    for _, row in ipairs(rows) do
      for axis, Line in pairs({x = HorizontalLayout, y = VerticalLayout}) do
        local box, places = Component(FixedSizing(100)), {}
        box:setLayout(Line({align = row[1], gap = row[2]}))
        box:setPadding(row[3])
        for _ in ipairs(row[4]) do box:addChild(block(20)) end
        for i, child in ipairs(settle(box).children) do places[i] = child[axis] end
        t.eq(places, row[4], row[1] .. " along " .. axis)
        t.eq(box.children[1][axis == "x" and "y" or "x"], row[3])
      end
    end
  end},

  {name = "scrolling moves the children and leaves the content's size", run = function(t)
    local box = holding(Component(FixedSizing(50)), block(10, 400))
    box.scroll_y = 100
    t.eq(settle(box).children[1].y, 0)
    box:setOverflow("scroll")
    box:reflow()
    t.eq({box.children[1].y, box:getInnerSize()}, {-100, 10, 400})
  end},

  {name = "a child that grows reflows its parent at once, through a mod's methods", run = function(t)
    local Wide, super = Class(Component)
    function Wide:getTotalWidth() return super.getTotalWidth(self) + 100 end
    local inner = Wide(FixedSizing(10))
    local outer = settle(holding(Component(FitSizing()), inner))
    inner.x_sizing.width = 30
    inner:reflow()
    t.eq({outer.old_width, outer.width}, {110, 130})
  end},

  {name = "siblings whose sizes never settle don't reflow each other without end", run = function(t)
    local Growing = Class(Sizing)
    function Growing:getWidth() return self.parent.width + 1 end
    t.ok(settle(holding(Component(FitSizing()), Component(Growing()), Component(Growing()), Component(Growing()))).width < 1000)
  end},

  {name = "the focus goes back to the one before, but never to one that has left", run = function(t)
    local stage, told, all = Stage(), {}, {}
    for _, name in ipairs({"a", "b", "c"}) do
      all[name] = stage:addChild(Component())
      all[name].onFocused = function() table.insert(told, name) end
      all[name]:setFocused()
    end
    all.a:setUnfocused()
    all.b:remove()
    all.c:setFocused()
    t.ok(all.c:isFocused())
    all.c:remove()
    t.eq(told, {"a", "b", "c", "c", "a"})
    all.a:remove()
    t.eq(Input.component_stack, {})
  end},
}
