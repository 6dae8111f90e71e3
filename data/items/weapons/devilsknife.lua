-- Marvi's best axe. With it, the spell "gruff_cannon" costs less.
local DevilsKnife, super = Class(Item, "devilsknife")

function DevilsKnife:init()
  super.init(self)
  self.name = "Heckler"
  self.type = "weapon"
  self.icon = "ui/menu/icon/axe"

  self.shop = ""
  self.description = "A cleaver that answers back.\nIts wielder's cannon costs less TP."
  self.price = 0
  self.can_sell = false

  self.bonuses = {attack = 5, magic = 4}
  self.bonus_name = "Cannon TP"
  self.bonus_icon = "ui/menu/icon/down"
  self.can_equip = {marvi = true}
  self.reactions = {
    marvi = "Ha! Say that again.",
    pellam = "It called me a duster!",
    carrow = "It's not wrong, but still.",
  }
end

return DevilsKnife
