-- Heals one member very well.
local LightCandy, super = Class(HealItem, "lightcandy")

function LightCandy:init()
  super.init(self)
  self.name = "Noon Drop"
  self.type = "item"

  self.effect = "Heals\n120HP"
  self.shop = ""
  self.description = "A lemon sweet with daylight inside.\nIt shows through your cheek. +120HP"

  self.heal_amount = 120
  self.price = 200

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Ow. Bright. Good, though.",
    pellam = "I AM the lamp!",
    carrow = "It tastes of the garden.",
  }
end

return LightCandy
