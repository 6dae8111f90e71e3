-- The hand from which the arena hangs: it closes once, and holds on.
local Hand, super = Class(Bullet, "eternal orvessa/hand")

function Hand:init(x, y)
  super.init(self, x + 4, y)
  self:setSprite("bullets/eternal orvessa/hand", 0.05, false)
end

return Hand
