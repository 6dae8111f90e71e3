-- The Knight, whose helmet is a teapot.
local Knight, super = Class(Actor, "knight")

function Knight:init()
  super.init(self)
  self.name = "Knight"
  self.width, self.height = 21, 33
  self.hitbox = {5.25, 26.4, 10.5, 6.6}
  self.path = "npcs/knight"
  self.default = "walk"
  self.voice = "pellam"
  self.portrait_path, self.portrait_offset = "face/knight", {-15, 0}
  self.animations = {["battle"] = {"battle", 0.2, true}}
end

return Knight
