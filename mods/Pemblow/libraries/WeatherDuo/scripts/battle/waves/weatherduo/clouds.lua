-- One rain cloud after another, without end.
local Clouds, super = Class(Wave)

function Clouds:init()
  super.init(self)
  self.enemies = self:getAttackers()
  self.time = -1
end

function Clouds:onStart() self:shoot() end

-- A cloud of one attacker, or of each. As it goes, the cloud asks for the next.
function Clouds:shoot(attacker)
  for _, enemy in ipairs(attacker and {attacker} or self.enemies) do
    self.timer:script(function(wait)
      wait(0.5)
      self:spawnBullet("nimbra/cloud", enemy.x - 48, enemy.y - 72).enemy = enemy
    end)
    enemy:setAnimation("shoot")
  end
end

function Clouds:onEnd()
  for _, enemy in ipairs(self.enemies) do enemy:setAnimation("idle") end
end

return Clouds
