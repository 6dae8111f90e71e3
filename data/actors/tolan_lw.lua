-- Tolan in the light world.
local Tolan, super = Class(Actor, "tolan_lw")

function Tolan:init()
  super.init(self)
  self.name = "Tolan"
  self.width, self.height = 19, 37
  self.hitbox = {0, 25, 19, 14}
  self.soul_offset = {10, 24}
  self.color = {0, 1, 1}
  self.path = "party/tolan/light"
  self.default = "walk"

  self.animations = {
    ["sit"] = {"sit", 0.25, true},
  }

  self.offsets = {
    ["sit"] = {-4, -8}, ["fall"] = {-3, -2}, ["fallen"] = {-8, 16}, ["ghostwalk_lf"] = {-4, 3},
    ["ghostwalk_lu"] = {-4, 3}, ["ghostwalk_rf"] = {-4, 3}, ["ghostwalk_ru"] = {-4, 3},
  }
end

return Tolan
