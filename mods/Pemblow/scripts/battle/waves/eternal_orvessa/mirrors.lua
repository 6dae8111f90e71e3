-- The arena stands between two reflections. A bolt that is seen falling on any of the three strikes the real soul.
local Mirrors, super = Class(Wave)

local SIZE, APART = 80, 200
local ROWS = {{y = -15, direction = math.rad(90)}, {y = 480, direction = math.rad(270)}}

function Mirrors:init()
  super.init(self)
  self:setArenaSize(SIZE)
  self:setArenaOffset(0, 40)
  self.time = 6.4
end

function Mirrors:onStart()
  local x = Game.battle.soul.x
  self.timer:script(function(wait)
    wait(0.5)
    while true do
      for _ = 1, 4 do
        self:volley(x)
        wait(0.21)
      end
      wait(0.3)
    end
  end)
end

-- The columns 1 to 3 are the left reflection, the real arena and the right one.
function Mirrors:volley(x)
  local from, to = Random.whole(1, 3), Random.whole(1, 3)
  while to < from do to = Random.whole(1, 3) end
  Assets.playSound("o_thunder", 0.5, 2)

  local function anyRow() return Utils.pick(ROWS) end
  local row = Random.real() > 0.6 and Stagecraft.otherThan(self.row, anyRow) or anyRow()
  self.row = row

  for column = from, to, to == 3 and 2 or 1 do
    local seen = self:spawnBullet("eternal orvessa/bolt", x + (column - 2) * APART, row.y, row.direction)
    local twin = self:spawnBullet("eternal orvessa/bolt", x, row.y, row.direction, true)
    seen.physics.speed, twin.physics.speed = 10, 10
    seen.sfx:stop()
    twin:setSize(seen:getSize())  -- without a size it would count as off the screen in the top row, and go at once
    function twin:onRemove() seen:remove() end
  end
end

-- The top left corners of the two reflections.
local function reflections(arena)
  local x, y = arena.x - SIZE / 2, arena.y - SIZE / 2
  return {{x = x + APART, y = y}, {x = x - APART, y = y}}
end

function Mirrors:beforeEnd()
  local battle, layer = Game.battle, BATTLE_LAYERS.above_bullets
  Stagecraft.shatterSound()
  battle:shakeCamera(6, 6, 0.5)
  for _, corner in ipairs(reflections(battle.arena)) do
    local flash = battle:addChild(Rectangle(corner.x + SIZE / 2, corner.y + SIZE / 2, SIZE, SIZE))
    flash:setOrigin(0.5, 0.5)
    flash.layer = layer
    Stagecraft.vanish(flash, 0.25, {alpha = 0, scale_x = 1.5, scale_y = 1.5})
    for dx = 0, SIZE, 16 do
      for dy = 0, SIZE, 16 do battle:addChild(Stagecraft.shard(corner.x + dx, corner.y + dy, 0.25, layer)) end
    end
  end
end

local function drawAt(object, x, y)
  Graphics.push()
  Graphics.translate(x, y)
  object:draw()
  Graphics.pop()
end

function Mirrors:draw()
  local arena, soul = Game.battle.arena, Game.battle.soul
  for _, corner in ipairs(arena and reflections(arena) or {}) do
    drawAt(arena, corner.x, corner.y)
    if soul and not soul.transitioning then drawAt(soul, corner.x + SIZE / 2, corner.y + SIZE / 2) end
  end
  super.draw(self)
end

return Mirrors
