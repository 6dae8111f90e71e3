-- A harmless playing card that faces the soul.
local Card, super = Class(Bullet)

function Card:init(suit, x, y)
  super.init(self, x, y)
  self:setSprite("bullets/orvessa/card/" .. (suit or "club"), 0.1, true)
  self:setHitbox(0, 0, 32, 48)
  self.tp, self.damage, self.destroy_on_hit = 0, 0, false
  local soul = Game.battle.soul
  if soul then self.rotation = Utils.angle(x, y, soul.x, soul.y) end
end

return Card
