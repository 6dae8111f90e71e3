-- Film above and below, and fans of bolts that zigzag between the two.
local Zigzag, super = Class("eternal_orvessa/bounce")

local TOP, BOTTOM = 50, 275
local SPREAD = 22.5  -- degrees between the bolts of a fan

function Zigzag:init()
  super.init(self)
  self:setArenaOffset(-45, -5)
  self.time = 10
  self.tilt = SPREAD  -- of the next fan, in degrees
end

function Zigzag:unrollStrips()
  self:unroll(TOP, -6)
  self:unroll(BOTTOM, 6)
end

function Zigzag:spit(x, y, wait)
  for _ = 1, 2 do
    for side = -1, 1 do
      self:spawnBullet("eternal orvessa/dbolt", x, y, math.rad(180 + self.tilt + side * SPREAD), TOP, BOTTOM)
    end
    wait(0.05)
  end
  self.tilt = self.tilt - SPREAD / 2
  if self.tilt < -90 then self.tilt = SPREAD end
  wait(1.5)
end

return Zigzag
