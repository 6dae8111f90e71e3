-- Adds to everything, and cannot be sold.
local QuibbesTail, super = Class(Item, "quibbestail")

function QuibbesTail:init()
  super.init(self)
  self.name = "Last Word"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "The tail end of a long quibble.\nWhoever has it feels much better."
  self.price = 0
  self.can_sell = false

  self.bonuses = {attack = 2, defense = 2, magic = 2}
  self.can_equip = {}
  self.reactions = {
    marvi = "Mine. So there.",
    pellam = "No, no, after you!",
    carrow = "I've never had it before.",
  }
end

return QuibbesTail
