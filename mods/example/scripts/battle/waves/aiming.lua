-- The enemy shoots at where the soul is.
local Aiming, super = Class(Wave)

function Aiming:onStart()
  self.timer:every(1 / 2, function()
    -- If several enemies picked this wave, it runs only once, and they are all its attackers.
    for _, attacker in ipairs(self:getAttackers()) do
      -- The attacker's middle, as a place in the battle.
      local x, y = attacker:getRelativePos(attacker.width / 2, attacker.height / 2)
      local angle = Utils.angle(x, y, Game.battle.soul.x, Game.battle.soul.y)

      self:spawnBullet("smallbullet", x, y, angle, 8)
    end
  end)
end

return Aiming
