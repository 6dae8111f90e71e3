-- The silver watch, as the light world has it.
local Wristwatch, super = Class(LightEquipItem, "light/wristwatch")

function Wristwatch:init()
  super.init(self)
  self.name = "Wristwatch"
  self.type = "armor"
  self.light = true

  self.description = "A hand-me-down that runs fast."
  self.check = "Armor 1 DF\n* Five minutes fast.\n* You allow for it by ten."
  self.usable_in = "all"

  self.bonuses = {attack = 0, defense = 1}
  self.dark_item = "silver_watch"
end

return Wristwatch
