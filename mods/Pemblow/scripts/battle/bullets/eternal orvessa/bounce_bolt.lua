-- A bolt that the shield only throws back: it recoils, stops and comes again.
local BounceBolt, super = Class("eternal orvessa/bolt", "eternal orvessa/bounce_bolt")

BounceBolt.picture = "bullets/eternal orvessa/bounce_bolt"

local RECOIL_UPDATES = 8

function BounceBolt:init(x, y, rot, no_effect)
  super.init(self, x, y, rot, no_effect)
  self.canHit = 0  -- updates since it bounced
end

function BounceBolt:appear()
  self.sfx = Assets.playSound("o_thunder", 0.5, 2)
  Stagecraft.puff(self, 15, 0.5, 2)
end

function BounceBolt:update()
  if self.canHit > 0 then self.canHit = self.canHit + 1 end
  super.update(self)
end

-- It bounces once, and takes a moment to get clear of the shield. The next block is its end.
function BounceBolt:onShieldHit(shield)
  if self.canHit > 0 then return self.canHit > RECOIL_UPDATES end
  self.canHit = 1
  self:setSprite("bullets/eternal orvessa/bolt", 4 / 60, true)
  local speed, timer = self.physics.speed, self:addChild(Timer())
  self.physics.speed = -speed
  timer:tween(0.5, self.physics, {speed = speed}, "in-sine", function() timer:remove() end)
end

return BounceBolt
