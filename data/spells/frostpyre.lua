-- A blizzard that no enemy comes back from. It costs more tension than there is, unless the caster wears "thornring".
local FrostPyre, super = Class(Spell, "frostpyre")

function FrostPyre:init()
  super.init(self)
  self.name = "Frostpyre"
  self.effect = "No thaw"
  self.description = "Lets the fire go out, everywhere.\nNo enemy comes back from it."

  self.cost = 200
  self.target = "enemies"
  self.tags = {"ice", "fatal", "damage"}
end

function FrostPyre:getTPCost(member)
  local cost = super.getTPCost(self, member)
  return member and member:checkWeapon("thornring") and Utils.round(cost / 2) or cost
end

function FrostPyre:getDamage(user, target) return math.ceil(40 * user.chara:getStat("magic") + 600) end

-- The blizzard strikes every enemy, and ends the action.
function FrostPyre:onCast(user, target)
  local blizzard = FrostPyreSpell(user)
  blizzard.damage = self:getDamage(user, target)
  blizzard.layer = BATTLE_LAYERS["above_ui"]
  Game.battle:addChild(blizzard)
  return false
end

return FrostPyre
