-- The arena turns like a carousel, now this way and now that, and throws bolts from the side that it turns from.
-- A "roll" is one turning drum: its `side`, its speed `accel` up to `max`, and how far it has turned, `t`. This
-- wave is its own only roll.
local Carousel, super = Class(Wave)

local RADIUS, BARS = 80, 7
local LOWEST_PITCH = 0.05  -- of a roll that stands still for a moment

function Carousel:init()
  super.init(self)
  self.time, self.shouldDraw = 7.5, false
  self.rolls, self.roll_height = {}, 80
  self:build()
end

function Carousel:build()
  self:setArenaSize(160, 80)
  self.bar_alpha = 0.5
  self.min, self.absolute_min, self.absolute_max, self.push = 4.15, 3.9, 6, 0.8
  self:addRoll(self, 0.8)
end

-- `min` is the speed at which it sounds as recorded, `push` how much faster it gets in a frame.
function Carousel:addRoll(roll, volume)
  roll.side, roll.accel, roll.max, roll.t = 1, 0, roll.min, 0
  roll.sfx = Assets.newSound("o_carousel")
  roll.sfx:setVolume(volume)
  roll.sfx:setLooping(true)
  table.insert(self.rolls, roll)
end

function Carousel:onStart()
  self.shouldDraw = true
  for _, roll in ipairs(self.rolls) do
    roll.sfx:play()
    self:keepDoing(function() return self:timeToTurn(roll) end, function() self:turn(roll) end)
    self:keepDoing(function() return self:timeToThrow(roll) end, function() self:throw(roll) end)
  end
end

function Carousel:keepDoing(pause, deed)
  self.timer:script(function(wait)
    while true do
      wait(pause())
      deed()
    end
  end)
end

function Carousel:timeToTurn(roll) return 0.3 + 0.75 * Random.real() end
function Carousel:timeToThrow(roll) return (1 - roll.max / roll.absolute_max * 0.5) * 0.66 end

function Carousel:turn(roll)
  roll.side = -roll.side
  roll.max = Random.whole(roll.absolute_min, roll.absolute_max)
end

function Carousel:throw(roll)
  local arena, soul = Game.battle.arena, Game.battle.soul
  local x = roll.side == 1 and arena.x - RADIUS or arena.x + RADIUS + 25
  self:grow(self:spawnBullet("eternal orvessa/cbolt", x, soul.y, 0), roll, 0, 0.5)
end

-- A bolt stretches out of the edge, and then crosses the arena. Against its rotation it flies mirrored.
function Carousel:grow(bolt, roll, scale_origin, stretch_time)
  local facing, speed = roll.side, roll.max
  bolt:setScale(0, 0.5)
  bolt:setColor(0.5, 0.5, 0.5)
  bolt.scale_origin_x, bolt.physics.speed = scale_origin, 0
  local timer, grown = bolt:addChild(Timer()), {scale_x = facing, scale_y = 1, color = {1, 1, 1}}
  timer:tween(1 - speed / roll.absolute_max * 0.5, bolt, grown, "in-sine", function()
    bolt.physics.speed = speed * facing
    timer:tween(stretch_time, bolt, {scale_x = 1.5 * facing})
  end)
end

function Carousel:update()
  for _, roll in ipairs(self.rolls) do
    roll.accel = Utils.clamp(roll.accel + roll.push * DTMULT * roll.side, -roll.max, roll.max)
    roll.t = roll.t + roll.accel
    if roll.sfx then roll.sfx:setPitch(math.max(math.abs(roll.accel / roll.min), LOWEST_PITCH)) end
  end
  super.update(self)
end

function Carousel:silence()
  for _, roll in ipairs(self.rolls) do
    if roll.sfx then roll.sfx:stop() end
    roll.sfx = nil
  end
end

function Carousel:beforeEnd() self:silence() end
function Carousel:onEnd() self:silence() end
function Carousel:onGameOver() self:silence() end

-- The bars hurry through the middle and crowd at the edges, as poles do that go round.
local function drawBars(roll, x, y, length)
  for i = 0, BARS - 1 do
    local along = -RADIUS * math.cos(math.pi * ((roll.t + 20 * i) % 160) / 160)
    local half = length / 2 - math.abs(along) / 8
    Graphics.setLineWidth(2 + math.abs(along) / 20)
    if roll.isVertical then
      Graphics.line(x - half, y + along, x + half, y + along)
    else
      Graphics.line(x + along, y - half, x + along, y + half)
    end
  end
  Graphics.setLineWidth(1)
end

function Carousel:draw()
  local arena = Game.battle.arena
  if self.shouldDraw and arena then
    Draw.setColor(0, 0.75, 0, self.bar_alpha)
    for _, roll in ipairs(self.rolls) do drawBars(roll, arena.x, arena.y, self.roll_height) end
  end
  super.draw(self)
end

return Carousel
