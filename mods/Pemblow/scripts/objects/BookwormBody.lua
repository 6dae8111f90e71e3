-- A segment of the Bookworm. Each one sways against the one that was made before it.
local BookwormBody, super = Class(Sprite)

local side = -1

function BookwormBody:init(x, y)
  super.init(self, "npcs/bookworm/body", x, y)
  side = -side
  self.speed = 0.15 * side
  self.timer = 0
end

function BookwormBody:update()
  super.update(self)
  self.timer = self.timer + 0.1
  self.x = self.x + math.cos(self.timer) * self.speed
  self.y = self.y - math.sin(self.timer) * self.speed * 0.25
end

return BookwormBody
