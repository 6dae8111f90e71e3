-- A stall in the rain, with its lamp.
local Stall, super = Class(Object)

function Stall:init()
  super.init(self, 0, 0, 640, 480)
  self.layer, self.drops = -10, {}
  for i = 1, 90 do self.drops[i] = {x = Utils.random(680), y = Utils.random(300), speed = Utils.random(9, 14)} end

  local sky = self:addChild(Rectangle(0, 0, 640, 250))
  sky:addFX(GradientFX({0.04, 0.04, 0.13}, {0.27, 0.17, 0.36}, 1, math.pi / 2))
  self.draw_children_below = 1  -- the sky lies under what draw() draws
end

function Stall:update()
  super.update(self)
  for _, drop in ipairs(self.drops) do
    drop.x, drop.y = drop.x - drop.speed * 0.2 * DTMULT, drop.y + drop.speed * DTMULT
    if drop.y > 280 then drop.x, drop.y = Utils.random(680), -20 end
  end
end

function Stall:draw()
  super.draw(self)
  Draw.setColor(0.11, 0.09, 0.17)
  Draw.rectangle("fill", 0, 240, 640, 240)
  Draw.setColor(0.6, 0.7, 1, 0.35)
  for _, drop in ipairs(self.drops) do
    local under_roof = drop.x > 160 and drop.x < 480 and drop.y > 40
    if not under_roof then Graphics.line(drop.x, drop.y, drop.x - 3, drop.y + 14) end
  end

  local glow = 0.05 + 0.005 * math.sin(Vantora.getTime() * 3)
  Draw.setColor(1, 0.7, 0.3, glow)
  for i = 1, 6 do Graphics.ellipse("fill", 320, 190, 60 + i * 36, 30 + i * 22) end

  Draw.setColor(0.35, 0.18, 0.14)
  Draw.rectangle("fill", 170, 66, 10, 180)
  Draw.rectangle("fill", 460, 66, 10, 180)
  for i = 0, 9 do
    Draw.setColor(i % 2 == 0 and {0.78, 0.25, 0.27} or {0.93, 0.86, 0.75})
    Draw.rectangle("fill", 150 + i * 34, 38, 34, 36)
    Graphics.circle("fill", 167 + i * 34, 74, 17)
  end
  Draw.setColor(0.35, 0.18, 0.14)
  Graphics.line(320, 90, 320, 108)
  Draw.setColor(1, 0.85, 0.5)
  Graphics.circle("fill", 320, 116, 9)
end

return Stall
