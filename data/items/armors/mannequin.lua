-- Does nothing, and fits only Tolan.
local Mannequin, super = Class(Item, "mannequin")

function Mannequin:init()
  super.init(self)
  self.name = "Dress Form"
  self.type = "armor"

  self.shop = ""
  self.description = "Has Tolan's exact measurements.\nNobody remembers taking them."
  self.price = 300

  self.bonuses = {}
  self.bonus_name = "Stand-in"
  self.bonus_icon = "ui/menu/icon/armor"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "It's staring. With no head.",
    pellam = "Which one is Tolan?",
    carrow = "Excuse me. Oh. Sorry.",
  }
end

-- As with a weapon: only those whom `can_equip` names.
function Mannequin:canEquip(member, slot_type, slot_index) return self.can_equip[member.id] end

return Mannequin
