-- It gathers speed across the arena, and makes a virus of a bullet that it meets: see infection.lua.
local Needle, super = Class(Bullet)

function Needle:init(x, y, slow, right)
  super.init(self, x, y)
  self.collidable, self.alpha = false, 0
  self:setSprite("bullets/bugglebyte/needle", 1 / 15, false, function() self.collidable = true end)
  self:setHitbox(4, 6.5, 7, 2)
  self.infect_collider = Hitbox(self, 1, 5, 14, 5)
  self.infecting = false
  self.tp = 2

  self.rotation = right and 0 or math.pi
  self.physics.match_rotation = true
  self.physics.speed, self.physics.friction = 1, slow and -0.15 or -0.2
end

function Needle:isPastArena()
  local arena = Game.battle.arena
  if self.rotation == 0 then return self.x > arena.right + 10 end
  return self.rotation == math.pi and self.x < arena.left - 10
end

function Needle:update()
  if self:isPastArena() then
    self.collidable = false
    self:fadeOutSpeedAndRemove(0.1)
  elseif self.alpha < 1 then
    self:fadeToSpeed(1, 0.1)
  end
  super.update(self)
end

function Needle:splash(x, y)
  local splash = Sprite("bullets/bugglebyte/poison_big", x, y)
  splash:setOrigin(0.5, 0.5)
  splash:setScale(2)
  splash.layer = self.layer + 0.01
  splash:play(2 / 30, false, function() splash:remove() end)
  self.parent:addChild(splash)
end

function Needle:pop()
  self:setSprite("bullets/bugglebyte/needle_pop")
  self.sprite:setAnimation(function(sprite, wait)
    for frame = 1, 3 do
      sprite:setFrame(frame)
      wait(1 / 30)
    end
    self.wave:spawnBullet("bugglebyte/virus", self.x, self.y):setLayer(self.layer - 0.01)
    sprite:setFrame(4)
    wait(1 / 30)
    self:remove()
  end)
end

function Needle:infect(other)
  if not (self.parent and other.parent) then return end
  self.collidable, self.infecting = false, true
  self.physics.speed = 0
  self:setLayer(math.max(self.layer, other.layer) + 0.01)

  local x, y = other.parent:getRelativePos(other.x, other.y, self.parent)
  self:setPosition(Utils.lerpPoint(self.x, self.y, x, y, other.id == self.id and 0.5 or 1))
  self:splash(x, y)
  self:pop()
  other:remove()
end

function Needle:draw()
  super.draw(self)
  if DEBUG_RENDER then self.infect_collider:draw(1, 0, 1, 0.5) end
end

return Needle
