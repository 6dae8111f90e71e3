-- What "trefoil" is in the light world.
local LuckyPencil, super = Class(LightEquipItem, "light/lucky_pencil")

function LuckyPencil:init()
  super.init(self)
  self.name = "Lucky Pencil"
  self.type = "weapon"
  self.light = true

  self.description = "Green, with clover printed on it."
  self.check = "Weapon 1 AT\n* Guesses right one time in three."
  self.usable_in = "all"

  self.bonuses = {attack = 1, defense = 0}
  self.dark_item = "trefoil"
end

return LuckyPencil
