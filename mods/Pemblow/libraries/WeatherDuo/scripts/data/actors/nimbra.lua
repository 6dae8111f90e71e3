-- A rain cloud in a jacket and tie.
local Nimbra, super = Class(Actor, "nimbra")

function Nimbra:init()
  super.init(self)
  self.name = "Nimbra"
  self.width, self.height = 48, 56
  self.hitbox = {17.28, 42, 13.44, 14}
  self.path = "npcs/nimbra"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"idle", 0.15, true},
    ["shoot"] = {"shoot", 0.1, false},
  }
end

return Nimbra
