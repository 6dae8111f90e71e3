local Pebble, super = Class(Bullet)
function Pebble:init(x, y, direction, speed)
  super.init(self, x, y, "bullets/pebble")
  self.physics.direction, self.physics.speed = direction or 0, speed or 0
end
return Pebble
