-- A harmless round area with no picture.
local WaterWave, super = Class(Bullet)

function WaterWave:init(x, y)
  super.init(self, x, y)
  self.collider = CircleCollider(self, 0, 0, 32)
  self.tp, self.damage, self.destroy_on_hit = 0, 0, false
end

return WaterWave
