-- A speaker's wave, which grows as it flies. Each reflector turns it once: up becomes down, and down up.
local AudioWave, super = Class(WorldBullet)

function AudioWave:init(x, y, direction)
  super.init(self, x, y, "bullets/world/audiowave")
  self.damage = 20
  self:setScale(1)
  self.alpha = 0.75
  self.rotation = (direction or 0) - math.pi / 2
  self.physics.speed, self.physics.match_rotation = 7, true
  self.collided = {}  -- a set: the reflectors that have turned it
  self:addChild(Timer()):tween(1.5, self, {alpha = 1, scale_x = 3, scale_y = 3}, "in-sine")
end

function AudioWave:update()
  super.update(self)
  Object.startCache()
  local reflector = self:findReflector()
  Object.endCache()
  if reflector then self:reflect(reflector) end
end

function AudioWave:findReflector()
  for _, event in ipairs(Game.stage:getObjects(Event)) do
    if not self.collided[event] and event.id == "reflector" and self:collidesWith(event) then return event end
  end
end

function AudioWave:reflect(reflector)
  self.collided[reflector] = true
  self.rotation = -self.rotation

  local ring = Stagecraft.centred("effects/soundwave", reflector.x, reflector.y)
  ring:setScale(2)
  Game.world:spawnObject(ring, reflector.layer + 10)
  Stagecraft.vanish(ring, 0.5, {alpha = 0, scale_x = 5, scale_y = 5})
  -- Not a tween: those of waves that follow each other would add up, and the reflector would swell for good.
  ring:addChild(Timer()):approach(0.4, 1.75, 2, function(scale) reflector:setScale(scale) end)
end

return AudioWave
