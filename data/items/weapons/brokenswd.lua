-- Nobody can wield it. A shop gives one coin for it.
local BrokenSword, super = Class(Item, "brokenswd")

function BrokenSword:init()
  super.init(self)
  self.name = "Most of Sword"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = "Sold as seen.\nSome of it\nisn't."
  self.description = "The handle, and a good beginning.\nThe point has been lost."
  self.price = 2

  self.bonuses = {}
  self.bonus_name = "Pointless"
  self.bonus_icon = "ui/menu/icon/down"
  self.can_equip = {}
  self.reactions = {
    marvi = "Wasn't me. Probably.",
    pellam = "Poor thing. Any glue?",
    carrow = "I know how it feels.",
  }
end

-- Without the line that names its type.
function BrokenSword:getShopDescription() return self.shop end

return BrokenSword
