-- The doll's carrot nose, on a thread. The doll moves it.
local Nose, super = Class(Bullet, "orvessa/doll/part_nose")

function Nose:init(x, y, rotation)
  super.init(self, x, y)
  self:setSprite("bullets/orvessa/doll/part_nose", 0.1, true)
  self:setHitbox(4, 4, 2, 2)
  self.rotation = rotation or 0
  self.physics.match_rotation = true
  Assets.playSound("noise", 0.75, 0.75)
end

function Nose:draw()
  Draw.setColor(0.5, 0.5, 0.5, 0.5)
  Graphics.setLineWidth(1 / self.scale_x)
  Graphics.line(self.width / 2, self.height / 2, self.parent:getRelativePos(self.init_x, self.init_y, self))
  Graphics.setLineWidth(1)
  super.draw(self)
end

return Nose
