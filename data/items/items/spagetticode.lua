-- Heals the party a little.
local SpagettiCode, super = Class(HealItem, "spagetticode")

function SpagettiCode:init()
  super.init(self)
  self.name = "One Noodle"
  self.use_name = "ONE LONG NOODLE"
  self.type = "item"

  self.effect = "Heals\nteam\n30HP"
  self.shop = "Very long.\nServes the\nwhole team.\n+30HP"
  self.description = "A whole potful, all in one piece.\nEveryone takes an end. +30HP"

  self.heal_amount = 30
  self.price = 180

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Pull, you lot!",
    pellam = "Why has it got three ends?",
    carrow = "I met Marvi in the middle.",
  }
end

return SpagettiCode
