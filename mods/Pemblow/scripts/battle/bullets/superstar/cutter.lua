-- A saw blade. Its hitbox is a point, at the top left corner of its picture.
local Cutter, super = Class(Bullet)

function Cutter:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/superstar/cutter", 3/30, true)
  self.isCutting = true
  self.layer = BATTLE_LAYERS.bullets + 1
end

return Cutter
