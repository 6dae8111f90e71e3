-- An armour that brings in more money.
local SilverCard, super = Class(Item, "silver_card")

function SilverCard:init()
  super.init(self)
  self.name = "Loyalty Card"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Nine stamps of ten, in silver.\nBattles pay 5% more."
  self.price = 200

  self.bonuses = {defense = 2}
  self.bonus_name = "Pays 5%"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {}
  self.reactions = {
    marvi = "Tenth crossing's not free.",
    pellam = "I'm very loyal!",
    carrow = "I was too shy to show it.",
  }
end

function SilverCard:applyMoneyBonus(gold) return gold * 1.05 end

return SilverCard
