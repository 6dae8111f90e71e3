-- Tolan on the way down into the dark world.
local Tolan, super = Class(Actor, "tolan_dark_transition")

function Tolan:init()
  super.init(self)
  self.name = "Tolan"
  self.width, self.height = 19, 37
  self.path = "party/tolan/dark_transition"
  self.default = "run"
end

return Tolan
