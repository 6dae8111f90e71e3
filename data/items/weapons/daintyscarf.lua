-- A scarf for spells. In chapter 1 it gives Pellam a title.
local DaintyScarf, super = Class(Item, "daintyscarf")

function DaintyScarf:init()
  super.init(self)
  self.name = "Long Doily"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = "Guards pals\nand tables."
  self.description = "Somebody forgot to stop crocheting.\nMagic collects in the holes."
  self.price = 200

  self.bonuses = {magic = 2}
  self.bonus_name = "Lacework"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "I'm not a side table.",
    pellam = "It came with holes!",
    carrow = "I'd only snag it.",
  }
end

return DaintyScarf
