-- A flame that shrinks as it slows, and fades once it is past the soul.
local Flame, super = Class(Bullet)

function Flame:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/scribblor/flame", 4/60, true)
  self:setHitbox(0, 0, 4, 4)
  self.willFade = false
end

function Flame:update()
  super.update(self)
  local soul = Game.battle.soul
  if not self.willFade and soul and self.x < soul.x then
    self.willFade = true
    self:fadeOutAndRemove(4)
  end
  self:setScale(self.physics.speed / 2.5)
  self.physics.speed = self.physics.speed - 0.025
  if self.physics.speed < 0 then self:remove() end
end

return Flame
