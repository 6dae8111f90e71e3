-- An armour with a little magic.
local BigBowtie, super = Class(Item, "bshotbowtie")

function BigBowtie:init()
  super.init(self)
  self.name = "Sunday Bow"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = "Worn twice,\nwith cake."
  self.description = "A bow tie kept for best.\nToday will have to count as best."
  self.price = 300

  self.bonuses = {defense = 2, magic = 1}
  self.can_equip = {}
  self.reactions = {
    marvi = "Who died?",
    pellam = "It looks like my aunt!",
    carrow = "I feel overdressed.",
  }
end

return BigBowtie
