-- Heals the party; after chapter 1 by more.
local ClubsSandwich, super = Class(HealItem, "clubssandwich")

function ClubsSandwich:init()
  super.init(self)
  self.name = "Tall Sandwich"
  self.use_name = "VERY TALL SANDWICH"
  self.type = "item"

  self.heal_amount = Game.chapter == 1 and 30 or 70
  self.effect = "Heals\nteam\n" .. self.heal_amount .. "HP"
  self.shop = ""
  self.description = "Three storeys and an attic.\nEveryone gets a floor. +" .. self.heal_amount .. "HP"

  self.price = 70

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "I'll take the basement.",
    pellam = "The attic has cress!",
    carrow = "I got the stairs.",
  }
end

function ClubsSandwich:getWorldMenuName() return "Sandwich" end

return ClubsSandwich
