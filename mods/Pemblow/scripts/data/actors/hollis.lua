-- Hollis, a rabbit in a red coat.
local Hollis, super = Class(Actor, "hollis")

function Hollis:init()
  super.init(self)
  self.name = "Hollis"
  self.width, self.height = 27, 60
  self.hitbox = {6.75, 30, 13.5, 30}
  self.path = "party/hollis/dark"
  self.default = "walk"
  self.color = {1, 1, 0}
  self.can_blush = false
  self.voice = "hollis"
  self.portrait_path, self.portrait_offset = "face/hollis", {-12, -10}

  self.animations = {
    ["laugh"] = {"laugh", 4/30, true},

    ["battle/idle"] = {"battle/idle", 0.2, true},
    ["battle/attack"] = {"battle/attack", 1/15, false},
    ["battle/act"] = {"battle/act", 1/15, false},
    ["battle/spell"] = {"battle/spell", 1/15, false, next = "battle/idle"},
    ["battle/item"] = {"battle/item", 1/12, false, next = "battle/idle"},
    ["battle/spare"] = {"battle/spell", 1/15, false, next = "battle/idle"},
    ["battle/attack_ready"] = {"battle/attackready", 0.2, true},
    ["battle/act_ready"] = {"battle/actready", 0.2, true},
    ["battle/spell_ready"] = {"battle/spellready", 0.2, true},
    ["battle/item_ready"] = {"battle/itemready", 0.2, true},
    ["battle/defend_ready"] = {"battle/defend", 1/15, false},
    ["battle/act_end"] = {"battle/actend", 1/15, false, next = "battle/idle"},
    ["battle/hurt"] = {"battle/hurt", 1/15, false, temp = true, duration = 0.5},
    ["battle/defeat"] = {"battle/defeat", 1/15, false},
    ["battle/transition"] = {"battle/intro", 1/15, false},
    ["battle/victory"] = {"battle/victory", 1/10, false},
  }
  self.mirror_sprites = {
    ["walk/down"] = "walk/up", ["walk/up"] = "walk/down", ["walk/left"] = "walk/left", ["walk/right"] = "walk/right",
  }
  self.offsets = {["walk/down"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/up"] = {0, 0}}
end

return Hollis
