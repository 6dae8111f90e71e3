-- Marn, a musician. The animation "sit" runs on by itself until the music plays.
local Marn, super = Class(Actor, "marn")

function Marn:init()
  super.init(self)
  self.name = "Marn"
  self.width, self.height = 24, 55
  self.hitbox = {6, 44, 12, 11}
  self.path = "npcs/marn"
  self.default = "idle"
  self.portrait_path, self.portrait_offset = "face/marn", {-24, -16}

  self.animations = {
    ["idle"] = {"walk/down", 1/30, false, frames = {1}},
    ["sit"] = {"sit/sit", 0.075, false, next = "play/start"},
    ["play/start"] = {"play/start", 0.15, false, next = "play/pull"},
    ["play/pull"] = {"play/pull", 0.2, false, frames = {1, 2, 1, 2}, next = "play/out"},
    ["play/out"] = {"play/out", 0.075, false, frames = {1, 2, 3, 4, 4, 4, 4}, next = "play"},
    ["play"] = {"play/play", function(sprite, wait)
      sprite:setFrame(1)
      wait(math.huge)
    end},
    ["playing"] = {"play/play", 0.075, true},
  }
  self.offsets = {}
  for _, seated in ipairs({"sit/sit", "play/start", "play/pull", "play/out", "play/play"}) do
    self.offsets[seated] = {-15, 0}
  end
end

function Marn:preSetAnimation(sprite, anim)
  if anim == "sit" then
    Assets.playSound("wing")
  elseif anim == "play/pull" then
    sprite:shake(2)
    Assets.playSound("noise")
  elseif anim == "play/out" then
    Assets.playSound("wing")
    sprite:shake(4)
  elseif anim == "play" then
    Game.world.music:play("findher")
  end
end

return Marn
