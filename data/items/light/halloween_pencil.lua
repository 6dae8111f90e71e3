-- What "spookysword" is in the light world.
local HalloweenPencil, super = Class(LightEquipItem, "light/halloween_pencil")

function HalloweenPencil:init()
  super.init(self)
  self.name = "Pumpkin Pencil"
  self.type = "weapon"
  self.light = true

  self.description = "Orange, and out of season."
  self.check = "Weapon 1 AT\n* Squeaks on paper at midnight."
  self.usable_in = "all"

  self.bonuses = {attack = 1, defense = 0}
  self.dark_item = "spookysword"
end

return HalloweenPencil
