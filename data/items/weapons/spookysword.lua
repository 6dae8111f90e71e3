-- An early sword for Tolan. In the light world it is a pumpkin pencil.
local SpookySword, super = Class(Item, "spookysword")

function SpookySword:init()
  super.init(self)
  self.name = "Creaky Sword"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = "Goes bump,\nday or night."
  self.description = "Cut from the third stair. It creaks\nwhen nobody is holding it."
  self.price = 200

  self.bonuses = {attack = 2}
  self.bonus_name = "Eerie"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "Didn't jump. Shut up.",
    pellam = "W-who's there?",
    carrow = "It's only settling. I hope.",
  }
end

function SpookySword:convertToLightEquip(member) return "light/halloween_pencil" end

return SpookySword
