-- Gives 32 tension as soon as it is chosen in a battle.
local TensionBit, super = Class(TensionItem, "tensionbit")

function TensionBit:init()
  super.init(self)
  self.name = "Rubber Band"
  self.type = "item"

  self.effect = "Raises\nTP\n32%"
  self.shop = ""
  self.description = "Stretch it in battle for 32% TP."

  self.tp_amount = 32
  self.price = 100

  self.target = "party"
  self.usable_in = "all"
  self.instant = true
end

return TensionBit
