-- A row of invaders that marches to and fro above the arena, and steps down at each end. It is harmless itself.
local InvaderFleet, super = Class(Bullet)

local SPACING, MARGIN, DROP = 16, 10, 16
local CEASEFIRE_DEPTH = 50  -- so far into the arena it shoots only when it aims
local AIM_TOLERANCE = 4

function InvaderFleet:init(x, y, fleet_size, fleet_speed, dir, buffed)
  super.init(self, x, y)
  self.layer = BATTLE_LAYERS["bullets"] + 10
  self.collider = nil

  self.fleet_size, self.fleet_speed = fleet_size or 1, fleet_speed or 1
  self.dir, self.buffed = dir or 1, buffed or false
  self.tp = self.buffed and 1.6 or 2

  self.move_amount = self.fleet_speed > 1 and 8 or 6
  self.move_interval = self.fleet_speed ^ 2 * 2  -- frames, as are the timers
  self.move_timer = 0
  self.shot_timer = 20 + Random.whole(0, 29)
  self.invaders = {}  -- those that were removed keep their places
end

function InvaderFleet:onAdd(parent)
  super.onAdd(self, parent)
  for place = 1, self.fleet_size do
    local x = (place - 0.5 - self.fleet_size / 2) * SPACING
    local invader = self.wave:spawnBulletTo(self, "bugglebyte/invader", x, 0)
    invader:setScale(1)
    invader.buffed, invader.tp = self.buffed, self.tp
    table.insert(self.invaders, invader)
  end
  self.shot_timer = self.shot_timer - 10
end

function InvaderFleet:getMinX() return Game.battle.arena.left + MARGIN + self.fleet_size * SPACING / 2 end

function InvaderFleet:getMaxX() return Game.battle.arena.right - MARGIN - self.fleet_size * SPACING / 2 end

function InvaderFleet:step()
  local x = self.x + self.dir * self.move_amount
  if (self.dir > 0 and x > self:getMaxX()) or (self.dir < 0 and x < self:getMinX()) then
    self.y, self.dir = self.y + DROP, -self.dir
    self.shot_timer = math.max(self.shot_timer, 10)
  else
    self.x = x
  end
  for _, invader in ipairs(self.invaders) do invader.sprite:setFrame(invader.sprite.frame + 1) end
  self.move_timer = self.fleet_speed > 1 and 0 or self.move_interval - 1
end

-- The first invader that is right above the soul, once the fleet has nearly reloaded.
function InvaderFleet:aim()
  local soul = Game.battle.soul
  if not (self.buffed and soul) or self.shot_timer >= (self.fleet_size == 1 and 12 or 16) then return end
  local shooter
  Object.startCache()
  for _, invader in ipairs(self.invaders) do
    local x = invader.stage and self:getRelativePos(invader.x, invader.y, Game.battle)
    if x and math.abs(x - soul.x) < AIM_TOLERANCE then
      shooter = invader
      break
    end
  end
  Object.endCache()
  return shooter
end

function InvaderFleet:fire(shooter)
  if not (shooter and shooter.stage) then return end
  shooter.shot_ready = true
  self.shot_timer = self.fleet_size == 1 and 20 + Random.whole(0, 19) or 40 + Random.whole(0, 29)
end

function InvaderFleet:update()
  super.update(self)
  self.move_timer = self.move_timer + DTMULT
  if self.move_timer >= self.move_interval then self:step() end

  local shooter = self:aim()
  if shooter or (self.shot_timer <= 0 and self.y < Game.battle.arena.top + CEASEFIRE_DEPTH) then
    self:fire(shooter or self.invaders[Random.whole(1, self.fleet_size)])
  else
    self.shot_timer = self.shot_timer - self.fleet_size * DTMULT
  end
end

return InvaderFleet
