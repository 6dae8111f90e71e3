-- Gives 50 tension as soon as it is chosen in a battle.
local TensionGem, super = Class(TensionItem, "tensiongem")

function TensionGem:init()
  super.init(self)
  self.name = "Clock Spring"
  self.type = "item"

  self.effect = "Raises\nTP\n50%"
  self.shop = ""
  self.description = "Wind it up in battle for 50% TP."

  self.tp_amount = 50
  self.price = 300

  self.target = "party"
  self.usable_in = "all"
  self.instant = true
end

return TensionGem
