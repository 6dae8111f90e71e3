-- Heals an enemy, as often as you like.
local Dumburger, super = Class(HealItem, "dumburger")

function Dumburger:init()
  super.init(self)
  self.name = "Dumburger"
  self.type = "item"

  self.effect = "Very\nstupid"
  self.shop = "For the\nother side.\nHeals 1000HP"
  self.description = "Worth nothing, and it knows."
  self.buy_price, self.sell_price = 0, 0

  self.heal_amount = 1000
  self.target, self.usable_in = "enemy", "battle"
end

function Dumburger:onBattleSelect(user, target) return false end

return Dumburger
