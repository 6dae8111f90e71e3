-- Throws every bullet that touches it up and to the side.
local Bed, super = Class(Bullet)

function Bed:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/selkira/bed", 4/60, true)
  self:setHitbox(8, 0, 72, 32)
  self.tp = 0
end

function Bed:update()
  super.update(self)
  Object.startCache()
  local jumpers = Utils.filter(Game.stage:getObjects(Bullet), function(bullet)
    return bullet ~= self and bullet:collidesWith(self)
  end)
  Object.endCache()

  for _, bullet in ipairs(jumpers) do
    Assets.playSound("boing", 2, 0.96)
    bullet.physics.speed_y = -Random.whole(12, 16)
    bullet.physics.speed_x = bullet.physics.speed_x > 0 and 4 or -4
  end
end

return Bed
