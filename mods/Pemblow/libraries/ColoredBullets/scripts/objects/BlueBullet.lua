-- Hurts only a soul that moves.
local BlueBullet, super = Class(Bullet)

function BlueBullet:init(x, y, texture)
  super.init(self, x, y, texture)
  self:postInit()
end

function BlueBullet:postInit()
  self:setColor(66/255, 1, 1)
  self:setLayer(BATTLE_LAYERS.soul - 1)
end

function BlueBullet:onCollide(soul)
  if soul:isMoving() then super.onCollide(self, soul) end
end

-- Brushing it while it is harmless is no feat.
function BlueBullet:update()
  super.update(self)
  local soul = Game.battle and Game.battle.soul
  if soul and not soul:isMoving() then self.grazed = true end
end

return BlueBullet
