-- A cool drink, served warm.
local Koola, super = Class(HealItem, "koola")

function Koola:init()
  super.init(self)
  self.name = "酷拉熊"
  self.type = "item"
  self.description = "酷酷的饮料。回复50 HP。"
  self.effect = "回复\n50HP"
  self.shop = ""
  self.price, self.can_sell = 160, true

  self.target, self.usable_in = "ally", "all"
  self.heal_amount = 50
  self.reactions = {marvi = "冷静冷静。", pellam = "为什么是热的?"}
end

return Koola
