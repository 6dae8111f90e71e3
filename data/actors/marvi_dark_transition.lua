-- Marvi on the way down into the dark world.
local Marvi, super = Class(Actor, "marvi_dark_transition")

function Marvi:init()
  super.init(self)
  self.width, self.height = 25, 43
  self.path = "party/marvi/dark_transition"
  self.default = "run"
end

return Marvi
