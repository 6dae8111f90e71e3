-- Gives 100 tension as soon as it is chosen in a battle.
local TensionMax, super = Class(TensionItem, "tensionmax")

function TensionMax:init()
  super.init(self)
  self.name = "Full Kettle"
  self.type = "item"

  self.effect = "Raises\nTP\n100%"
  self.shop = ""
  self.description = "Let it boil in battle for 100% TP."

  self.tp_amount = 100
  self.price = 1000

  self.target = "party"
  self.usable_in = "all"
  self.instant = true
end

return TensionMax
