-- Bubbet, as tall as Curly and as restless.
local Bubbet, super = Class(Actor, "bubbet")

function Bubbet:init()
  super.init(self)
  self.name = "Bubbet"
  self.width, self.height = 32, 78
  self.hitbox = {8, 62.4, 16, 15.6}
  self.path = "npcs/bubbet"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"idle", 0.0665, true},
    ["battle/idle"] = {"battle/idle", 0.0665, true},
  }
end

return Bubbet
