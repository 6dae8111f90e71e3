-- One line of text without markup.
local SimpleText, super = Class(Object)

function SimpleText:init(text, x, y)
  super.init(self, x, y)
  self.text = text
end

function SimpleText:draw()
  super.draw(self)
  Graphics.setFont(Assets.getFont("main"))
  Draw.setColor(self:getDrawColor())
  Graphics.print(self.text, 0, 0)
end

return SimpleText
