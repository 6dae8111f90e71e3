-- Grazing gives more tension.
local TensionBow, super = Class(Item, "tensionbow")

function TensionBow:init()
  super.init(self)
  self.name = "Tight Bow"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Tied by somebody in a hurry.\nGrazing bullets gives 10% more TP."
  self.price = 400

  self.bonuses = {defense = 2, graze_tp = 0.1}
  self.bonus_name = "Wound Up"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {}
end

return TensionBow
