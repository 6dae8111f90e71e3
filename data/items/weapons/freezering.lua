-- A better ring for Carrow.
local FreezeRing, super = Class(Item, "freezering")

function FreezeRing:init()
  super.init(self)
  self.name = "Icebox Ring"
  self.type = "weapon"
  self.icon = "ui/menu/icon/ring"

  self.shop = ""
  self.description = "Found behind the peas, years on.\nIt hums to itself at night."
  self.price = 1000

  self.bonuses = {attack = 4, magic = 4}
  self.can_equip = {carrow = true}
  self.reactions = {
    marvi = "Any peas left?",
    pellam = "Does a light come on?",
    carrow = "I can't feel my hand. Nice.",
  }
end

return FreezeRing
