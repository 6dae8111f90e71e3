-- The blast of an explosive GreenSoul: it clears the bullets around x, y of the battle as soon as it is made.
local Explosion, super = Class(Object)
local newTween = libRequire("greensoul", "tween")

function Explosion:init(x, y, dontExplode)
  super.init(self, x, y)
  self:setScaleOrigin(0.5, 0.5)
  Game.battle:shakeCamera(8, 8, 1)
  Assets.playSound("bomb")

  self.radius = 256
  if not dontExplode then
    for _, bullet in ipairs(GreenSoulShield.getTouchingBullets(CircleCollider(Game.battle, x, y, self.radius))) do
      if not bullet.cantExplode then bullet:remove() end
    end
  end

  self.trueRad, self.radAlpha = 0, 1
  self.tween = newTween(0.35, self, {trueRad = self.radius, radAlpha = 0}, "outQuart")
end

function Explosion:update()
  super.update(self)
  if self.tween:update(0.01) then self:remove() end
end

-- Its parent is the soul, and it draws around that.
function Explosion:draw()
  local x, y = -self.x, -self.y
  Graphics.setLineWidth(2)
  Draw.setColor(0, 1, 0, self.radAlpha)
  Graphics.circle("line", x, y, self.radius)
  Graphics.circle("line", x, y, self.trueRad)
  Draw.setColor(0, 1, 0, self.radAlpha / 2)
  Graphics.circle("fill", x, y, self.trueRad / 2)
  Graphics.setLineWidth(1)
  super.draw(self)
end

return Explosion
