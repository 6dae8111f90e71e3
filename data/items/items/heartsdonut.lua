-- Heals each member differently, and Marvi most.
local HeartsDonut, super = Class(HealItem, "heartsdonut")

function HeartsDonut:init()
  super.init(self)
  self.name = "Jam Doughnut"
  self.use_name = "JAM DOUGHNUT"
  self.type = "item"

  self.effect = "Heals by\nappetite"
  self.shop = ""
  self.description = "The jam is in there somewhere.\nBig bites find the most."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 20, marvi = 80, pellam = 50, carrow = 30}
  if Game.chapter == 1 then self.battle_heal_amounts = {tolan = 10, marvi = 90, pellam = 60} end
  self.price = 40

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Found it. One bite.",
    pellam = "There's sugar in my fluff!",
    carrow = "I never reach the jam.",
  }
end

return HeartsDonut
