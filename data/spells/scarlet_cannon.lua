-- The stronger, red form of "gruff_cannon", which it is cast like.
local ScarletCannon, super = Class("gruff_cannon", "scarlet_cannon")

function ScarletCannon:init()
  super.init(self)
  self.name = "Scarlet Cannon"
  self.effect = "Red-faced\ndamage"
  self.description = "Everything that went unsaid at dinner,\nsaid to one enemy."

  self.cost = 60
  self.target = "enemy"
  self.tags = {"rude", "damage"}
  self.red = true
end

-- No weapon makes this one cheaper.
function ScarletCannon:getTPCost(member) return Spell.getTPCost(self, member) end

function ScarletCannon:getDamage(user, target, pressed)
  local damage = math.ceil(6 * user.chara:getStat("magic") + 13 * user.chara:getStat("attack") - 6 * target.defense) + 90
  return pressed and damage + 30 or damage
end

return ScarletCannon
