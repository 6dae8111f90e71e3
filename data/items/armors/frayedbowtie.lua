-- A little of everything, for anyone but Marvi.
local FrayedBowtie, super = Class(Item, "frayedbowtie")

function FrayedBowtie:init()
  super.init(self)
  self.name = "Grandpa's Bow"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = "One careful\nowner. Many\nwild nights."
  self.description = "Worn thin by fifty years of dances.\nIt still remembers a step or two."
  self.price = 100

  self.bonuses = {attack = 1, defense = 1, magic = 1}
  self.can_equip = {marvi = false}
  self.reactions = {
    marvi = "It'd snap. So would I.",
    pellam = "The holes weren't me!",
    carrow = "It smells of peppermint.",
  }
end

-- Without the line that names its type.
function FrayedBowtie:getShopDescription() return self.shop end

return FrayedBowtie
