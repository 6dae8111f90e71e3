-- The diamonds again, while the arena swings from her hand like a watch on its chain.
local Pendulum, super = Class(Wave)

local RADIUS = 142 / 3
local on_right = false  -- it goes on where the last time left off

function Pendulum:init()
  super.init(self)
  local corners = {}
  for degrees = 0, 350, 25 do
    table.insert(corners, {RADIUS * math.cos(math.rad(degrees)), RADIUS * math.sin(math.rad(degrees))})
  end
  self:setArenaShape(table.unpack(corners))
  self:setArenaOffset(0, 90)
  self.time, self.phase = 10, 0
end

function Pendulum:onStart()
  local x, y = Game.battle.arena:getTopLeft()
  self.hand = self:spawnBullet("eternal orvessa/hand", x, y - 142)
  self.hand:setScale(0.1)
  self.timer:tween(1, self.hand, {scale_x = 2, scale_y = 2}, "out-sine", function()
    self:dropPair(0.2)
    self.timer:every(1, function() self:dropPair(0.25) end)
  end)
end

function Pendulum:dropPair(delay)
  self:drop()
  self.timer:after(delay, function()
    self:drop()
    on_right = not on_right
  end)
end

function Pendulum:drop()
  local inset = Stagecraft.randomWithStep(16, 96, 32) + 16
  local y = SCREEN_HEIGHT - Stagecraft.randomWithStep(16, 276, 32) - 32
  self:spawnBullet("eternal orvessa/big_diamond", on_right and SCREEN_WIDTH - inset or inset, y).slower = true
end

function Pendulum:update()
  super.update(self)
  local arena = Game.battle.arena
  if not (self.hand and arena) then return end
  self.phase = self.phase + 0.075 * DTMULT
  local dx, dy = 3 * math.cos(self.phase), 1.5 * math.sin(-2 * self.phase)
  arena.x, arena.y = arena.x + dx, arena.y + dy
  Game.battle.soul:move(dx, dy)
  self.hand.scale_y = 2 + math.abs(dy) * 0.05
  self.hand.rotation = 0.1 * (Utils.angle(0, 0, math.abs(dy), math.abs(dx)) + math.pi / 2)
end

function Pendulum:draw()
  super.draw(self)
  local arena, hand = Game.battle.arena, self.hand
  if not (hand and arena) then return end
  Draw.setColor(arena.color)
  Graphics.setLineWidth(hand.scale_x)
  Graphics.line(hand.x + 7, hand.y + 36, arena:getCenter(), arena:getTop())
  Graphics.setLineWidth(1)
end

return Pendulum
