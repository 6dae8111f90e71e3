-- Each attacker throws one pebble at the soul: who stands still is hit.
local Pebbles, super = Class(Wave)

function Pebbles:init()
  super.init(self)
  self.time = 1.5
end

function Pebbles:onStart()
  local soul = Game.battle.soul
  for _, enemy in ipairs(self:getAttackers()) do
    local x, y = enemy:getRelativePos(enemy.width / 2, enemy.height / 2)
    self:spawnBullet("pebble", x, y, Utils.angle(x, y, soul.x, soul.y), 8)
  end
end

return Pebbles
