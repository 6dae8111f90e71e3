-- Heals the party very well.
local TopCake, super = Class(HealItem, "top_cake")

function TopCake:init()
  super.init(self)
  self.name = "Top Tier"
  self.use_name = "TOP TIER OF THE CAKE"
  self.type = "item"

  self.effect = "Heals\nteam\n160HP"
  self.shop = ""
  self.description = "The top of a wedding cake, saved for\na great occasion. This one. +160HP"

  self.heal_amount = 160
  self.price = 150

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "I ate the groom.",
    pellam = "I do! I mean, thank you!",
    carrow = "I always cry at cake.",
  }
end

return TopCake
