local Straw, super = Class(Actor)
function Straw:init()
  super.init(self)
  self.name = "Straw"
  self.width, self.height = 27, 45
  self.path, self.default = "enemies/dummy", "idle"
  self.animations = {idle = {"idle", 0.25, true}}
end
return Straw
