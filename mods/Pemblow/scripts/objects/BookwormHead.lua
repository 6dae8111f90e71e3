-- The Bookworm's nodding head.
local BookwormHead, super = Class(Sprite)

local side = -1

function BookwormHead:init(x, y)
  super.init(self, "npcs/bookworm/head", x, y)
  side = -side
  self.speed = 0.25 * side
  self.timer = 0
end

function BookwormHead:update()
  super.update(self)
  self.timer = self.timer + 0.1
  self.y = self.y + math.sin(self.timer) * self.speed
end

return BookwormHead
