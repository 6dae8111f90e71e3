-- One reads and one draws. They are met in the meadows, and their waves run side by side.
local Pair, super = Class(Encounter)

function Pair:init()
  super.init(self)
  self.text = "* Smells like burnt books."
  self:addEnemy("bookworm", 532, 180)
  self:addEnemy("scribblor", 502, 260)
end

return Pair
