-- Heals one member; in the battles of chapter 1 a little more.
local DapplinRoux, super = Class(HealItem, "dapplinroux")

function DapplinRoux:init()
  super.init(self)
  self.name = "Fopple Gravy"
  self.use_name = "DAPPLIN FOPPLE'S GRAVY"
  self.type = "item"

  self.effect = "Heals\n50HP"
  self.shop = "Stirred by\na fool.\n+50HP"
  self.description = "Dapplin Fopple's own recipe.\nThe lumps are the joke. +50HP"

  self.heal_amount = 50
  if Game.chapter == 1 then self.battle_heal_amount = 60 end
  self.price = 50

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Best part's the lumps.",
    pellam = "One of them honked!",
    carrow = "I don't get it.",
  }
end

return DapplinRoux
