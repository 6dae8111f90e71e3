-- A cymbal, which turns the audio waves that touch its very middle.
local Reflector, super = Class(Event)

function Reflector:init(data)
  super.init(self, data.center_x, data.center_y, data.width, data.height)
  self.id = "reflector"
  self:setOrigin(0.5, 0.5)
  self:setScale(2)
  self:setSprite("objects/reflector", 0.25)
  self:setHitbox(24, 24, 1, 1)
end

return Reflector
