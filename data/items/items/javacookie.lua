-- Heals one member well, and Tolan a little better.
local JavaCookie, super = Class(HealItem, "javacookie")

function JavaCookie:init()
  super.init(self)
  self.name = "Dunked Snap"
  self.type = "item"

  self.effect = "Heals\n90HP"
  self.shop = ""
  self.description = "A ginger snap, pulled from the coffee\nat the last possible moment. +90HP"

  self.heal_amount = 90
  self.heal_amounts = {tolan = 100}
  self.price = 160

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "I eat the cup too.",
    pellam = "I won't sleep till spring!",
    carrow = "Mine always fall in.",
  }
end

return JavaCookie
