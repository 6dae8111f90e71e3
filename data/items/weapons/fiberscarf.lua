-- A scarf for Pellam, as good for blows as for spells.
local FiberScarf, super = Class(Item, "fiberscarf")

function FiberScarf:init()
  super.init(self)
  self.name = "Dust Cloth"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "Soft, grey and full of static.\nIt gets into all the corners."
  self.price = 250

  self.bonuses = {attack = 2, magic = 2}
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "My dust stays ON.",
    pellam = "But I need my dust to fly!",
    carrow = "You missed a spot. Sorry.",
  }
end

return FiberScarf
