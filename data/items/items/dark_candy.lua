-- The plainest healing item.
local DarkCandy, super = Class(HealItem, "dark_candy")

function DarkCandy:init()
  super.init(self)
  self.name = "Dusk Toffee"
  self.type = "item"

  self.effect = "Heals\n40HP"
  self.shop = "Sticks to\nyour teeth.\n+40HP"
  self.description = "Boiled at sundown, set by dark.\nKeeps you quiet for a bit. +40HP"

  self.heal_amount = 40
  self.price = 25

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Wrapper's chewy.",
    pellam = {pellam = "Mmf! Mm mmf mm!", marvi = "Give him another."},
    carrow = "This will take me all day.",
  }
end

return DarkCandy
