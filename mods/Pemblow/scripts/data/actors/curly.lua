-- Curly, who keeps the machine.
local Curly, super = Class(Actor, "curly")

function Curly:init()
  super.init(self)
  self.name = "Curly"
  self.width, self.height = 32, 78
  self.hitbox = {8, 62.4, 16, 15.6}
  self.path = "npcs/curly"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"idle", 0.0665, true},
    ["laugh"] = {"laugh", 0.15, true},
    ["run"] = {"run", 0.1, true},
  }
end

return Curly
