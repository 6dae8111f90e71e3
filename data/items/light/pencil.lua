-- What a weapon is in the light world, unless it names something else.
local Pencil, super = Class(LightEquipItem, "light/pencil")

function Pencil:init()
  super.init(self)
  self.name = "Pencil"
  self.type = "weapon"
  self.light = true

  self.description = "Short, chewed and still sharp."
  self.check = "Weapon 1 AT\n* Chewed at one end.\n* Makes its point with the other."
  self.usable_in = "all"

  self.bonuses = {attack = 1, defense = 0}
  self.dark_item = "wood_blade"
end

return Pencil
