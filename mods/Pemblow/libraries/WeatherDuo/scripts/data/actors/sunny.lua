-- A sun on holiday.
local Sunny, super = Class(Actor, "sunny")

function Sunny:init()
  super.init(self)
  self.name = "Sunny"
  self.width, self.height = 42, 61
  self.hitbox = {13.65, 45.75, 21, 15.25}
  self.path = "npcs/sunny"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"idle", 0.15, true},
    ["shoot"] = {"shoots", 0.1, false},
  }
end

return Sunny
