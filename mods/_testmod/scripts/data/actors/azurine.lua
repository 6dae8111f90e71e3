-- Azurine in the dark world. She has Marvi's two looks, and borrows her voice and portraits.
local Azurine, super = Class(Actor, "azurine")

function Azurine:init(look)
  super.init(self)
  local bangs = (look or Game:getConfig("marviStyle")) == 1

  self.name = "Azurine"
  self.width, self.height = 25, 43
  self.hitbox = {3, 31, 19, 14}
  self.soul_offset = {12.5, 24}
  self.color = {0, 0, 1}
  self.path = "party/azurine/dark"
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
    ["walk_unhappy/up"] = {0, -2}, ["walk_bangs/down"] = {0, -2}, ["walk_bangs/left"] = {0, -2},
    ["walk_bangs/right"] = {0, -2}, ["walk_bangs/up"] = {0, -2}, ["walk_bangs_unhappy/down"] = {0, -2},
    ["walk_bangs_unhappy/left"] = {0, -2}, ["walk_bangs_unhappy/right"] = {0, -2},
    ["walk_bangs_unhappy/up"] = {0, -2}, ["walk_back_arm/left"] = {-3, -2}, ["walk_back_arm/right"] = {0, -2},
    ["slide"] = {-5, -12},
    ["battle/idle"] = {-22, -1}, ["battle/item"] = {-22, -1}, ["battle/itemready"] = {-22, -1},
    ["battle/defeat"] = {-22, -1}, ["battle/hurt"] = {-22, -1}, ["battle/attack"] = {-26, -25},
    ["battle/attackready"] = {-26, -25}, ["battle/act"] = {-24, -25}, ["battle/actend"] = {-24, -25},
    ["battle/actready"] = {-24, -25}, ["battle/spell"] = {-22, -30}, ["battle/spellready"] = {-22, -15},
    ["battle/defend"] = {-20, -23}, ["battle/victory"] = {-28, -7}, ["battle/gruffcannon"] = {-44, -33},
    ["pose"] = {-1, -1}, ["fall"] = {0, -4}, ["ball"] = {1, 7}, ["landed"] = {-5, -2}, ["shock_left"] = {0, -4},
    ["shock_right"] = {-16, -4}, ["shock_down"] = {0, -2}, ["shock_up"] = {-6, 0}, ["shock_behind"] = {-15, -3},
    ["shock_down_flip"] = {0, -2}, ["laugh_left"] = {-8, -2}, ["laugh_right"] = {-4, -2},
    ["point_laugh_left"] = {-14, 2}, ["point_laugh_right"] = {0, 2}, ["point_left"] = {-11, 2},
    ["point_right"] = {0, 2}, ["point_up"] = {-2, -12}, ["point_up_turn"] = {-4, -12}, ["playful_punch"] = {-8, 0},
    ["wall_left"] = {0, -2}, ["wall_right"] = {0, -2}, ["bangs_wall_left"] = {0, -2}, ["bangs_wall_right"] = {0, -2},
    ["exasperated_left"] = {-1, 0}, ["exasperated_right"] = {-5, 0}, ["angry_down"] = {-10, 2},
    ["turn_around"] = {-12, 2}, ["away"] = {-1, -2}, ["away_turn"] = {-1, -2}, ["away_hips"] = {-2, -1},
    ["away_hand"] = {-2, -2}, ["away_scratch"] = {-2, -2}, ["t_pose"] = {-6, 0}, ["fell"] = {-18, -2},
    ["kneel_right"] = {-4, -2}, ["kneel_left"] = {-12, -2}, ["diagonal_kick_right"] = {-5, -1},
    ["diagonal_kick_left"] = {-3, -1},
  }
end

return Azurine
