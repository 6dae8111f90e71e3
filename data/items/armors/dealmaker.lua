-- A strong armour that brings in much more money.
local DealMaker, super = Class(Item, "dealmaker")

function DealMaker:init()
  super.init(self)
  self.name = "Haggler's Hat"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "It walks away until the price drops.\nBattles pay 30% more."
  self.price = 0
  self.can_sell = false

  self.bonuses = {defense = 5, magic = 5}
  self.bonus_name = "Pays 30%"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {}
  self.reactions = {
    marvi = "Tolls just went up.",
    pellam = "Is it rude to ask for less?",
    carrow = "Full price is fine, really.",
  }
end

function DealMaker:applyMoneyBonus(gold) return gold * 1.3 end

return DealMaker
