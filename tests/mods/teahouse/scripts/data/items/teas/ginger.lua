local Ginger, super = Class(HealItem)
function Ginger:init()
  super.init(self)
  self.name, self.description, self.effect = "Ginger Tea", "It burns a little. +40 HP", "Heals\n40HP"
  self.heal_amount, self.target, self.result_item = 40, "ally", "teas/cup"
  self.reactions = {guest = "Hot! Hot!"}
end
return Ginger
