-- Volleys of four aimed bolts, without end.
local Bolts, super = Class(Wave)

function Bolts:init()
  super.init(self)
  self.enemies = self:getAttackers()
  self.time = -1
end

function Bolts:onStart() self:shoot() end

-- A volley of one attacker, or of each. It is followed by that attacker's next.
function Bolts:shoot(attacker)
  for _, enemy in ipairs(attacker and {attacker} or self.enemies) do
    self.timer:script(function(wait)
      wait(0.5)
      for _ = 1, 4 do
        self:spawnBullet("sunny/bolt", enemy.x - 32, enemy.y - 72)
        wait(0.15)
      end
      enemy:setAnimation("idle")
      wait(1)
      self:shoot(enemy)
    end)
    enemy:setAnimation("shoot")
  end
end

function Bolts:onEnd()
  for _, enemy in ipairs(self.enemies) do enemy:setAnimation("idle") end
end

return Bolts
