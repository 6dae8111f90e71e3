-- Small trees of components: after a tick nothing moves any more, and everything is where an author expects it.
--
-- A tree is a table of its children: {"fit", 100, line = HorizontalLayout, align = "end", gap = 5, pad = 4, margin = 2,
-- scale = 2, {20, 10}} is fitting across and 100 high, and holds a plain object of 20 x 10.
local sizings = {fit = FitSizing, fill = FillSizing}

local function sizing(size)
  if sizings[size] then return sizings[size]() end
  return FixedSizing(size)
end

local function build(tree)
  if #tree == 2 and type(tree[1]) == "number" then return Object(0, 0, tree[1], tree[2]) end
  local component = Component(sizing(tree[1]), sizing(tree[2]))
  if tree.line then component:setLayout(tree.line({align = tree.align, gap = tree.gap})) end
  component:setPadding(tree.pad or 0)
  component:setMargins(tree.margin or 0)
  component:setScale(tree.scale or 1)
  for i = 3, #tree do component:addChild(build(tree[i])) end
  return component
end

local function places(object, found)
  found = found or {}
  table.insert(found, {object.x, object.y, object:getSize()})
  for _, child in ipairs(object.children) do places(child, found) end
  return found
end

-- Its place and its length along an axis, with the margins.
local function extent(object, axis)
  local component = object:includes(Component)
  local margin = component and object.margins[1] * object["scale_" .. axis] or 0
  return object[axis] - margin, (select(axis == "x" and 1 or 2, (component and object.getTotalSize or object.getScaledSize)(object)))
end

local function findFault(box)
  if not box:includes(Component) then return end
  local width, height = box:getSize()
  local line = box.layout:includes(HorizontalLayout) and "x" or box.layout:includes(VerticalLayout) and "y"
  for axis, room in pairs({x = width, y = height}) do
    local padding = box.padding[1] * box["scale_" .. axis]
    local free_from = padding
    for i, child in ipairs(box.children) do
      local from, length = extent(child, axis)
      if from < free_from - 0.01 then return ("child %d begins at %s = %g, not after %g"):format(i, axis, from, free_from) end
      if from + length > room - padding + 0.01 then return ("child %d ends at %s = %g of %g"):format(i, axis, from + length, room) end
      if axis == line then free_from = from + length end
    end
  end
  for _, child in ipairs(box.children) do
    local fault = findFault(child)
    if fault then return fault end
  end
end

local function settled(tree)
  local stage, screen = Stage(), Component(FixedSizing(400, 300))
  stage:addChild(screen)
  local component = screen:addChild(build(tree))
  stage:update()
  return component, places(component), stage
end

local row, column = HorizontalLayout, VerticalLayout

return {
  {name = "trees of all sizings, layouts and alignments settle without overlaps, inside each other", run = function(t)
    local function check(tree, what)
      local component, before, stage = settled(tree)
      t.eq(findFault(component), nil, what)
      stage:update()
      t.eq(places(component), before, what .. " moves")
    end
    local a, b = {20, 10}, {30, 16}
    local contents = {
      two = {a, b}, ["what fills first"] = {{"fill", "fill", margin = 2}, a, b}, ["what fills last"] = {a, {"fill", 8}, {"fill", "fit", b}},
      ["a row"] = {a, {"fill", "fit", line = row, align = "space-between", pad = 3, a, b}},
      ["a column"] = {{"fit", "fill", line = column, align = "end", gap = 2, scale = 2, a, {"fill", 4}}, b},
    }
    for name, content in pairs(contents) do
      for _, align in ipairs({"start", "end", "center", "space-between", "space-around", "space-evenly"}) do
        for _, size in ipairs({"fit", "fill", 300}) do
          for variant, box in ipairs({{gap = 5}, {pad = 4}, {gap = 3, pad = 6, scale = 1.25}}) do
            for _, line in ipairs({row, column}) do
              local inner = {size, "fit", line = line, align = align, gap = box.gap, pad = box.pad, scale = box.scale, table.unpack(content)}
              local what = ("%s in a %s of size %s, %s, variant %d"):format(name, line == row and "row" or "column", size, align, variant)
              check({"fit", "fit", pad = 2, inner}, what)
            end
          end
        end
      end
    end
  end},

  {name = "where the children of a row and its own end are", run = function(t)
    local block = {20, 10}
    local rows = {  -- its length, its layout and its children, and then its length and where they begin and how long they are
      {{"fit", "fit", align = "end", gap = 5, pad = 4, block, block}, 53, {4, 20}, {29, 20}},
      {{"fit", "fit", align = "space-between", gap = 5, pad = 4, block, block}, 53, {4, 20}, {29, 20}},
      {{100, "fit", align = "space-between", pad = 10, block, block}, 100, {10, 20}, {70, 20}},
      {{100, "fit", align = "space-evenly", pad = 5, block, block}, 100, {25, 20}, {65, 20}},
      {{30, "fit", align = "space-between", block, block}, 30, {0, 20}, {10, 20}},  -- too short for them
      {{"fit", "fit", {"fill", 5}, block}, 20, {0, 0}, {0, 20}},
      {{"fit", "fit", {"fill", 5, {30, 5}}, block}, 50, {0, 30}, {30, 20}},
      {{100, "fit", gap = 5, block, {"fill", 5}, {"fill", 5, {50, 5}}}, 100, {0, 20}, {25, 20}, {50, 50}},
      {{100, "fit", pad = 10, scale = 2, {"fill", 5, margin = 3}}, 100, {23, 54}},
      {{100, "fit", {"fill", 5, scale = 2}}, 100, {0, 50}},
      {{100, "fit", {"fill", 5, scale = 0.5}}, 100, {0, 100}},  -- it zooms in, say
    }
    for i, expected in ipairs(rows) do
      expected[1].line = row
      local component = settled(expected[1])
      t.near(component.width, expected[2], 0.01, "the length of row " .. i)
      for n, child in ipairs(component.children) do
        t.near(child.x, expected[n + 2][1], 0.01, ("the place of child %d in row %d"):format(n, i))
        t.near(child.width, expected[n + 2][2], 0.01, ("the length of child %d in row %d"):format(n, i))
      end
    end
  end},

  {name = "a mod's own layout is as long as it places its children", run = function(t)
    local Stairs, super = Class(VerticalLayout)
    function Stairs:refresh()
      super.refresh(self)
      for i, child in ipairs(self:getComponents()) do child.x = child.x + 10 * i end
    end
    local stairs = settled({"fit", "fit", line = Stairs, pad = 2, {20, 10}, {20, 10}})
    t.eq({stairs:getSize()}, {44, 24})
  end},
}
