-- What "bounceblade" is in the light world.
local Eraser, super = Class(LightEquipItem, "light/eraser")

function Eraser:init()
  super.init(self)
  self.name = "Eraser"
  self.type = "weapon"
  self.light = true

  self.description = "Has undone more than it has done."
  self.check = "Weapon 1 AT\n* Forgives everything,[wait:5] in crumbs."
  self.usable_in = "all"

  self.bonuses = {attack = 1, defense = 0}
  self.dark_item = "bounceblade"
end

return Eraser
