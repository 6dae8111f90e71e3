-- Carrow in the light world.
local Carrow, super = Class(Actor, "carrow_lw")

function Carrow:init()
  super.init(self)
  self.name = "Carrow"
  self.width, self.height = 23, 46
  self.hitbox = {2, 33, 19, 14}
  self.soul_offset = {11.5, 28}
  self.color = {1, 1, 0}
  self.path = "party/carrow/light"
  self.default = "walk"
  self.voice = "carrow"
  self.portrait_path = "face/carrow"
  self.portrait_offset = {-12, -10}

  self.offsets = {
    ["shocked"] = {0, 0},
  }
end

return Carrow
