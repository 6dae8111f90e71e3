-- Its ability is only a name: all it gives is defence.
local SkyMantle, super = Class(Item, "skymantle")

function SkyMantle:init()
  super.init(self)
  self.name = "Line-Dried"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "A sheet that hung out all summer\nand took on some of the sky."
  self.price = 1

  self.bonuses = {defense = 1}
  self.bonus_name = "Fresh Air"
  self.bonus_icon = "ui/menu/icon/armor"
  self.can_equip = {}
end

return SkyMantle
