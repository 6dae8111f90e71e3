-- A soul that stands on its head: up is down. The first bullet is its last.
local PinkSoul, super = Class(Soul)

local function axis(less, more) return (Input.down(more) and 1 or 0) - (Input.down(less) and 1 or 0) end

function PinkSoul:init(x, y)
  super.init(self, x, y, {1, 0, 0.75})
  self.rotation = math.pi
end

function PinkSoul:doMovement()
  local speed = Input.down("cancel") and self.speed / 2 or self.speed
  local x, y = axis("left", "right"), axis("down", "up")
  if x ~= 0 or y ~= 0 then self:move(x, y, speed * DTMULT) end
  self.moving_x, self.moving_y = x, y
end

function PinkSoul:onCollide(bullet)
  self:explode()
  super.onCollide(self, bullet)
end

return PinkSoul
