-- The hidden boss. All that is seen of her are the parts of her sprite.
local Eternal, super = Class(Actor, "eternal_orvessa")

function Eternal:init()
  super.init(self)
  self.name = "永恒的Orvessa"
  self.width, self.height = 64, 64
  self.hitbox = {16, 51.2, 32, 12.8}
  self.path = "npcs/eternal_orvessa"
  self.portrait_offset = {-24, -16}
  self.animations, self.offsets = {}, {}
end

function Eternal:createSprite()
  return EternalOrvessaActor(self)
end

-- There is no picture to go back to.
function Eternal:preResetSprite()
  return true
end

function Eternal:preSetAnimation(sprite, anim)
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

return Eternal
