-- An arena whose border can hurt: Game.battle.arena.canHurt = true
local Arena, super = Class("Arena", true)

function Arena:init(x, y, shape)
  super.init(self, x, y, shape)
  self.canHurt = false
  self.damage = 15
  self.inv_timer = 4/3  -- seconds for which a contact makes the soul safe
  self.damage_while_inv = false
end

function Arena:getTarget() return "ANY" end
function Arena:getDamage() return self.damage end

function Arena:onDamage(soul)
  local damage = self:getDamage()
  if damage <= 0 then return {} end
  local battlers = Game.battle:hurt(damage, false, self:getTarget())
  soul.inv_timer = self.inv_timer
  soul:onDamage(self, damage)
  return battlers
end

function Arena:onCollide(soul)
  if not (self.canHurt and Game.battle and soul == Game.battle.soul) then return end
  if soul.inv_timer == 0 or self.damage_while_inv then self:onDamage(soul) end
end

return Arena
