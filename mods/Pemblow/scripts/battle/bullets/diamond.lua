-- A diamond that flies against its angle: give it the angle from its target to itself.
local Diamond, super = Class(Bullet, "diamond")

function Diamond:init(x, y, angle, speed)
  super.init(self, x, y, "bullets/diamond")
  self:setHitbox(1, 1, 4, 4)
  self.damage = 100
  self.rotation = (angle or 0) + math.pi
  self.physics.match_rotation = true
  self.physics.speed = speed or 8
end

return Diamond
