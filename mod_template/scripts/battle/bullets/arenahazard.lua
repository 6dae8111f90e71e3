-- A row of spikes for an edge of the arena. Whatever hurts the soul is a bullet, even if it stands still.
local ArenaHazard, super = Class(Bullet)

function ArenaHazard:init(x, y, rotation)
  super.init(self, x, y, "bullets/arenahazard")

  -- The point of the picture that lies on x and y, and that it turns about: the middle of its top edge.
  self:setOrigin(0.5, 0)
  self.rotation = rotation

  -- The part that hurts: x, y, width and height in the picture's pixels. F6 shows it in the game.
  self:setHitbox(0, 0, self.sprite.width, 8)

  -- Other bullets are gone once they have hit.
  self.destroy_on_hit = false
end

return ArenaHazard
