-- What an infected bullet becomes. It sets off for where the soul is, slowly at first.
local Virus, super = Class(Bullet)

function Virus:init(x, y)
  super.init(self, x, y, "bullets/bugglebyte/virus")
  self.sprite:play(3 / 30, true)
  self:setHitbox(5, 5, 6, 6)

  local goal = Game.battle.soul or Game.battle.arena  -- a soul may be destroyed
  self.physics.direction = Utils.angle(x, y, goal.x, goal.y)
  self.physics.speed, self.physics.friction = 0.1, -0.1
end

return Virus
