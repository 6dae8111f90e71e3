-- A straight line from its position to x2, y2 of its own space.
local Line, super = Class(Object)

function Line:init(x, y, x2, y2)
  super.init(self, x, y)
  self.x2, self.y2 = x2 or x or 0, y2 or y or 0
  self.line_width = 1
end

function Line:draw()
  Graphics.setLineWidth(self.line_width)
  Graphics.line(0, 0, self.x2, self.y2)
  Graphics.setLineWidth(1)
  super.draw(self)
end

return Line
