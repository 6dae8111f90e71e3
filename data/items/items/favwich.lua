-- Heals one member by more than anyone needs.
local FavWich, super = Class(HealItem, "favwich")

function FavWich:init()
  super.init(self)
  self.name = "Packed Lunch"
  self.use_name = "PACKED LUNCH"
  self.type = "item"

  self.effect = "Heals\n500HP"
  self.shop = ""
  self.description = "Somebody got up early to make this,\nand cut the crusts off. +500HP"

  self.heal_amount = 500
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "...There's a note in it.",
    pellam = "Cut into little stars!",
    carrow = "They remembered. No salt.",
  }
end

return FavWich
