-- A drop that stretches as it falls, and dries up after half a second.
local Rain, super = Class(Bullet, "nimbra/rain")

function Rain:init(x, y)
  super.init(self, x, y, "bullets/" .. self.id)
  self:setHitbox(0, 0, 3, 6)
  self:setScale(1)
  self.alpha = 0

  local timer = self:addChild(Timer())
  timer:tween(0.1, self, {alpha = 1})
  timer:after(0.5, function()
    timer:tween(0.25, self, {alpha = 0}, "linear", function() self:remove() end)
  end)
end

function Rain:update()
  super.update(self)
  self.physics.speed_y = self.physics.speed_y + 0.34
  self.scale_y = 0.2 * self.physics.speed_y
end

return Rain
