-- The largest meal of the fight kit.
local FuzzyPizza, super = Class(HealItem, "fuzzypizza")

function FuzzyPizza:init()
  super.init(self)
  self.name = "绒毛披萨"
  self.type = "item"
  self.description = "从某个披萨店买的某个披萨... 回复 110 HP。"
  self.effect = "回复\n110HP"
  self.shop = ""
  self.price, self.can_sell = 220, true

  self.target, self.usable_in = "ally", "all"
  self.heal_amount = 110
  self.reactions = {marvi = "感觉不如粉笔", pellam = "是奶酪——!"}
end

return FuzzyPizza
