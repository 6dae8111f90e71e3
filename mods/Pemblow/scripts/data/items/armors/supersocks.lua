-- Socks that anybody can wear, and everybody can smell.
local SuperSocks, super = Class(Item, "supersocks")

function SuperSocks:init()
  super.init(self)
  self.name = "超级袜子"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"
  self.description = "温暖你的腿。"
  self.effect, self.shop = "", ""
  self.price, self.can_sell = 300, true

  self.target, self.usable_in = "none", "all"
  self.bonuses = {defense = 3, attack = 1}
  self.reactions = {marvi = "噫, 臭死了。", pellam = "好像很强大..."}
end

return SuperSocks
