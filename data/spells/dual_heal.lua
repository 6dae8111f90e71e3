-- Heals the whole party by five and a half times the caster's magic.
local DualHeal, super = Class(Spell, "dual_heal")

function DualHeal:init()
  super.init(self)
  self.name = "Big Blanket"
  self.effect = "Heals all"
  self.description = "There is room under it for everyone.\nThe more magic, the thicker the wool."

  self.cost = 50
  self.target = "party"
  self.tags = {"heal"}
end

function DualHeal:onCast(user, target)
  for _, battler in ipairs(target) do battler:heal(user.chara:getStat("magic") * 5.5) end
end

return DualHeal
