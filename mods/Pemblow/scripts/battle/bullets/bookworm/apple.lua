-- It heals whoever takes it, and the last one is always replaced.
local Apple, super = Class(Bullet)

function Apple:init(x, y)
  super.init(self, x, y, "bullets/bookworm/apple")
  self:setHitbox(0, 0, 16, 16)
  self.name = "Apple"
  self.damage, self.tp = 0, 0
end

function Apple:onCollide(soul)
  Utils.pick(Game.battle.party):heal(16)
  self:remove()
end

-- The snake gives the reason "collision", and sees to the next apple itself.
function Apple:remove(reason)
  if reason ~= "collision" and not self.wave:findApple(self) then self.wave:spawnApple() end
  super.remove(self)
end

return Apple
