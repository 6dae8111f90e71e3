-- The birdie of her camera. It aims at the soul, and flies as its wave's `movement` says.
local Bird, super = Class(Bullet)

function Bird:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/orvessa/bird", 0.1, true)
  self:setHitbox(2, 2, 2, 2)
  self.tp = 1
  local soul = Game.battle.soul
  if soul then self.physics.direction = Utils.angle(x, y, soul.x, soul.y) end
  self.physics.speed = 0
end

function Bird:movement() end

function Bird:update()
  super.update(self)
  self:movement()
end

return Bird
