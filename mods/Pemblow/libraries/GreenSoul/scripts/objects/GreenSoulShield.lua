-- The shield of a GreenSoul, which turns it. What blocks is a line across its front.
local Shield, super = Class(Object)

Shield.picture, Shield.hit_picture = "player/shield", "player/shieldHit"

local usual_distance, half_length = 32, 30

-- Listed first and dealt with later: removing a bullet would disturb the cache.
function Shield.getTouchingBullets(collider)
  Object.startCache()
  local touching = Utils.filter(Game.stage:getObjects(Bullet), function(bullet) return bullet:collidesWith(collider) end)
  Object.endCache()
  return touching
end

function Shield:init(x, y)
  super.init(self, x, y)
  self.layer = BATTLE_LAYERS.above_bullets
  self:setRotationOrigin(0.5, 0.5)
  self.blinkTimer = 0  -- updates for which it still shows a block
  self.sprite = self:addChild(Sprite())
  self:setSprite(self.picture)
end

function Shield:setSprite(path)
  self.sprite:setSprite(path)
  self:setSize(self.sprite:getSize())
end

-- The line belongs to the soul, whose origin is the middle of the heart.
function Shield:updateCollider(distance)
  distance = distance or usual_distance
  local along_x, along_y = math.cos(self.rotation), math.sin(self.rotation)
  local x, y = distance * along_y, -distance * along_x
  local dx, dy = half_length * along_x, half_length * along_y
  self.collider = LineCollider(self.parent, x - dx, y - dy, x + dx, y + dy)
end

-- With a distance it only blocks there, and may be called many times in a tick. Its children are never updated.
function Shield:update(_, distance)
  self:updateCollider(distance)
  for _, bullet in ipairs(Shield.getTouchingBullets(self.collider)) do self:resolveBulletCollision(bullet) end
  if distance or self.blinkTimer <= 0 then return end
  self.blinkTimer = self.blinkTimer - 1
  if self.blinkTimer == 0 then self:setSprite(self.picture) end
end

function Shield:resolveBulletCollision(bullet)
  if bullet and not bullet.ignore then self:block(bullet) end
end

-- Answers whether the bullet itself asked to be removed.
function Shield:block(bullet)
  Assets.playSound("greensoul/shield", 0.75)
  self.blinkTimer = 2
  self:setSprite(self.hit_picture)
  local asked = bullet.onShieldHit and bullet:onShieldHit(self)
  if asked or not bullet.onShieldHit then bullet:remove() end
  return asked
end

function Shield:draw()
  super.draw(self)
  if DEBUG_RENDER and self.collider then self.collider:drawFor(self, 1, 0, 0) end
end

return Shield
