-- Lightning that flies straight: along `rot`, or else at the soul.
-- `no_effect` makes it unseen and unheard, `no_remove` keeps it off the screen, `no_appear` leaves out its flash.
local Bolt, super = Class(Bullet, "eternal orvessa/bolt")

Bolt.picture = "bullets/eternal orvessa/bolt"

function Bolt:init(x, y, rot, no_effect, no_remove, no_appear)
  super.init(self, x, y)
  self:setScale(1)
  self:setHitbox(6, 3, 12, 6)
  self.tp, self.remove_offscreen = 0, not no_remove
  self.physics.speed, self.physics.match_rotation = 7.5, true
  self.rotation = rot or Utils.angle(self.x, self.y, Game.battle.soul.x, Game.battle.soul.y)

  if no_effect then return end
  self:setSprite(self.picture, 4 / 60, true)
  if no_appear then Assets.playSound("o_thunder", 0.5, 2) else self:appear() end
end

function Bolt:appear()
  self.sfx = Assets.playSound("o_thunder", 0.5, 2)
  local flash = Stagecraft.puff(self, 15, 0.5, 2)
  flash:setParallax(0, 0)
  flash.physics.direction, flash.physics.speed = self.rotation, -2
end

return Bolt
