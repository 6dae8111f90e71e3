-- A bolt that gathers speed and zigzags between two heights: to the left wall, and back out at the right.
local ZigzagBolt, super = Class("eternal orvessa/bolt", "eternal orvessa/dbolt")

local REACH = 24  -- how near it comes to a wall

function ZigzagBolt:init(x, y, rot, top, bottom)
  super.init(self, x, y, rot, false, true)
  self.physics.speed, self.physics.friction = 6.5, -0.05
  self.top, self.bottom, self.left = (top or 0) + 16, (bottom or SCREEN_HEIGHT) - 16, 0
  self.collideLeft = false  -- whether it is on its way back
  self.canCollide = 0       -- updates until it heeds the heights again
end

function ZigzagBolt:appear()
  self:setScale(0.5)
  self:setColor(0.5, 0.5, 0.5)
  self:addChild(Timer()):tween(0.5, self, {scale_x = 1, scale_y = 1, color = {1, 1, 1}}, "in-sine")
end

function ZigzagBolt:turnTo(rotation)
  self.sfx = Assets.playSound("o_thunder", 0.5, 4)
  Stagecraft.puff(self, 8, 0.25, 2)
  self.rotation = rotation
end

function ZigzagBolt:update()
  if self.x - REACH <= self.left then
    self:turnTo(math.pi - self.rotation)
    self.collideLeft, self.x = true, self.left + REACH
  end
  if self.x + REACH > SCREEN_WIDTH then return self:remove() end

  if self.canCollide > 0 then
    self.canCollide = self.canCollide - 1
  elseif self.y > self.bottom or self.y < self.top then
    local below = self.y > self.bottom
    self:turnTo(self.rotation + (below ~= self.collideLeft and 1 or -1) * math.pi / 2)
    self.y, self.canCollide = below and self.bottom - 7 or self.top + 7, 8
  end
  super.update(self)
end

return ZigzagBolt
