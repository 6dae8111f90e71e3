-- Marvi's idea of first aid: all the tension there is, for hardly any health.
local UltimateHeal, super = Class(Spell, "ultimate_heal")

function UltimateHeal:init()
  super.init(self)
  self.name = "青苔大补"
  self.cast_name = self.name
  self.effect = "隆重地\n治疗一点"
  self.description = "Marvi 把一撮青苔拍在伤口上，并且非常自豪。"

  self.cost = 100
  self.target = "ally"
  self.tags = {"heal"}
end

function UltimateHeal:onCast(user, target) target:heal(user.chara:getStat("magic") + 1) end

return UltimateHeal
