-- A strong axe for Marvi.
local AutoAxe, super = Class(Item, "autoaxe")

function AutoAxe:init()
  super.init(self)
  self.name = "发条斧"
  self.type = "weapon"
  self.icon = "ui/menu/icon/axe"

  self.shop = "Wind it up,\nstand back."
  self.description = "上满发条，它就自己去劈柴。\n劈不劈别的，说明书没写。"
  self.price = 250

  self.bonuses = {attack = 4}
  self.bonus_name = "自作主张"
  self.bonus_icon = "ui/menu/icon/demon"
  self.can_equip = {marvi = true}
  self.reactions = {
    marvi = "Who asked you to help?",
    pellam = "It won't stop ticking!",
    carrow = "Please point it elsewhere.",
  }
end

return AutoAxe
