-- A harmless banknote. What falls past a cutter is no longer drawn.
local Bill, super = Class(Bullet)

function Bill:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/superstar/darkdollar", 4/60, true)
  self:setHitbox(0, 0, 96, 192)
  self.physics.speed_y = 4
  self.cutout_bottom = 0
  self.damage, self.tp = 0, 0
  self.destroy_on_hit, self.remove_offscreen = false, false
end

function Bill:update()
  super.update(self)
  for _, bullet in ipairs(Game.stage:getObjects(Bullet)) do
    if bullet.isCutting and bullet:collidesWith(self) then
      self.cutout_bottom = self.cutout_bottom + self.physics.speed_y / 2  -- in pixels of its picture
    end
  end
end

return Bill
