-- Selkira on a cloud. She is harmless, but what she posts is not.
local Big, super = Class(Bullet)

function Big:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/selkira/big", 4/60, true)
  self:setHitbox(0, 0, 64, 64)
  self.damage, self.tp = 0, 0
  self.destroy_on_hit = false

  local timer = self:addChild(Timer())
  timer:after(0.42, function()
    self:setSprite("bullets/selkira/big_speak", 0.15, true)
    timer:everyInstant(0.64, function() self:speak() end)
  end)
end

-- A card along the arena's ceiling or along its floor.
function Big:speak()
  local width, height = Random.whole(64, 96), Random.whole(48, 80)
  local y = Random.real() > 0.5 and self.y - 72 or self.y + 72 - height
  self.wave:spawnBullet("selkira/tweet", self.x - width - 64, y, width, height)
end

return Big
