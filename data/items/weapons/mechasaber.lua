-- A strong sword for Tolan. In the light world it is a mechanical pencil.
local MechaSaber, super = Class(Item, "mechasaber")

function MechaSaber:init()
  super.init(self)
  self.name = "Click Saber"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = "Refills sold\nnowhere."
  self.description = "Press the pommel for more blade.\nNobody can press it just once."
  self.price = 250

  self.bonuses = {attack = 4}
  self.bonus_name = "Fidgety"
  self.bonus_icon = "ui/menu/icon/demon"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "Click. Click. Click. Heh.",
    pellam = "It grew! It grew again!",
    carrow = "Could we stop clicking?",
  }
end

function MechaSaber:convertToLightEquip(member) return "light/mech_pencil" end

return MechaSaber
