-- A GreenSoul's shield for its back. It pales with each block, and the third one breaks it.
local SecondShield, super = Class("GreenSoulShield")

SecondShield.picture, SecondShield.hit_picture = "player/secondshield", "player/secondshieldHit"

local wear = 0.32

function SecondShield:init(x, y)
  super.init(self, x, y)
  self.sprite.inherit_color = true
end

-- Blocks that come while it still shows the last one cost nothing.
function SecondShield:block(bullet)
  Assets.playSound("supportshield", 0.75, 1.25)
  if self.blinkTimer <= 0 then self.alpha = self.alpha - wear end
  if super.block(self, bullet) or self.alpha > wear then return end
  GreenSoul.hasSecondShield = false
  Assets.playSound("supportshield", 0.75, 1)
  self:remove()
end

return SecondShield
