-- Orvessa, the illusionist. Her cry rises with each hit that follows closely on another.
local Orvessa, super = Class(Actor, "orvessa")

function Orvessa:init()
  super.init(self)
  self.name = "Orvessa"
  self.width, self.height = 31, 50
  self.hitbox = {7.75, 40, 15.5, 10}
  self.path = "npcs/orvessa"
  self.default = "idle"
  self.voice = "orvessa"

  self.animations = {
    ["idle"] = {"idle"},
    ["battle/idle"] = {"battle/idle", 0.075, true},
    ["dark/idle"] = {"dark/idle", 0.15, true},
    ["on"] = {"on/on", 0.075, false},  -- her hat becomes a camera
    ["off"] = {"off/off", 0.075, false, next = "battle/idle"},
    ["world_off"] = {"off/off", 0.075, false, next = "idle"},
    ["hurt"] = {"hurt", 0.1, true},
    ["badlyhurt"] = {"badlyhurt", 0.1, true},
    ["defeat"] = {"defeated", 0.1, true},
    ["appear"] = {"appear", 0.065, false, next = "idle"},
    ["laugh"] = {"laugh", 0.08, true},
  }
  self.offsets = {["appear"] = {-2, 0}}
end

-- The third hit in a row knocks the birdie out of her hat.
function Orvessa:createSprite()
  local sprite = ActorSprite(self)
  function sprite:setAnimation(anim, ...)
    if anim == "hurt" and (self.voicePitch or 1) >= 1.5 then
      Assets.playSound("chirp", 1, 0.96)
      Assets.playSound("orvessa ouch", 1, 0.9)
      anim = "badlyhurt"
    end
    return ActorSprite.setAnimation(self, anim, ...)
  end
  return sprite
end

function Orvessa:preSetAnimation(sprite, anim)
  if anim ~= "hurt" then return end
  local pitch = sprite.voicePitch or 1
  Assets.playSound("orvessa ouch", 1, pitch)
  sprite.voicePitch = pitch + 0.25
  local timer = sprite:addChild(Timer())
  timer:after(2, function()
    sprite.voicePitch = nil
    timer:remove()
  end)
end

return Orvessa
