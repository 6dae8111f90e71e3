-- The roughest scarf that shops sell.
local Ragger2, super = Class(Item, "ragger2")

function Ragger2:init()
  super.init(self)
  self.name = "Steel Wool"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "Knitted, at great personal cost,\nfrom the fleece of a steel sheep."
  self.price = 250

  self.bonuses = {attack = 5, magic = -1}
  self.bonus_name = "Abrasive"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "Show me that sheep.",
    pellam = "Wool I can't eat. At last.",
    carrow = "Your poor neck...",
  }
end

return Ragger2
