-- Pellam's first weapon.
local RedScarf, super = Class(Item, "red_scarf")

function RedScarf:init()
  super.init(self)
  self.name = "红围巾"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "亲手织的，漏了三针。\n他忍住了，一口都没有啃。"
  self.price = 100

  self.bonuses = {attack = 0}
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "That's a bootlace.",
    pellam = "Not one nibble. Honest.",
    carrow = "It smells of cedar.",
  }
end

return RedScarf
