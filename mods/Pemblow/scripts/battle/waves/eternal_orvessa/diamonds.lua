-- Pairs of diamonds are let down, on the left and on the right by turns, and burst.
local Diamonds, super = Class(Wave)

local on_right = false  -- it goes on where the last time left off

function Diamonds:init()
  super.init(self)
  self:setArenaSize(80)
  self.time = 7.5
end

function Diamonds:onStart()
  self.timer:everyInstant(1, function()
    self:drop()
    self.timer:after(0.375, function()
      self:drop()
      on_right = not on_right
    end)
  end)
end

function Diamonds:drop()
  local x = on_right and SCREEN_WIDTH - Stagecraft.randomWithStep(32, 128, 32) - 16
    or Stagecraft.randomWithStep(32, 96, 32) + 16
  self:spawnBullet("eternal orvessa/big_diamond", x, SCREEN_HEIGHT - Stagecraft.randomWithStep(32, 320, 32) - 32)
end

return Diamonds
