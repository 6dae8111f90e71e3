-- The witch doctor, who has a face for every diagnosis.
local Witchdoctor, super = Class(Actor, "witchdoctor")

function Witchdoctor:init()
  super.init(self)
  self.name = "Witchdoctor"
  self.width, self.height = 29, 60
  self.hitbox = {7.25, 45, 14.5, 15}
  self.path = "npcs/witchdoctor"
  self.default = "idle"
  self.voice = "witchdoctor"
  self.portrait_path, self.portrait_offset = "face/witchdoctor", {-6, -4}
  self.animations = {["idle"] = {"idle", 0.15, true}}
end

return Witchdoctor
