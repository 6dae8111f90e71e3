-- A rough scarf. In chapter 1 it gives Pellam a title.
local Ragger, super = Class(Item, "ragger")

function Ragger:init()
  super.init(self)
  self.name = "Scouring Rag"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "It has seen the bottom of the pot\nand is afraid of nothing."
  self.price = 200

  self.bonuses = {attack = 2}
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "Smells like bath day. No.",
    pellam = "Scratchy! Sorry! Scratchy!",
    carrow = "It would take my shine off.",
  }
end

return Ragger
