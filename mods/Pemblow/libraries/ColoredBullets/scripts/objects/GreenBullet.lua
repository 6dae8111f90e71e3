-- Heals somebody of the party.
local GreenBullet, super = Class(Bullet)

function GreenBullet:init(x, y, texture)
  super.init(self, x, y, texture)
  self:postInit()
end

function GreenBullet:postInit()
  self:setColor(71/255, 1, 0)
  self:setLayer(BATTLE_LAYERS.soul - 1)
  self.tp, self.damage, self.heal = 0, 0, 15
end

function GreenBullet:onCollide(soul)
  Utils.pick(Game.battle.party):heal(self.heal)
  self:remove()
end

return GreenBullet
