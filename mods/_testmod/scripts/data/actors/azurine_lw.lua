-- Azurine in the light world.
local Azurine, super = Class(Actor, "azurine_lw")

function Azurine:init()
  super.init(self)
  self.name = "Azurine"
  self.width, self.height = 25, 43
  self.hitbox = {3, 30, 19, 14}
  self.soul_offset = {12.5, 24}
  self.color = {0, 0, 1}
  self.path = "party/azurine/light"
  self.default = Game:getConfig("marviStyle") == 1 and "walk_bangs" or "walk"
  self.voice = "marvi"
  self.portrait_path = Game.chapter == 1 and "face/marvi_bangs" or "face/marvi"
  self.portrait_offset = {-5, 0}

  self.animations = {
    ["look_up_left_walk"] = {"look_up_left_walk", 0.25, true},
    ["kick"] = {"kick", 0.1, false},
    ["slam"] = {"slam", 0.1, false},
    ["sit"] = {"sit", 0.25, true},
    ["eat_chalk"] = {"eat_chalk", 0.15, false},
  }

  self.mirror_sprites = {
    ["walk/down"] = "walk/up", ["walk/up"] = "walk/down",
    ["walk/left"] = "walk/left", ["walk/right"] = "walk/right",
    ["walk_bangs/down"] = "walk_bangs/up", ["walk_bangs/up"] = "walk_bangs/down",
    ["walk_bangs/left"] = "walk_bangs/left", ["walk_bangs/right"] = "walk_bangs/right",
  }

  self.offsets = {
    ["walk/down"] = {0, -2}, ["walk/left"] = {0, -2}, ["walk/right"] = {0, -2}, ["walk/up"] = {0, -2},
    ["walk_bangs/down"] = {0, -2}, ["walk_bangs/left"] = {0, -2}, ["walk_bangs/right"] = {0, -2},
    ["walk_bangs/up"] = {0, -2}, ["chill"] = {2, -2}, ["disappointed_chalk_box"] = {0, -2},
    ["hold_chalk_box"] = {0, -2}, ["blink"] = {0, -2}, ["look_up"] = {0, -2}, ["eat_chalk"] = {0, -2},
    ["shock_down"] = {0, -2}, ["shock_down_flip"] = {0, -2}, ["look_up_left_walk"] = {0, -2}, ["fall"] = {-2, -2},
    ["laugh_left"] = {-8, -2}, ["laugh_right"] = {-4, -2}, ["playful_punch"] = {-8, 0},
    ["playful_punch_shock"] = {-8, 0}, ["kick"] = {-5, 0}, ["slam"] = {-6, -5}, ["angry_down"] = {-10, 2},
    ["turn_around"] = {-12, 2}, ["away_scratch"] = {-2, -2},
  }
end

return Azurine
