-- What of a tree is drawn, where, and in which order, by the pixels that it leaves.

local names = {["0,0,0,0"] = ".", ["1,1,1,1"] = "w", ["1,0,0,1"] = "r", ["0,1,0,1"] = "g", ["0,0,1,1"] = "b"}

-- The first row of what an object or a stage draws, one letter for each pixel.
local function row(shown, length, ...)
  local canvas, text = Draw.pushCanvas(length, 2), ""
  if shown.full_drawing ~= nil then shown:draw() else shown:fullDraw(...) end
  Draw.popCanvas()
  local data = canvas:getData()
  for x = 0, length - 1 do text = text + (names[table.concat({data:getPixel(x, 0)}, ",")] or "?") end
  return text
end

local function bar(x, width, color, layer)
  local made = Rectangle(x, 0, width, 4)
  made:setColor(color)
  made.layer = layer or 0
  return made
end
local red, green, blue = {1, 0, 0}, {0, 1, 0}, {0, 0, 1}

return {
  { name = "children lie above their parent in the order of their layers, or below it", run = function(t)
    local stage, parent = Stage(), bar(0, 6, red)
    stage:addChild(parent)
    local high, low = parent:addChild(bar(1, 3, green, 2)), parent:addChild(bar(2, 6, blue, -1))
    t.eq(row(stage, 8), "rgggbbbb")
    parent.draw_children_below = 0
    t.eq(row(stage, 8), "rgggrrbb")
    parent.draw_children_above = 1
    t.eq(row(stage, 8), "rgggrrbb")
    t.eq(row(parent, 8, true), "rrrrrr..", "without children")
    low:setLayer(3)
    t.eq(row(stage, 8), "rgbbbbbb")
    low.visible = false
    t.eq(row(stage, 8), "rgggrr..")
    high:remove()
    t.eq(row(stage, 8), "rrrrrr..", "at once")
    stage.visible = false
    t.eq(row(stage, 8), "........")
  end },

  { name = "cutouts cut the object and its children, in its own space", run = function(t)
    local parent = bar(0, 4, red)
    parent.scale_x = 2
    parent:addChild(bar(2, 4, green))
    parent:setCutout(1)
    t.eq(row(parent, 12), "..rrgggggggg")
    parent:setCutout(nil, nil, 1)
    t.eq(row(parent, 12), "rrrrgg......")
  end },

  { name = "objects lie on whole pixels, also inside a scaled one", run = function(t)
    local parent = Object(0.7, 0)
    parent:addChild(bar(1.4, 1, red))
    t.eq(row(parent, 6), ".r....")
    parent.scale_x = 2
    t.eq(row(parent, 6), "..rr..")
    parent.children[1].x = 1.5
    t.eq(row(parent, 6), "...rr.")
  end },

  { name = "what an effect, an error or a mirror leaves behind: the transform as it was", run = function(t)
    local broken = bar(0, 1, red)
    broken.draw = function() error("oh no") end
    local parent = Object(2, 0)
    parent:addChild(broken)
    local canvas = Draw.pushCanvas(4, 2)
    t.fails(function() parent:fullDraw() end, "oh no")
    t.eq({Graphics.transformPoint(0, 0)}, {0, 0})
    Draw.popCanvas()
    Graphics.reset()
  end },
}
