-- Crosses the battle area of alley2, faster and faster.
local TestBullet, super = Class(WorldBullet)

local RANGE = 9  -- tiles

function TestBullet:init(x, y, flip)
  super.init(self, x, y, "bullets/smile_bullet")
  self.damage = 20
  self.start_x = x
  self.physics.direction = flip and math.pi or 0
  self.physics.speed, self.physics.friction = 1, -0.5
  self.flip_x = flip or false
  self.alpha = 0
  self:fadeToSpeed(1, 0.1)
end

function TestBullet:update()
  if math.abs(self.x - self.start_x) >= RANGE * Game.world.map.tile_width then self:fadeOutSpeedAndRemove(0.5) end
  super.update(self)
end

return TestBullet
