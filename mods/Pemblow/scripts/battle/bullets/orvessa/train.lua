-- One car of a toy train: "train_head" or "train_body". Its wave moves it.
local Train, super = Class(Bullet)

function Train:init(sprite, x, y, is_smoking)
  super.init(self, x, y)
  self:setSprite("bullets/orvessa/" .. sprite, 0.1, true)
  self:setHitbox(2, 5.5, 12, 5)
  self.tp = 0.6

  self.timer = self:addChild(Timer())
  if is_smoking then
    self.timer:every(0.75, function() self.timer:everyInstant(0.1, function() self:smoke() end, 4) end)
  end
end

function Train:smoke()
  local speed = self.physics.speed_x
  local cloud = self:addChild(Sprite("effects/orvessa/smoke", speed < 0 and 8 or 9, -3))
  cloud:setOrigin(0.5, 0.5)
  cloud.inherit_color = true
  cloud.physics.speed_x, cloud.physics.speed_y = -0.25 * speed * self.scale_x, -2
  self.timer:tween(0.5, cloud, {alpha = 0, scale_x = 2, scale_y = 2}, "linear", function() cloud:remove() end)
end

return Train
