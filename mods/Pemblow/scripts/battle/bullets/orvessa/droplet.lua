-- A drop that falls with its round end first.
local Droplet, super = Class(Bullet)

Droplet.picture = "bullets/orvessa/droplet"

function Droplet:init(x, y)
  super.init(self, x, y)
  self:setSprite(self.picture, 4/60, true)
  self:setHitbox(2, 9, 4, 4)
  self.physics.gravity = 0.3
end

function Droplet:update()
  super.update(self)
  self.rotation = Utils.angle(0, 0, self.physics.speed_x, self.physics.speed_y) + 3 * math.pi / 2
end

return Droplet
