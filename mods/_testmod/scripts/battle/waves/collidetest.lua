-- A ring made of modes alone: it collides with what is neither wholly inside its circle nor wholly outside.
local CollideTest, super = Class(Wave)

local RADIUS = 32

function CollideTest:init()
  super.init(self)
  self.time = -1
end

function CollideTest:onStart()
  local check = CollisionCheck(Game.battle.arena:getCenter())
  check.collider = ColliderGroup(check, {
    CircleCollider(check, 0, 0, RADIUS, {inside = true}),
    CircleCollider(check, 0, 0, RADIUS, {invert = true}),
  }, {invert = true})
  self:spawnObject(check)
end

return CollideTest
