-- Does nothing, fits only Tolan, and is worth more with every chapter.
local DarkGoldBand, super = Class(Item, "darkgoldband")

function DarkGoldBand:init()
  super.init(self)
  self.name = "Napkin Ring"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Old gold, and only good for keeping.\nThey say it gains in value."
  self.price = 200 * Game.chapter + 220 * (Game.chapter - 1)

  self.bonuses = {}
  self.bonus_name = " "
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "I use my sleeve.",
    pellam = "Too grand for me.",
    carrow = "Oh! A RING. Oh. Napkins.",
  }
end

-- As with a weapon: only those whom `can_equip` names.
function DarkGoldBand:canEquip(member, slot_type, slot_index) return self.can_equip[member.id] end

return DarkGoldBand
