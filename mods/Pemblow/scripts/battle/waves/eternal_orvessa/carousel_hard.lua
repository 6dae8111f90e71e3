-- Two carousels in a cross: bolts come from all four sides.
local Cross, super = Class("eternal_orvessa/carousel")

function Cross:build()
  self:setArenaSize(160)
  self.bar_alpha = 0.25
  for _, vertical in ipairs({false, true}) do
    self:addRoll({min = 3, absolute_min = 3, absolute_max = 4, push = 0.6, isVertical = vertical}, 0.4)
  end
end

function Cross:timeToTurn(roll) return roll.isVertical and 2 or 1 end

function Cross:timeToThrow(roll)
  local haste = roll.max / roll.absolute_max
  return roll.isVertical and (1 - haste * 0.5) * 0.88 or (1 - haste * 0.25) * 0.88 + 0.5
end

function Cross:turn(roll)
  if not roll.isVertical then return super.turn(self, roll) end
  roll.side, roll.max = -roll.side, self.rolls[1].max
end

function Cross:throw(roll)
  if not roll.isVertical then return super.throw(self, roll) end
  local arena, from_top = Game.battle.arena, roll.side == 1
  local y = from_top and arena.y - 80 or arena.y + 80 - 25
  local bolt = self:spawnBullet("eternal orvessa/cbolt", Game.battle.soul.x, y, math.rad(90))
  self:grow(bolt, roll, from_top and 0 or 1, 0.65)
end

return Cross
