local Bun, super = Class(HealItem)
function Bun:init()
  super.init(self)
  self.name, self.effect = "Bun", "Heals\n40HP"
  self.heal_amount, self.target = 40, "ally"
end
return Bun
