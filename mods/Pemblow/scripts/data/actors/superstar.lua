-- A star in dark glasses and pink boots.
local SuperStar, super = Class(Actor, "superstar")

function SuperStar:init()
  super.init(self)
  self.name = "SuperStar"
  self.width, self.height = 48, 48
  self.hitbox = {0, 36, 48, 12}
  self.path = "npcs/superstar"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"idle", 0.09, true, frames = {1, 1, 1, 2, 2, 3, 4}},
    ["hurt"] = {"hurt", 0.5, true},
    ["spared"] = {"spared", 0.15, true},
  }
end

return SuperStar
