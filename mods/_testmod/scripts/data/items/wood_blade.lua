-- Takes the place of a built-in weapon.
local EpicBlade, super = Class("wood_blade", true)

function EpicBlade:init()
  super.init(self)
  self.name = "Epic Blade"
  self.description = "The same slat, with a better agent."
  self.bonuses = {attack = 1}
  self.bonus_name, self.bonus_icon = "EPIC", "ui/menu/icon/smile"
end

-- A call that passes over the class in between.
function EpicBlade:getDescription() return Item.getDescription(self) end

return EpicBlade
