-- A heart that opens out of a beam of light.
local SoulAppearance, super = Class(Object)

local REACH = 400  -- of the beam, upwards and downwards

function SoulAppearance:init(x, y)
  super.init(self, x, y)
  self:setScale(2)
  self:setOrigin(0, 0)
  self:setColor(1, 0, 0, 1)
  self.sprite = Assets.getTexture("player/heart_blur")
  self.width, self.height = self.sprite:getWidth(), self.sprite:getHeight()

  self.m = self.height / 2  -- the middle row
  self.t = -10              -- up to 0 the beam widens; from there, the rows that show above and below the middle
  self.momentum = 0.5
  Assets.playSound("AUDIO_APPEARANCE")
end

-- Plays it backwards. Another call removes it, once it is thin enough.
function SoulAppearance:hide()
  Assets.playSound("AUDIO_APPEARANCE")
  self.t, self.momentum = self.t - 2, -0.5
  if self.t <= -10 then self:remove() end
end

function SoulAppearance:drawRows(first, count, x, y, scale_x, scale_y)
  Draw.drawPart(self.sprite, x, y, 0, first, self.width, count, 0, scale_x, scale_y)
end

function SoulAppearance:draw()
  super.draw(self)
  local t, m = self.t, self.m
  if t <= 0 then
    self.xs = math.max(0, 1 + t / 10)
    self:drawRows(m, 1, self.width / 2 * (1 - self.xs), m - REACH, self.xs, 2 * REACH)
  elseif t < m then
    self:drawRows(m - t, 1 + 2 * t, 0, m - t, 1, 1)
    self:drawRows(m - t - 1, 1, 0, m - t - REACH, 1, REACH)
    self:drawRows(m + t, 1, 0, m + t, 1, REACH)
  else
    Draw.draw(self.sprite, 0, 0)
  end
  if self.momentum < 0 or t < m + 2 then self.t = t + self.momentum * DTMULT end
end

return SoulAppearance
