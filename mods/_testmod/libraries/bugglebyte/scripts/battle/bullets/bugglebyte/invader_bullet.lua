-- An invader's shot. It bursts on the arena's floor.
local InvaderBullet, super = Class(Bullet)

function InvaderBullet:init(x, y, buffed)
  super.init(self, x, y, "bullets/bugglebyte/invader_bullet")
  self.sprite:play(3 / 30, true)
  self:setHitbox(7, 10, 1, 4)
  self.physics.direction, self.physics.speed = math.rad(90), buffed and 6 or 4
  if buffed then self.scale_x = self.scale_x * 2 end
  self.exploded = false
end

function InvaderBullet:burst(floor)
  self.exploded, self.collidable = true, false
  self.physics.speed = 0
  self:setSprite("bullets/bugglebyte/invader_bullet_impact", 18 / 30, false, function() self:remove() end)
  self:setOrigin(0.5, 1)
  self.y = floor
end

function InvaderBullet:update()
  super.update(self)
  local arena = Game.battle.arena
  if self.exploded or not arena or self.y < arena.y then return end
  if Game.battle:checkSolidCollision(self) then self:burst(arena.bottom) end
end

return InvaderBullet
