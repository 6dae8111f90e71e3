-- A sparkler at the bottom of the screen.
local Stick, super = Class(Bullet, "eternal orvessa/stick")

function Stick:init(x)
  super.init(self, x, 470)
  self:setSprite("bullets/eternal orvessa/stick", 4 / 60, true)
  self:setHitbox(6, 3, 12, 6)
end

return Stick
