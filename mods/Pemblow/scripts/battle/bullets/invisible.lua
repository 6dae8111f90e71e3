-- An unseen square that hurts, for bullets that draw themselves in another shape.
local Invisible, super = Class(Bullet, "invisible")

function Invisible:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/invisible", 4/60, true)
  self:setColor(1, 0, 0)
  self:setScale(1)
  self:setHitbox(0, 0, 16, 16)
  self.visible = false
  self.destroy_on_hit = false
end

return Invisible
