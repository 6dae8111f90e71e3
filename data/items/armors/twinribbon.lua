-- Widens the circle in which bullets are grazed, and defends well.
local TwinRibbon, super = Class(Item, "twinribbon")

function TwinRibbon:init()
  super.init(self)
  self.name = "Two Ribbons"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "They tangled in the drawer for good.\nBullets graze from further off."
  self.price = 400

  self.bonuses = {defense = 3, graze_size = 0.2}
  self.bonus_name = "Wide Graze"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {marvi = false}
  self.reactions = {
    marvi = "Twice no.",
    pellam = "They found each other!",
    carrow = "Don't pull them apart.",
  }
end

return TwinRibbon
