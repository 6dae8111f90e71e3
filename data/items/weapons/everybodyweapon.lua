-- The one weapon that fits every member, a mod's too.
local EverybodyWeapon, super = Class(Item, "everybodyweapon")

function EverybodyWeapon:init()
  super.init(self)
  self.name = "Good Stick"
  self.type = "weapon"

  self.shop = ""
  self.description = "Everyone who sees it agrees:\nthat is a really good stick."
  self.price = 150

  self.bonuses = {attack = 12, defense = 6, magic = 8}
  self.can_equip = {}
  self.reactions = {
    marvi = "...That IS a good stick.",
    pellam = "Oh, what a good stick!",
    carrow = "I've never had the stick.",
  }
end

function EverybodyWeapon:canEquip(member, slot_type, slot_index) return true end

return EverybodyWeapon
