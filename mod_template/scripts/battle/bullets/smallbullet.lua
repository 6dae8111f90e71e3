-- A bullet that flies straight on. It hurts by the attack of its enemy; to graze it gives tension.
local SmallBullet, super = Class(Bullet)

-- Takes whatever a wave writes after the name in `spawnBullet`.
function SmallBullet:init(x, y, direction, speed)
  -- Its place, and its picture: assets/sprites/bullets/smallbullet.png.
  super.init(self, x, y, "bullets/smallbullet")

  -- In radians: 0 is to the right, and it grows clockwise. math.rad(90), say, is down.
  self.physics.direction = direction
  -- In pixels for each 1/30 s. Try `self.physics.gravity = 0.3` too.
  self.physics.speed = speed
end

return SmallBullet
