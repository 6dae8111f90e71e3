-- Hurts only a soul that stands still.
local OrangeBullet, super = Class(Bullet)

function OrangeBullet:init(x, y, texture)
  super.init(self, x, y, texture)
  self:postInit()
end

function OrangeBullet:postInit()
  self:setColor(252/255, 166/255, 0)
  self:setLayer(BATTLE_LAYERS.soul - 1)
end

function OrangeBullet:onCollide(soul)
  if not soul:isMoving() then super.onCollide(self, soul) end
end

-- Brushing it while it is harmless is no feat.
function OrangeBullet:update()
  super.update(self)
  local soul = Game.battle and Game.battle.soul
  if soul and soul:isMoving() then self.grazed = true end
end

return OrangeBullet
