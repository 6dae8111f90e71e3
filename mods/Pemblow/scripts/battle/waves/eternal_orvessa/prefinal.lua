-- The calm before the train: one bird passes by.
local Calm, super = Class(Wave)

function Calm:init()
  super.init(self)
  self:setArenaSize(80)
  self.time = 2.75
end

function Calm:onStart()
  Assets.playSound("chirp")
  local bird = self:spawnBullet("orvessa/bird", 0, 96)
  bird.flip_x = true
  function bird:movement() end
  Utils.merge(bird.physics, {direction = 0, speed_x = 4, speed_y = -1, friction = -0.32})
end

return Calm
