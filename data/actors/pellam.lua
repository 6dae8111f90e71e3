-- Pellam, who looks the same in both worlds.
local Pellam, super = Class(Actor, "pellam")

-- Both looks have these.
local function battleAnimations()
  return {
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
    ["battle/transition"] = {"walk/right_1", 1/15, false},
    ["battle/intro"] = {"battle/intro", 1/15, false},
    ["battle/victory"] = {"battle/victory", 1/10, false},
  }
end

local function mirrorSprites()
  return {
    ["walk/down"] = "walk/up", ["walk/up"] = "walk/down",
    ["walk/left"] = "walk/left", ["walk/right"] = "walk/right",
    ["walk_blush/down"] = "walk_blush/up", ["walk_blush/up"] = "walk_blush/down",
    ["walk_blush/left"] = "walk_blush/left", ["walk_blush/right"] = "walk_blush/right",
    ["walk_unhappy/down"] = "walk_unhappy/up", ["walk_unhappy/up"] = "walk_unhappy/down",
    ["walk_unhappy/left"] = "walk_unhappy/left", ["walk_unhappy/right"] = "walk_unhappy/right",
  }
end

function Pellam:init(look)
  super.init(self)
  if (look or Game:getConfig("pellamStyle")) == 1 then self:initChapter1() else self:initChapter2() end
end

-- Under his hat.
function Pellam:initChapter1()
  self.name = "Pellam"
  self.width, self.height = 23, 43
  self.hitbox = {2, 31, 19, 14}
  self.color = {0, 1, 0}
  self.path = "party/pellam/dark_ch1"
  self.default = "walk"
  self.voice = "pellam"
  self.portrait_path = "face/pellam_hat"
  self.portrait_offset = {-15, -10}
  self.can_blush = true

  self.animations = Utils.merge(battleAnimations(), {
    ["hood"] = {"hood", 0.25, true},
    ["pullhat"] = {"pullhat", 0.25, true},
    ["removehood"] = {"removehood", 0.25, false, next = "walk/down"},
    ["reveal"] = {"reveal", 0.3, false},
    ["sing"] = {"sing", 0.4, true},
    ["sit"] = {"sit", 0.1, false},
  })
  self.mirror_sprites = mirrorSprites()

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["walk_blush/down"] = {0, 0}, ["walk_blush/left"] = {0, 0}, ["walk_blush/right"] = {0, 0},
    ["walk_blush/up"] = {0, 0},
    ["battle/idle"] = {-7, -2}, ["battle/attackready"] = {-8, 0}, ["battle/attack"] = {-13, 3},
    ["battle/actready"] = {1, 1}, ["battle/act"] = {-2, 2}, ["battle/actend"] = {1, 2}, ["battle/itemready"] = {1, 1},
    ["battle/item"] = {-6, 1}, ["battle/defend"] = {0, 3}, ["battle/hurt"] = {-13, -2}, ["battle/defeat"] = {-10, 3},
    ["battle/victory"] = {-8, -2}, ["battle/spellready"] = {1, 1}, ["battle/spell"] = {-11, -13},
    ["battle/intro"] = {1, -7},
    ["hood"] = {2, 1}, ["removehood"] = {-2, 1}, ["reveal"] = {0, 1}, ["pullhat"] = {0, 4}, ["sing"] = {-5, -1},
    ["sit"] = {1, 2}, ["shock"] = {-17, -4}, ["fallen"] = {-8, 20},
  }
end

-- With his feelers out.
function Pellam:initChapter2()
  self.name = "Pellam"
  self.width, self.height = 21, 40
  self.hitbox = {1, 28, 19, 14}
  self.soul_offset = {10.5, 24}
  self.color = {0, 1, 0}
  self.path = "party/pellam/dark"
  self.default = "walk"
  self.voice = "pellam"
  self.portrait_path = "face/pellam"
  self.portrait_offset = {-15, -10}
  self.can_blush = true

  self.animations = Utils.merge(battleAnimations(), {
    ["slide"] = {"slide", 4/30, true},
    ["jump_fall"] = {"fall", 1/5, true},
    ["jump_ball"] = {"ball", 1/15, true},
    ["laugh"] = {"laugh", 4/30, true},
    ["hug"] = {"hug", 2/9, false},
    ["hug_stop"] = {"hug_stop", 2/9, false},
    ["wave_start"] = {"wave_start", 5/30, false, next = "wave_down"},
    ["wave_down"] = {"wave_down", 5/30, true},
  })
  self.mirror_sprites = mirrorSprites()

  self.offsets = {
    ["walk/down"] = {0, 0}, ["walk/left"] = {0, 0}, ["walk/right"] = {0, 0}, ["walk/up"] = {0, 0},
    ["walk_blush/down"] = {0, 0}, ["walk_blush/left"] = {0, 0}, ["walk_blush/right"] = {0, 0},
    ["walk_blush/up"] = {0, 0},
    ["walk_unhappy/down"] = {0, 0}, ["walk_unhappy/left"] = {0, 0}, ["walk_unhappy/right"] = {0, 0},
    ["walk_unhappy/up"] = {0, 0},
    ["slide"] = {-2, 2}, ["fall"] = {-3, -2}, ["ball"] = {0, 19}, ["landed"] = {3, 5}, ["splat"] = {-15, 21},
    ["battle/idle"] = {-2, -6}, ["battle/attackready"] = {-9, -3}, ["battle/attack"] = {-14, 2},
    ["battle/actready"] = {0, 0}, ["battle/act"] = {-3, 1}, ["battle/actend"] = {0, 1}, ["battle/itemready"] = {0, 0},
    ["battle/item"] = {-7, -14}, ["battle/defend"] = {-1, 2}, ["battle/hurt"] = {-9, 2}, ["battle/defeat"] = {-9, 2},
    ["battle/victory"] = {-9, -4}, ["battle/spellready"] = {0, 0}, ["battle/spell"] = {-12, -16},
    ["battle/intro"] = {0, -8},
    ["pose"] = {-1, 0}, ["laugh"] = {0, -1}, ["hug"] = {2, 0}, ["hug_stop"] = {1, 0}, ["wave_start"] = {0, 0},
    ["wave_down"] = {0, 0}, ["shocked_behind"] = {-3, -1}, ["surprised_down"] = {-3, -1}, ["stool"] = {-1, -3},
  }
end

return Pellam
