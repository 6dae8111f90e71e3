-- Seal pups drop on the soul in threes, and bounce back up from a bed below the arena.
local BedJump, super = Class(Wave)

function BedJump:init()
  super.init(self)
  self.time = 7
  self:setArenaSize(208, 96)
end

function BedJump:onStart()
  self:spawnBullet("selkira/bed", 320, Game.battle.arena.bottom + 48)
  self.timer:script(function(wait)
    wait(0.25)
    while true do
      self:dropThree(32, 1)
      wait(0.9)
      self:dropThree(16, -1)
      wait(0.9)
    end
  end)
end

function BedJump:dropThree(spacing, drift)
  for i = -1, 1 do
    local pup = self:spawnBullet("selkira/mini", Game.battle.soul.x + spacing * i, -4)
    pup.physics.speed_x = drift * Random.whole(0, 1)
  end
end

return BedJump
