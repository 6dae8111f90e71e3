-- The leader of a flock. Its wave steers it, on its `timer`. One in ten wears Orvessa's face.
local BigBird, super = Class(Bullet, "eternal orvessa/bigbird")

function BigBird:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/eternal orvessa/" .. (Random.real() > 0.9 and "bigbird_orvessa" or "bigbird"), 4 / 60, true)
  self:setHitbox(2.25, 2, 4.5, 4)
  self.timer = self:addChild(Timer())
end

return BigBird
