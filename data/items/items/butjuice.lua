-- Heals one member well.
local ButJuice, super = Class(HealItem, "butjuice")

function ButJuice:init()
  super.init(self)
  self.name = "Pear Cordial"
  self.type = "item"

  self.effect = "Heals\n100HP"
  self.shop = "For guests\nand crises.\n+100HP"
  self.description = "Bottled in a good year for pears,\nopened on a bad day for you. +100HP"

  self.heal_amount = 100
  self.price = 200

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Needs more river.",
    pellam = "Like drinking a lamp!",
    carrow = "I'll make it last.",
  }
end

return ButJuice
