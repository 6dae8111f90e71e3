-- An armour that adds much to blows. It has no description.
local SpikeShackle, super = Class(Item, "spikeshackle")

function SpikeShackle:init()
  super.init(self)
  self.name = "Pin Chain"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = ""
  self.price = 300

  self.bonuses = {attack = 3, defense = 1}
  self.bonus_name = "Prickly"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {}
  self.reactions = {
    marvi = "Now THAT's jewellery.",
    pellam = "Ow. Ow. I'm fine. Ow.",
    carrow = "Nobody will sit next to me.",
  }
end

return SpikeShackle
