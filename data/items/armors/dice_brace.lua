-- An early armour.
local DiceBrace, super = Class(Item, "dice_brace")

function DiceBrace:init()
  super.init(self)
  self.name = "Button Cuff"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Every spare button in the house,\nfinally needed."
  self.price = 150

  self.bonuses = {defense = 2}
  self.can_equip = {}
  self.reactions = {
    marvi = "Rattles. Good.",
    pellam = "No two alike!",
    carrow = "That one's off my coat.",
  }
end

return DiceBrace
