-- A scarf for Pellam, more for spells than for blows.
local CheerScarf, super = Class(Item, "cheerscarf")

function CheerScarf:init()
  super.init(self)
  self.name = "Bunting"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "Twelve little flags on a string.\nEvery fight feels like a fete."
  self.price = 250

  self.bonuses = {attack = 1, magic = 2}
  self.bonus_name = "Festive"
  self.bonus_icon = "ui/menu/icon/smile"
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "Not on my bridge.",
    pellam = "Hooray for everyone!",
    carrow = "Is it someone's birthday?",
  }
end

return CheerScarf
