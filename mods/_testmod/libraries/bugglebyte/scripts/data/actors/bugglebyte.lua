-- A beetle with a circuit board for a belly, and a cold.
local Bugglebyte, super = Class(Actor, "bugglebyte")

function Bugglebyte:init()
  super.init(self)
  self.name = "Bugglebyte"
  self.width, self.height = 38, 51
  self.hitbox = {0, 25, 38, 26}
  self.flip = "right"
  self.path = "enemies/bugglebyte"
  self.default = "idle"

  self.animations = {
    ["idle"] = {"idle", 0.25, true},
    ["spared"] = {"spared", 0, false},
    ["hurt"] = {"hurt", 0, false},
  }
  self.offsets = {["idle"] = {-6, -3}, ["spared"] = {-1, 0}, ["hurt"] = {-2, -2}}
end

return Bugglebyte
