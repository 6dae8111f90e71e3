-- Hardly heals, but outside battles it is a feast for Carrow.
local GigaSalad, super = Class(HealItem, "gigasalad")

function GigaSalad:init()
  super.init(self)
  self.name = "Whole Lettuce"
  self.type = "item"

  self.effect = "Heals\n4HP"
  self.shop = ""
  self.description = "Enormous, and nearly all water.\nOnly a snail would love it. +4HP"

  self.heal_amount = 4
  self.world_heal_amounts = {carrow = 90}
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "This is what food eats.",
    pellam = "So... much... leaf.",
    carrow = "Please don't watch me.",
  }
end

return GigaSalad
