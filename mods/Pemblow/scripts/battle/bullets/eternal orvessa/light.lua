-- A flickering lamp.
local Light, super = Class(Bullet, "eternal orvessa/light")

function Light:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/eternal orvessa/light", 4 / 60, true)
end

return Light
