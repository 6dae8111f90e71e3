-- A border drawn by code: squares within squares, which spin and breathe.
local SpinnySquare, super = Class(Border)

local DEPTH, TWIST = 20, math.rad(20)

function SpinnySquare:drawRect(max_depth, white)
  if max_depth < 0 then return end
  local shade, half_side = white and 1 or 0.2, 1000 * BORDER_SCALE
  Graphics.push()
  Draw.setColor(shade, shade, shade, 1)
  Graphics.scale(Utils.clampMap(math.sin(Vantora.getTime()), -1, 1, 0.6, 0.93))
  Graphics.rotate(TWIST)
  Graphics.rectangle("fill", -half_side, -half_side, 2 * half_side, 2 * half_side)
  self:drawRect(max_depth - 1, not white)
  Graphics.pop()
end

function SpinnySquare:draw()
  Graphics.push()
  Graphics.translate(1920 / 2 * BORDER_SCALE, 1080 / 2 * BORDER_SCALE)
  Graphics.scale(2)
  Graphics.rotate(Vantora.getTime() * TWIST)
  self:drawRect(DEPTH, true)
  Graphics.pop()

  -- Squares that were faded one by one would show through each other.
  local width, height = Graphics.getDimensions()
  Draw.setColor(0, 0, 0, 1 - BORDER_ALPHA)
  Graphics.rectangle("fill", -width, -height, 2 * width, 2 * height)
end

return SpinnySquare
