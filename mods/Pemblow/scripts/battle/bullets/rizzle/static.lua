-- A white square, whose position is its top left corner.
local Static, super = Class(Bullet)

local size = 32

function Static:init(x, y)
  super.init(self, x, y)
  self:setScale(1)
  self:setHitbox(0, 0, size, size)
  self.layer = BATTLE_LAYERS.above_bullets
end

function Static:draw()
  Draw.setColor(self:getDrawColor())
  Graphics.rectangle("fill", 0, 0, size, size)
  super.draw(self)
end

return Static
