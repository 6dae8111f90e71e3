local Feast, super = Class(HealItem)
function Feast:init()
  super.init(self)
  self.name, self.effect = "Feast", "Heals\nall 20HP"
  self.heal_amount, self.target, self.result_item = 20, "party", "bun"
end
return Feast
