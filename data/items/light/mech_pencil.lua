-- What "mechasaber" is in the light world.
local MechPencil, super = Class(LightEquipItem, "light/mech_pencil")

function MechPencil:init()
  super.init(self)
  self.name = "Click Pencil"
  self.type = "weapon"
  self.light = true

  self.description = "It has one lead left, somewhere."
  self.check = "1 AT\n* Has been confiscated twice."
  self.usable_in = "all"

  self.bonuses = {attack = 1, defense = 0}
  self.dark_item = "mechasaber"
end

return MechPencil
