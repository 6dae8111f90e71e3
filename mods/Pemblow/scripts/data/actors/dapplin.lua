-- Dapplin, the SuperStars' one fan. It is made of paper.
local Dapplin, super = Class(Actor, "dapplin")

function Dapplin:init()
  super.init(self)
  self.name = "Dapplin"
  self.width, self.height = 24, 55
  self.hitbox = {6, 44, 12, 11}
  self.path = "npcs/dapplin"
  self.default = "idle"
  self.portrait_path, self.portrait_offset = "face/marn", {-24, -16}
  self.animations = {["idle"] = {"idle"}}
end

return Dapplin
