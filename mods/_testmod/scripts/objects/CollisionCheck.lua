-- Shows a collider: orange while the soul collides with it, else blue.
local CollisionCheck, super = Class(Object)

function CollisionCheck:init(x, y, collider)
  super.init(self, x, y)
  self.layer = BATTLE_LAYERS["below_soul"]
  self.collider = collider
  if collider then collider.parent = self end
end

function CollisionCheck:draw()
  local soul = Game.battle and Game.battle.soul
  if soul and soul:collidesWith(self) then
    self.collider:drawFill(1, 0.5, 0)
  else
    self.collider:drawFill(0, 0.5, 1)
  end
  super.draw(self)
end

return CollisionCheck
