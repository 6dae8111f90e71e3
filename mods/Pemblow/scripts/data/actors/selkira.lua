-- Selkira, a girl in a seal hood.
local Selkira, super = Class(Actor, "selkira")

function Selkira:init()
  super.init(self)
  self.name = "Selkira"
  self.width, self.height = 28, 42
  self.hitbox = {0, 21, 28, 21}
  self.path = "npcs/selkira"
  self.default = "idle"
  self.can_blush = false
  self.voice = "selkira"
  self.portrait_path, self.portrait_offset = "face/selkira", {-12, 4}
  self.animations = {["battle/idle"] = {"battle/idle", 0.15, true}}
end

return Selkira
