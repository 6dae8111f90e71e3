-- Two meals in one slot: a "darkburger" is left of it.
local DoubleBurger, super = Class(HealItem, "dd_burger")

function DoubleBurger:init()
  super.init(self)
  self.name = "Double Bap"
  self.type = "item"

  self.effect = "Heals\n60HP x2"
  self.shop = "One for now,\none for then.\n+60HP"
  self.description = "The top one is perfect. The bottom\none is for later. +60HP, then more"

  self.heal_amount = 60
  self.world_heal_amounts = {carrow = 20}
  self.price = 110

  self.target = "ally"
  self.usable_in = "all"
  self.result_item = "darkburger"
  self.reactions = {
    marvi = "What do you mean, later?",
    pellam = "I can't see over it!",
    carrow = "Just the lettuce again.",
  }
end

return DoubleBurger
