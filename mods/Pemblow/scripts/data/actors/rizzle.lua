-- Rizzle C., a cockerel in a tailcoat.
local Rizzle, super = Class(Actor, "rizzle")

function Rizzle:init()
  super.init(self)
  self.name = "Rizzle C."
  self.width, self.height = 53, 84
  self.hitbox = {13.25, 63, 26.5, 21}
  self.path = "npcs/rizzle"
  self.default = "idle"
  self.animations = {  -- frame 0 is the last one
    ["idle"] = {"rizzle", 0.15, true},
    ["laugh"] = {"laugh", 0.2, true, frames = {1, 0}},
    ["tpose"] = {"tpose", 0.15, true, frames = {2, 1, 0, 4, 3}},
    ["battle/idle"] = {"battle/idle", 0.15, true},
  }
end

return Rizzle
