-- Azurine on the way down into the dark world.
local Azurine, super = Class(Actor, "azurine_dark_transition")

function Azurine:init()
  super.init(self)
  self.width, self.height = 25, 43
  self.path = "party/azurine/dark_transition"
  self.default = "run"
end

return Azurine
