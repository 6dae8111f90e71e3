-- Carrow in the dark world.
local Carrow, super = Class(Actor, "carrow")

function Carrow:init()
  super.init(self)
  self.name = "Carrow"
  self.width, self.height = 23, 46
  self.hitbox = {2, 33, 19, 14}
  self.soul_offset = {11.5, 28}
  self.color = {1, 1, 0}
  self.path = "party/carrow/dark"
  self.default = "walk"
  self.voice = "carrow"
  self.portrait_path = "face/carrow"
  self.portrait_offset = {-12, -10}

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

  -- These take the place of the others while her flag "weird" is set; false would turn one off.
  self.animations_alt = {
    ["battle/idle"] = {"battle_alt/idle", 0.2, true},
    ["battle/attack"] = {"battle/spell", 1/15, false, next = "battle/idle"},
    ["battle/attack_ready"] = {"battle/idle", 0.2, true},
    ["battle/defend_ready"] = {"battle_alt/defend", 1/15, false},
    ["battle/hurt"] = {"battle_alt/hurt", 1/15, false, temp = true, duration = 0.5},
    ["battle/transition"] = {"battle_alt/intro", 1/15, false},
    ["battle/victory"] = {"battle_alt/pray", 5/30, true},
  }

  self.mirror_sprites = {
    ["walk/down"] = "walk/up", ["walk/up"] = "walk/down",
    ["walk/left"] = "walk/left", ["walk/right"] = "walk/right",
    ["walk_happy/down"] = "walk_happy/up", ["walk_happy/up"] = "walk_happy/down",
    ["walk_happy/left"] = "walk_happy/left", ["walk_happy/right"] = "walk_happy/right",
    ["walk_blush/down"] = "walk_blush/up", ["walk_blush/up"] = "walk_blush/down",
    ["walk_blush/left"] = "walk_blush/left", ["walk_blush/right"] = "walk_blush/right",
    ["walk_look_up/down"] = "walk_look_up/up", ["walk_look_up/up"] = "walk_look_up/down",
    ["walk_look_up/left"] = "walk_look_up/left", ["walk_look_up/right"] = "walk_look_up/right",
    ["walk_sad/down"] = "walk_sad/up", ["walk_sad/up"] = "walk_sad/down",
    ["walk_sad/left"] = "walk_sad/left", ["walk_sad/right"] = "walk_sad/right",
    ["walk_smile/down"] = "walk_smile/up", ["walk_smile/up"] = "walk_smile/down",
    ["walk_smile/left"] = "walk_smile/left", ["walk_smile/right"] = "walk_smile/right",
    ["walk_mad/left"] = "walk_mad/left", ["walk_mad/right"] = "walk_mad/right",
  }

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["walk_smile/down"] = {0, 0}, ["walk_smile/left"] = {0, 0}, ["walk_smile/right"] = {0, 0},
    ["walk_smile/up"] = {0, 0},
    ["walk_happy/down"] = {0, 0}, ["walk_happy/left"] = {0, 0}, ["walk_happy/right"] = {0, 0},
    ["walk_happy/up"] = {0, 0},
    ["walk_blush/down"] = {0, 0}, ["walk_blush/left"] = {0, 0}, ["walk_blush/right"] = {0, 0},
    ["walk_blush/up"] = {0, 0},
    ["walk_sad/down"] = {0, 0}, ["walk_sad/left"] = {0, 0}, ["walk_sad/right"] = {0, 0}, ["walk_sad/up"] = {0, 0},
    ["walk_look_up/down"] = {0, 0}, ["walk_look_up/left"] = {0, 0}, ["walk_look_up/right"] = {0, 0},
    ["walk_look_up/up"] = {0, 0},
    ["walk_mad/left"] = {0, 0}, ["walk_mad/right"] = {5, 2},
    ["walk_scared/left"] = {0, 0}, ["walk_scared/right"] = {0, 0},
    ["battle/idle"] = {2, -1}, ["battle/attackready"] = {-8, 0}, ["battle/attack"] = {-5, 2},
    ["battle/actready"] = {2, 0}, ["battle/act"] = {-1, 1}, ["battle/actend"] = {2, 0}, ["battle/itemready"] = {2, 0},
    ["battle/item"] = {-6, 0}, ["battle/defend"] = {1, 2}, ["battle/hurt"] = {-8, 2}, ["battle/defeat"] = {-11, 2},
    ["battle/victory"] = {-5, -3}, ["battle/spellready"] = {2, 0}, ["battle/spell"] = {-11, -13},
    ["battle/intro"] = {-11, -7},
    ["battle_alt/idle"] = {-2, 0}, ["battle_alt/defend"] = {-3, -6}, ["battle_alt/hurt"] = {-2, 0},
    ["battle_alt/float"] = {-2, -9}, ["battle_alt/intro"] = {-11, -7}, ["battle_alt/pray"] = {3, 1},
    ["battle_alt/spell_special"] = {-14, -26},
    ["laugh"] = {3, -1}, ["blush"] = {3, 0}, ["blush_side"] = {2, 1}, ["smile_left"] = {4, 0}, ["smile_right"] = {2, 0},
    ["headtilt"] = {3, 0}, ["hand_mouth"] = {3, 0}, ["hand_mouth_side"] = {2, 0}, ["point_up"] = {3, 0},
    ["hurt"] = {-4, 3}, ["head_lowered"] = {3, 1}, ["head_lowered_look_left"] = {3, 1},
    ["head_lowered_look_right"] = {3, 1}, ["shocked"] = {3, 0}, ["shocked_behind"] = {-3, -1}, ["kneel"] = {3, 5},
    ["kneel_shocked_left"] = {3, 5}, ["kneel_shocked_right"] = {1, 5}, ["kneel_smile_left"] = {3, 5},
    ["kneel_smile_right"] = {3, 5}, ["collapsed"] = {-14, 29}, ["collapsed_look_up"] = {-12, 21},
    ["collapsed_reach"] = {-12, 21},
  }
end

function Carrow:getAnimation(name)
  local member = Game:getPartyMember("carrow")
  if member and member:getFlag("weird", false) and self.animations_alt[name] ~= nil then
    return self.animations_alt[name] or nil
  end
  return super.getAnimation(self, name)
end

-- While she prays, snow whirls behind her and before her.
function Carrow:onSetAnimation(sprite, animation, callback)
  if type(animation) ~= "table" or animation[1] ~= "battle_alt/pray" or not sprite.parent then return end
  for _, foreground in ipairs({false, true}) do
    local snow = SnowglobeEffect(0, 0, foreground)
    snow.layer = sprite.layer + (foreground and 1 or -1)
    snow:setScale(0.5)
    sprite.parent:addChild(snow)
  end
end

return Carrow
