local Guest, super = Class(Actor)
function Guest:init()
  super.init(self)
  self.name = "Guest"
  self.width, self.height = 19, 40
  self.path, self.default = "party/carrow/dark", "walk"
  self.voice, self.portrait_path = "carrow", "face/carrow"
end
return Guest
