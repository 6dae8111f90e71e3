-- A line through the places where its parent has been, thinner towards its end. It takes them for places on the
-- screen, as those of a battle's bullets are. All its times count updates.
local RibbonTrail, super = Class(Object)

function RibbonTrail:init(x, y)
  super.init(self, x, y)
  self.width = 16   -- of the line's head, and about the most points that it keeps
  self.points = {}  -- the newest first
  self.instant = true  -- false: a new point only when `timer` has passed `interval`
  self.timer, self.interval = 0, 0.5
  self.lifetime, self.maxLifetime = 1, 1  -- the oldest point goes when this has counted down past 0
end

function RibbonTrail:update()
  self.timer = self.timer + 1
  if self.parent then self.x, self.y = self.parent.x, self.parent.y end

  if self.instant or self.timer > self.interval then
    if #self.points <= self.width then table.insert(self.points, 1, {}) end
    if not self.instant then self.timer = 0 end
  end
  self.points[1] = {self.x, self.y}

  self.lifetime = self.lifetime - 1
  if self.lifetime < 0 then
    self.lifetime = self.maxLifetime
    table.remove(self.points)
  end
end

function RibbonTrail:draw()
  super.draw(self)
  Graphics.push()
  Graphics.origin()
  Draw.setColor(self.color, self.alpha)
  for k = 1, #self.points - 1 do
    local from, to = self.points[k], self.points[k + 1]
    Graphics.setLineWidth(math.max(self.width / k, 1))
    Graphics.line(from[1], from[2], to[1], to[2])
  end
  Graphics.setLineWidth(1)
  Graphics.pop()
end

return RibbonTrail
