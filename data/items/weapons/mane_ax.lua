-- Marvi's first weapon. Nobody may take it up again once she has put it down.
local ManeAx, super = Class(Item, "mane_ax")

function ManeAx:init()
  super.init(self)
  self.name = "Kindling Ax"
  self.type = "weapon"
  self.icon = "ui/menu/icon/axe"

  self.shop = ""
  self.description = "Only her grip keeps the head on.\nOnce put down, it is retired."
  self.price = 80

  self.bonuses = {attack = 0}
  self.can_equip = {}
  self.reactions = {
    marvi = "Nah. It's earned a rest.",
    pellam = "The head came off!",
    carrow = "Is that moss on it?",
  }
end

return ManeAx
