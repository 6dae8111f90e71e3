-- Marvi in the dark world. In look 1 the moss hangs over her eyes.
local Marvi, super = Class(Actor, "marvi")

function Marvi:init(look)
  super.init(self)
  local bangs = (look or Game:getConfig("marviStyle")) == 1

  self.name = "Marvi"
  self.width, self.height = 25, 43
  self.hitbox = {3, 31, 19, 14}
  self.soul_offset = {12.5, 24}
  self.color = {1, 0, 1}
  self.path = "party/marvi/dark"
  self.default = bangs and "walk_bangs" or "walk"
  self.voice = "marvi"
  self.portrait_path = bangs and "face/marvi_bangs" or "face/marvi"
  self.portrait_offset = {-5, 0}

  self.animations = {
    ["slide"] = {"slide", 4/30, true},
    ["jump_fall"] = {"fall", 1/5, true},
    ["jump_ball"] = {"ball", 1/15, true},
    ["diagonal_kick_right"] = {"diagonal_kick_right", 4/30, false},
    ["diagonal_kick_left"] = {"diagonal_kick_left", 4/30, false},

    ["battle/idle"] = {"battle/idle", 0.2, true},
    ["battle/attack"] = {"battle/attack", 1/15, false},
    ["battle/act"] = {"battle/act", 1/15, false},
    ["battle/spell"] = {"battle/spell", 1/15, false, next = "battle/idle"},
    ["battle/item"] = {"battle/item", 1/12, false, next = "battle/idle"},
    ["battle/spare"] = {"battle/act", 1/15, false, next = "battle/idle"},
    ["battle/attack_ready"] = {"battle/attackready", 0.2, true},
    ["battle/act_ready"] = {"battle/actready", 0.2, true},
    ["battle/spell_ready"] = {"battle/spellready", 0.2, true},
    ["battle/item_ready"] = {"battle/itemready", 0.2, true},
    ["battle/defend_ready"] = {"battle/defend", 1/15, false},
    ["battle/act_end"] = {"battle/actend", 1/15, false, next = "battle/idle"},
    ["battle/hurt"] = {"battle/hurt", 1/15, false, temp = true, duration = 0.5},
    ["battle/defeat"] = {"battle/defeat", 1/15, false},
    ["battle/transition"] = bangs and {"bangs_wall_right", 0, true} or {"walk/right_1", 1/15, false},
    ["battle/intro"] = {"battle/attack", 1/15, true},
    ["battle/victory"] = {"battle/victory", 1/10, false},
    ["battle/gruff_cannon"] = {"battle/gruffcannon", 1/15, false, next = "battle/idle"},
  }

  self.mirror_sprites = {
    ["walk/down"] = "walk/up", ["walk/up"] = "walk/down",
    ["walk/left"] = "walk/left", ["walk/right"] = "walk/right",
    ["walk_unhappy/down"] = "walk_unhappy/up", ["walk_unhappy/up"] = "walk_unhappy/down",
    ["walk_unhappy/left"] = "walk_unhappy/left", ["walk_unhappy/right"] = "walk_unhappy/right",
    ["walk_bangs/down"] = "walk_bangs/up", ["walk_bangs/up"] = "walk_bangs/down",
    ["walk_bangs/left"] = "walk_bangs/left", ["walk_bangs/right"] = "walk_bangs/right",
    ["walk_bangs_unhappy/down"] = "walk_bangs_unhappy/up", ["walk_bangs_unhappy/up"] = "walk_bangs_unhappy/down",
    ["walk_bangs_unhappy/left"] = "walk_bangs_unhappy/left", ["walk_bangs_unhappy/right"] = "walk_bangs_unhappy/right",
  }

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["walk_unhappy/down"] = {0, 0}, ["walk_unhappy/left"] = {0, 0}, ["walk_unhappy/right"] = {0, 0},
    ["walk_unhappy/up"] = {0, -2},
    ["walk_bangs/down"] = {0, -2}, ["walk_bangs/left"] = {0, -2}, ["walk_bangs/right"] = {0, -2},
    ["walk_bangs/up"] = {0, -2},
    ["walk_bangs_unhappy/down"] = {0, -2}, ["walk_bangs_unhappy/left"] = {0, -2},
    ["walk_bangs_unhappy/right"] = {0, -2}, ["walk_bangs_unhappy/up"] = {0, -2},
    ["walk_back_arm/left"] = {0, 0}, ["walk_back_arm/right"] = {0, 0},
    ["slide"] = {-5, -12}, ["fall"] = {-6, -2}, ["ball"] = {2, 22}, ["landed"] = {4, 5}, ["fell"] = {-8, 21},
    ["battle/idle"] = {-22, -1}, ["battle/attackready"] = {-26, -25}, ["battle/attack"] = {-26, -25},
    ["battle/actready"] = {-24, -25}, ["battle/act"] = {-24, -25}, ["battle/actend"] = {-24, -25},
    ["battle/itemready"] = {-22, -1}, ["battle/item"] = {-22, -1}, ["battle/defend"] = {-20, -23},
    ["battle/hurt"] = {-22, -1}, ["battle/defeat"] = {-22, -1}, ["battle/victory"] = {-28, -7},
    ["battle/spellready"] = {-22, -15}, ["battle/spell"] = {-22, -30}, ["battle/gruffcannon"] = {-44, -33},
    ["diagonal_kick_left"] = {-2, -5}, ["diagonal_kick_right"] = {-3, -5}, ["pose"] = {-4, -3}, ["t_pose"] = {-9, 0},
    ["playful_punch"] = {-9, 1}, ["turn_around"] = {-2, 0}, ["away"] = {0, 0}, ["away_turn"] = {0, 0},
    ["away_hand"] = {0, 0}, ["away_hips"] = {-2, 0}, ["away_scratch"] = {0, 0}, ["angry_down"] = {-4, 1},
    ["exasperated_left"] = {3, -1}, ["exasperated_right"] = {-2, -1}, ["kneel_left"] = {1, 4}, ["kneel_right"] = {2, 4},
    ["laugh_left"] = {3, 0}, ["laugh_right"] = {-1, 0}, ["point_left"] = {-2, 0}, ["point_right"] = {1, 0},
    ["point_laugh_left"] = {-1, -1}, ["point_laugh_right"] = {-1, -1}, ["point_up"] = {0, 0},
    ["point_up_turn"] = {0, 0}, ["shock_left"] = {5, -1}, ["shock_right"] = {-2, -1}, ["shock_up"] = {-3, 0},
    ["shock_down"] = {-3, 0}, ["shock_down_flip"] = {-8, 0}, ["shock_behind"] = {-6, 0}, ["wall_left"] = {1, 0},
    ["wall_right"] = {2, 0}, ["bangs_wall_left"] = {1, 1}, ["bangs_wall_right"] = {2, 1},
  }
end

return Marvi
