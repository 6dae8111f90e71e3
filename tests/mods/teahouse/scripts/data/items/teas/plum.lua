local Plum, super = Class(HealItem)
function Plum:init()
  super.init(self)
  self.name, self.description, self.effect = "Plum Tea", "Sweet, for everyone. +20 HP", "Heals\nall 20HP"
  self.heal_amount, self.target, self.result_item = 20, "party", "teas/cup"
  self.reactions = {guest = "Like last summer."}
end
return Plum
