-- Flies to where the soul is now, and grows on its way.
local Bolt, super = Class(Bullet, "sunny/bolt")

function Bolt:init(x, y)
  super.init(self, x, y, "bullets/" .. self.id)
  self:setHitbox(0, 0, 14, 18)
  self:setScale(1)
  local soul = Game.battle.soul
  self.physics.direction, self.physics.speed = Utils.angle(x, y, soul.x, soul.y), 7.5
  self:addChild(Timer()):tween(0.75, self, {scale_x = 2, scale_y = 2})
end

return Bolt
