-- A harmless marker with no picture and no size.
local Memory, super = Class(Bullet)

function Memory:init(x, y)
  super.init(self, x, y)
  self.tp, self.damage, self.destroy_on_hit = 0, 0, false
end

return Memory
