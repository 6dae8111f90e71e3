-- Clouds appear beside the arena, and each grows a rainbow through the soul. The wave draws the rainbows.
local Rainbow, super = Class(Wave)

local colors = {{1, 0.5, 0.5}, {1, 0.75, 0.5}, {1, 1, 0.5}, {0.5, 1, 0.5}, {0.5, 1, 1}, {0.5, 0.5, 1}, {1, 0.5, 0.5}}
local lines_in_stripe, pieces = 6, 32

function Rainbow:init()
  super.init(self)
  self.time = 7
  self.layer = BATTLE_LAYERS.above_arena
  -- What the clouds have made: a `curve` that has grown as far as `seg`, its `alpha`, the `bullets` along it, and
  -- `distance`, which goes from 0 to -1 as its lines close up.
  self.rainbows = {}
end

function Rainbow:onStart()
  self.timer:everyInstant(1.32, function() self:spawnRainbow() end)
end

function Rainbow:spawnRainbow()
  local soul, arena = Game.battle.soul, Game.battle.arena
  local x = soul.x + (soul.x < arena.x and 256 or -256)
  self:spawnBullet("selkira/cloud", x, arena.y + Random.whole(64, 96)).soulX = x
end

-- Each line moves the next one down, those of later rainbows too.
local function drawBand(rainbow)
  local line = rainbow.curve:getPolyline(0, math.min(rainbow.seg, 1), pieces)
  for _, color in ipairs(colors) do
    Draw.setColor(color, rainbow.alpha)
    for _ = 1, lines_in_stripe do
      Graphics.line(line)
      Graphics.translate(0, 1 + rainbow.distance)
    end
  end
end

function Rainbow:draw()
  super.draw(self)
  Graphics.push()
  Graphics.setLineWidth(1)
  for _, rainbow in ipairs(self.rainbows) do
    if rainbow.alpha > 0.001 then drawBand(rainbow) end
  end
  Graphics.pop()
  Draw.setColor(1, 1, 1)
end

return Rainbow
