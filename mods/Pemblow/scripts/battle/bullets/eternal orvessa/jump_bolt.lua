-- A bolt that hops to the left along the film strip. Fast low ones and slow high ones take turns.
local JumpBolt, super = Class(Bullet, "eternal orvessa/jump_bolt")

local FLOOR = 260

JumpBolt.faster = false  -- what the last one was

function JumpBolt:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/eternal orvessa/bolt")
  self:setScale(1)
  self:setHitbox(0, 4, 13, 24)
  self.tp, self.damage, self.maxHeight = 0, 80, -8.25

  JumpBolt.faster = not JumpBolt.faster
  self.high = not JumpBolt.faster
  self.physics.speed_x = self.high and -3 or -6

  self.alpha = 0
  self.timer = self:addChild(Timer())
  self.timer:tween(0.5, self, {alpha = 1})
end

function JumpBolt:update()
  super.update(self)
  local physics = self.physics
  self.rotation = Utils.angle(0, 0, physics.speed_x, physics.speed_y)
  physics.speed_y = physics.speed_y + 0.5
  if self.y > FLOOR then
    self:land()
    self.y, physics.speed_y = FLOOR, self.maxHeight * (self.high and 1.6 or 1)
  end
end

function JumpBolt:land()
  Assets.playSound("o_film_1", 0.5, 1.5)
  Assets.playSound("o_thunder", 0.25, 5)
  self:setScale(2)
  self.timer:tween(0.32, self, {scale_x = 1, scale_y = 1}, "in-bounce")
  Stagecraft.puff(self, 8, 0.25, 2)
end

return JumpBolt
