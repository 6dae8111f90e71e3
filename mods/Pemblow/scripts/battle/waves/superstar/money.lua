-- The SuperStars show that they have money to shred.
local Money, super = Class(Wave)

function Money:init()
  super.init(self)
  self.time = 7.5
  self:setArenaOffset(0, 64)
end

function Money:onStart()
  local arena = Game.battle.arena
  self:spawnBullet("superstar/cutter", arena.left + 69, arena.top - 64)
  self:spawnBullet("superstar/darkdollar", arena.left + 69, -192)
end

return Money
