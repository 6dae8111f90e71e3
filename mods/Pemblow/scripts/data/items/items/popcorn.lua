-- Popcorn that has not finished popping.
local Popcorn, super = Class(HealItem, "popcorn")

function Popcorn:init()
  super.init(self)
  self.name = "爆!米花"
  self.type = "item"
  self.description = "热乎的爆米花!\n当心别烫到了! 回复 90 HP。"
  self.effect = "回复\n90HP"
  self.shop = ""
  self.price, self.can_sell = 160, true

  self.target, self.usable_in = "ally", "all"
  self.heal_amount = 90
  self.reactions = {marvi = "糊我一脸!", pellam = "一直在晃..."}
end

return Popcorn
