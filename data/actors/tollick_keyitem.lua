-- The small figure that wanders about the item menu while the key item "tollick" is listed.
local Tollick, super = Class(Actor, "tollick_keyitem")

function Tollick:init()
  super.init(self)
  self.name = "Tollick"
  self.width, self.height = 36, 35
  self.hitbox = {7, 20, 22, 15}
  self.color = {1, 0, 0}
  self.path = "vantora/tollick"
  self.default = "walk"

  self.animations = {
    ["wave"] = {"wave", 0.05, false},
    ["up_flip"] = {"up_flip", 0.1, true},
    ["sleep"] = {"sleep", 0.35, true},
    ["stone"] = {"stone", 0, true},
  }

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["wave"] = {-2, -3}, ["sleep"] = {-2, 6},
  }
end

return Tollick
