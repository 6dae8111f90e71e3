-- A ribbon that lets the soul graze bullets from further away.
local YellowRibbon, super = Class(Item, "yellow_ribbon")

function YellowRibbon:init()
  super.init(self)
  self.name = "黄色缎带"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"
  self.description = "一只可爱的缎带，可以提高 TP 范围。"
  self.effect, self.shop = "", ""
  self.price, self.can_sell = 100, true

  self.target, self.usable_in = "none", "all"
  self.bonuses = {defense = 2, graze_size = 0.5}
  self.bonus_name, self.bonus_icon = "提高获得TP范围", "ui/menu/icon/up"
  self.can_equip = {marvi = false}
  self.reactions = {marvi = "... 你在开玩笑吗?", pellam = "我很喜欢!"}
end

return YellowRibbon
