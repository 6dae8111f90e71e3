-- A sword that brings in more money. In the light world it is a lucky pencil.
local Trefoil, super = Class(Item, "trefoil")

function Trefoil:init()
  super.init(self)
  self.name = "Clover Blade"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = ""
  self.description = "One leaf short of really lucky.\nBattles pay 5% more."
  self.price = 250

  self.bonuses = {attack = 4}
  self.bonus_name = "Pays 5%"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "I ate the fourth leaf.",
    pellam = "Three is plenty!",
    carrow = "It looks delicious. Sorry.",
  }
end

function Trefoil:applyMoneyBonus(gold) return gold * 1.05 end

function Trefoil:convertToLightEquip(member) return "light/lucky_pencil" end

return Trefoil
