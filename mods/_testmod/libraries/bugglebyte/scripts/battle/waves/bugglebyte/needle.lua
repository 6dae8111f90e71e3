-- Needles from the right; with several attackers slow ones, from both sides.
local Needles, super = Class(Wave)

local spreadInfection = libRequire("bugglebyte", "infection")

-- The more enemies there are, the more room each one leaves.
function Needles:getEnemyRatio()
  local enemies = #Game.battle:getActiveEnemies()
  return enemies <= 1 and 1 or enemies == 2 and 1.6 or 2.3
end

function Needles:onStart()
  local ratio = self:getEnemyRatio()
  self.timer:every((ratio == 1 and 6 or 10 * ratio) / 30, function()
    local arena, several = Game.battle.arena, #self:getAttackers() > 1
    self:spawnBullet("bugglebyte/needle", arena.right + Utils.random(40, 180), Utils.random(arena.top, arena.bottom), several, false)
    if not several then return end
    self:spawnBullet("bugglebyte/needle", arena.left - Utils.random(40, 180), Utils.random(arena.top, arena.bottom), true, true)
  end)
end

function Needles:update()
  super.update(self)
  spreadInfection(self)
end

return Needles
