local Counter, super = Class(Object)

function Counter:draw()
  Draw.setColor(0.5, 0.28, 0.18)
  Draw.rectangle("fill", 0, 0, 280, 14)
  Draw.setColor(0.38, 0.2, 0.15)
  Draw.rectangle("fill", 6, 14, 268, 40)
  Draw.setColor(0.85, 0.9, 0.95)
  for i = 0, 2 do Draw.rectangle("fill", 196 + i * 22, -12, 14, 12) end
  super.draw(self)
end

return Counter
