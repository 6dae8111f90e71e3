-- A seal pup, which flies tail first.
local Mini, super = Class(Bullet)

function Mini:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/selkira/mini", 4/60, true)
  self:setHitbox(0, 0, 12, 16)
  self.physics.gravity = Random.whole(1, 2) / 6
end

function Mini:update()
  super.update(self)
  self.rotation = math.atan(self.physics.speed_y, self.physics.speed_x) - math.pi / 2
end

return Mini
