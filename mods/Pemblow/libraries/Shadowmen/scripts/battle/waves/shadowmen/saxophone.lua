-- Each attacker blows a staff of five lines through the place of the soul, and then sends notes along it.
local Saxophone, super = Class(Wave)

local SEGMENTS, SEGMENT_DELAY = 10, 0.03  -- a staff's bars, and the seconds between them
local SEGMENT_STEPS = 16                  -- straight pieces of a bar: enough to look round

function Saxophone:init()
  super.init(self)
  self.time = 8
  self.enemies = self:getAttackers()
  self.waves = {}  -- the staffs: {curve, derivative, segment = how far it is drawn, segments}
  for i, enemy in ipairs(self.enemies) do enemy.idx = i end
  if self.enemies[1] then self.layer = self.enemies[1].layer - 1 end
end

function Saxophone:onStart()
  local arena = Game.battle.arena
  arena:setLayer(arena.layer - 600)  -- beneath the staffs, which lie beneath the enemies
  for _, enemy in ipairs(self.enemies) do enemy:setAnimation("play") end
  self.timer:script(function(wait)
    for _, enemy in ipairs(self.enemies) do
      self:startCurve(enemy)
      wait(1)
    end
  end)
end

-- Behind the arena the curve swings away from the soul's half; that of every second attacker towards it.
local function createCurve(enemy)
  local arena, soul = Game.battle.arena, Game.battle.soul
  local _, middle = arena:getCenter()
  local downwards = (enemy.idx % 2 == 1) == (soul.y <= middle)
  local curve = BezierCurve({
    enemy.x - 64, enemy.y - 24,
    enemy.x - 96, arena.top,
    arena.right, soul.y + 24,
    soul.x - 24, soul.y - 6,
    soul.x - 56, soul.y - 24,
    soul.x - 72, arena.bottom + 80,
    soul.x - 128, arena.bottom + 64,
    128, downwards and arena.bottom + 160 or arena.top - 256,
    0, 180,
  })
  curve:translate(-8, 0)
  return curve
end

function Saxophone:startCurve(enemy)
  if Vantora.getLibConfig("shadowmen", "play_sfx") then Assets.playSound("shadowmen_saxophone", 2) end
  local curve = createCurve(enemy)
  local staff = {curve = curve, derivative = curve:getDerivative(), segment = 1 / SEGMENTS, segments = {}}
  table.insert(self.waves, staff)

  self.timer:script(function(wait)
    wait(SEGMENT_DELAY)
    for number = 1, SEGMENTS do
      self:addSegment(staff, number)
      wait(SEGMENT_DELAY)
    end
    wait(SEGMENT_DELAY)
    for _ = 1, 9 do
      self:spawnBullet("shadowmen/note", enemy.x - 28, enemy.y - 24).curve = curve
      wait(0.056)
    end
    for _, segment in ipairs(staff.segments) do self.timer:tween(1, segment, {color = {0.5, 0.5, 0.5, 0}}) end
    wait(1)
    Utils.removeFromTable(self.waves, staff)
    self:startCurve(enemy)
  end)
end

-- A bar comes in red, and cools down to grey.
function Saxophone:addSegment(staff, number)
  local from = (number - 1) / SEGMENTS
  staff.segment = number / SEGMENTS
  local segment = {
    points = staff.curve:getPolyline(from, staff.segment, SEGMENT_STEPS),
    color = {1, 0, 0, 1},
    angle = Utils.angle(0, 0, staff.derivative:evaluate(math.max(from, 1 / SEGMENTS))) + math.pi / 2,
  }
  table.insert(staff.segments, segment)
  self.timer:tween(0.25, segment, {color = {0.5, 0.5, 0.5, 1}})
end

-- The lines spread over the first three bars, and each bar lies a little lower than the one before.
local function drawStaff(staff)
  for number, segment in ipairs(staff.segments) do
    local gap = 4 + math.min(0.8 * number, 2)
    local x, y = segment.points[1], segment.points[2]
    Draw.setColor(segment.color)
    Graphics.translate(0, -4.8 * gap)
    Graphics.line(x, y + gap, x - 24 * math.cos(segment.angle), y + 5 * gap)
    for _ = 1, 5 do
      Graphics.translate(0, gap)
      Graphics.line(segment.points)
    end
  end
end

function Saxophone:draw()
  super.draw(self)
  Graphics.setLineWidth(1)
  for _, staff in ipairs(self.waves) do
    Graphics.push()
    drawStaff(staff)
    Graphics.pop()
  end
end

function Saxophone:onEnd()
  for _, enemy in ipairs(self.enemies) do enemy:setAnimation("idle") end
end

return Saxophone
