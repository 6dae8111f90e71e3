-- Heals the party; after chapter 1 by more.
local SpinCake, super = Class(HealItem, "spincake")

function SpinCake:init()
  super.init(self)
  self.name = "Roly-Poly"
  self.type = "item"

  self.heal_amount = Game.chapter == 1 and 80 or 140
  self.effect = "Heals\nteam\n" .. self.heal_amount .. "HP"
  self.shop = ""
  self.description = "A pudding that goes round and round,\nand so goes round everyone. +" .. self.heal_amount .. "HP"

  self.price = 5

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "I unroll mine.",
    pellam = "I'm dizzy! More, please!",
    carrow = "It looks like my house.",
  }
end

return SpinCake
