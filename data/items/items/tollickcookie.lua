-- Worth little at leisure, and much in a battle.
local TollickCookie, super = Class(HealItem, "tollickcookie")

function TollickCookie:init()
  super.init(self)
  self.name = "Radish Snap"
  self.type = "item"

  self.effect = "Heals\n50HP"
  self.shop = ""
  if Game.chapter == 1 then
    self.description = "Tollick baked it in his own likeness.\nBest eaten in a panic. +4HP"
  else
    self.description = "Tollick's likeness has gone soft.\nBest eaten in a panic. +1HP"
  end

  self.world_heal_amount = Game.chapter == 1 and 4 or 1
  self.battle_heal_amount = 50
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Kid's got talent. Ugh.",
    pellam = "I can't eat the face!",
    carrow = "Oh, it bites back.",
  }
end

return TollickCookie
