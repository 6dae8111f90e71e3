-- Heals one member. Carrow only picks at it, unless it is a battle.
local DarkBurger, super = Class(HealItem, "darkburger")

function DarkBurger:init()
  super.init(self)
  self.name = "Burnt Bap"
  self.type = "item"

  self.effect = "Heals\n70HP"
  self.shop = "Very, very\nwell done.\n+70HP"
  self.description = "Left under the grill for one more\nminute. Scrape it first. +70HP"

  self.heal_amount = 70
  self.world_heal_amounts = {carrow = 20}
  self.price = 70

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Finally, cooked through.",
    pellam = "It flew too near the lamp.",
    carrow = "I'll just have the lettuce.",
  }
end

return DarkBurger
