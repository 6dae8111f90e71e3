-- Tolan in the dark world, with acorn cap and cape.
local Tolan, super = Class(Actor, "tolan")

function Tolan:init()
  super.init(self)
  self.name = "Tolan"
  self.width, self.height = 19, 37
  self.hitbox = {0, 25, 19, 14}
  self.soul_offset = {10, 24}
  self.color = {0, 1, 1}
  self.path = "party/tolan/dark"
  self.default = "walk"

  self.animations = {
    ["slide"] = {"slide", 4/30, true},
    ["jump_fall"] = {"fall", 1/5, true},
    ["jump_ball"] = {"ball", 1/15, true},

    ["battle/idle"] = {"battle/idle", 0.2, true},
    ["battle/attack"] = {"battle/attack", 1/15, false},
    ["battle/act"] = {"battle/act", 1/15, false},
    ["battle/spell"] = {"battle/act", 1/15, false},
    ["battle/item"] = {"battle/item", 1/12, false, next = "battle/idle"},
    ["battle/spare"] = {"battle/act", 1/15, false, next = "battle/idle"},
    ["battle/attack_ready"] = {"battle/attackready", 0.2, true},
    ["battle/act_ready"] = {"battle/actready", 0.2, true},
    ["battle/spell_ready"] = {"battle/actready", 0.2, true},
    ["battle/item_ready"] = {"battle/itemready", 0.2, true},
    ["battle/defend_ready"] = {"battle/defend", 1/15, false},
    ["battle/act_end"] = {"battle/actend", 1/15, false, next = "battle/idle"},
    ["battle/hurt"] = {"battle/hurt", 1/15, false, temp = true, duration = 0.5},
    ["battle/defeat"] = {"battle/defeat", 1/15, false},
    ["battle/transition"] = Game.chapter == 1 and {"walk/right", 0, true} or {"sword_jump_down", 0.2, true},
    ["battle/intro"] = {"battle/attack", 1/15, false},
    ["battle/victory"] = {"battle/victory", 1/10, false},
  }

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["walk_blush/down"] = {0, 0},
    ["slide"] = {0, 0}, ["fall"] = {-3, -2}, ["ball"] = {1, 8}, ["landed"] = {3, 5}, ["fell"] = {-9, 20},
    ["sit"] = {1, 1},
    ["battle/idle"] = {-5, -1}, ["battle/attackready"] = {-10, -4}, ["battle/attack"] = {-14, -1},
    ["battle/actready"] = {0, 0}, ["battle/act"] = {-4, 1}, ["battle/actend"] = {0, 1}, ["battle/itemready"] = {0, 0},
    ["battle/item"] = {-8, 0}, ["battle/defend"] = {-4, 2}, ["battle/hurt"] = {-8, 2}, ["battle/defeat"] = {-9, 2},
    ["battle/victory"] = {-12, -5}, ["battle/intro"] = {-1, -10},
    ["pose"] = {-1, -1}, ["peace"] = {0, 0}, ["rude_gesture"] = {0, 0}, ["reach"] = {3, 1}, ["t_pose"] = {-5, 0},
    ["hug_left"] = {-3, 0}, ["hug_right"] = {4, 0}, ["sword_jump_down"] = {-19, -5}, ["sword_jump_settle"] = {-27, 4},
    ["sword_jump_up"] = {-17, 2},
  }
end

return Tolan
