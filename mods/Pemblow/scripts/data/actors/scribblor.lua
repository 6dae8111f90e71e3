-- The Scribblor, a newt with pencils in its back and its temper on its head.
local Scribblor, super = Class(Actor, "scribblor")

function Scribblor:init()
  super.init(self)
  self.name = "Scribblor"
  self.width, self.height = 44, 46
  self.hitbox = {0, 23, 44, 23}
  self.path = "npcs/scribblor"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"scribblor", 0.15, true},
    ["hurt"] = {"hurt", 0.5, true},
    ["angry"] = {"angry", 0.15, true},
    ["spared"] = {"spared", 0.15, true},
  }
end

return Scribblor
