-- A dog with a star on its tail, and wings when it needs them.
local Glintrover, super = Class(Actor, "glintrover")

function Glintrover:init()
  super.init(self)
  self.name = "Glintrover"
  self.width, self.height = 37, 36
  self.hitbox = {0, 22, 37, 14}
  self.color = {1, 1, 0}
  self.path = "npcs/glintrover"
  self.default = "glintrover"

  self.animations = {
    ["wings"] = {"glintrover_wings", 0.25, true},
    ["hurt"] = {"glintrover_shoot_1", 0.5, true},
    ["shoot"] = {"glintrover_wings", 0.25, true, frames = {5, 4, 3, 2}, next = "wings"},
    ["reaching"] = {"glintrover_reaching", 0.25, true},
    ["acting"] = {"glintrover_acting", 2 / 30, false},
    ["pointing"] = {"glintrover_pointing", 0.25, false},
    ["pointing_up"] = {"glintrover_pointing_up", 1 / 30, false},
    ["pointing_down"] = {"glintrover_pointing_up", 1 / 30, false, frames = {5, 4, 3, 2, 1}, next = "wings"},
  }

  self.offsets = {
    ["glintrover"] = {0, 0}, ["glintrover_wings"] = {-6, -4},
    ["glintrover_shoot_1"] = {0, 0}, ["glintrover_shoot_2"] = {-5, 0},
    ["glintrover_reaching"] = {-8, -1}, ["glintrover_acting"] = {-24, -1},
    ["glintrover_pointing"] = {-8, -1}, ["glintrover_pointing_up"] = {-6, -11},
  }
end

-- Each letter has its own pitch; in a battle, wildly so.
function Glintrover:onTextSound(node)
  local low, high = 1, 1.08
  if Game.battle then low, high = 0.5, 2.08 end
  Assets.playSound("voice/default", 1, Utils.clampMap(node.character:byte(), 32, 256, low, high))
  return true
end

return Glintrover
