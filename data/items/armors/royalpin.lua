-- Carrow's second armour, from chapter 2 on.
local RoyalPin, super = Class(Item, "royalpin")

function RoyalPin:init()
  super.init(self)
  self.name = "Royal Pin"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = "Held up a\ngrand hem."
  self.description = "A safety pin by royal appointment.\nNothing it fastens dares come undone."
  self.price = 1000

  self.bonuses = {defense = 3, magic = 1}
  self.can_equip = {}
  self.reactions = {
    marvi = "Bow. Lower.",
    pellam = "Pins make moths nervous.",
    carrow = "I'll stand up straight.",
  }
end

return RoyalPin
