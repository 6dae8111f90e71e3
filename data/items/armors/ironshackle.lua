-- An armour that adds to blows.
local IronShackle, super = Class(Item, "ironshackle")

function IronShackle:init()
  super.init(self)
  self.name = "Bath Chain"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "With the plug still on the end.\nSomewhere, a bath is draining."
  self.price = 150

  self.bonuses = {attack = 1, defense = 2}
  self.can_equip = {}
  self.reactions = {
    marvi = "No more baths. Ever.",
    pellam = "Heavy! I'll walk, then.",
    carrow = "Should we put it back?",
  }
end

return IronShackle
