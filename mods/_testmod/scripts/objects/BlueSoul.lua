-- A soul that falls and jumps. Its `rotation` says which way is down: at 0, the bottom of the screen.
local BlueSoul, super = Class(Soul)

local STANDING, AIRBORNE = 1, 2
local JUMP_SPEED = -6
local HARD_LANDING = 10  -- only a wave can throw it faster than this

-- What it gains in a frame: light at the start of a jump and at its peak, and nothing from 8 on.
local function gravityAt(speed)
  if speed >= 8 then return 0 end
  if speed > 0.5 then return 0.6 end
  if speed > -1 then return 0.2 end
  if speed > -4 then return 0.5 end
  return 0.2
end

local function withoutNoise(value) return math.abs(value) < 0.001 and 0 or value end

function BlueSoul:init(x, y)
  super.init(self, x, y, {0, 0, 1, 1})
  self.speed = 5
  self.jumpstage = AIRBORNE
  self.speed_y = 0  -- along its own way down; waves may set it
end

function BlueSoul:fallsSideways()
  local degrees = math.deg(self.rotation)
  return (degrees >= 45 and degrees < 135) or (degrees >= 225 and degrees < 315)
end

-- Answers the direction of the keys, as x and y.
function BlueSoul:walk()
  local speed = (Input.down("cancel") and self.speed / 2 or self.speed) * DTMULT
  local steps = self:fallsSideways() and {{"up", 0, -1}, {"down", 0, 1}} or {{"left", -1, 0}, {"right", 1, 0}}
  local x, y = 0, 0
  for _, step in ipairs(steps) do
    if Input.down(step[1]) then
      x, y = step[2], step[3]
      self:move(x, y, speed)
    end
  end
  return x, y
end

function BlueSoul:land()
  if self.speed_y > HARD_LANDING then
    Assets.stopAndPlaySound("hurt")
    Assets.stopAndPlaySound("impact")
    Game.battle:shakeCamera(self.speed_y / 3, self.speed_y / 3, 1)
  end
  self.speed_y, self.jumpstage = 0, STANDING
end

function BlueSoul:doMovement()
  local moving_x, moving_y = self:walk()

  local jumping = Input.down(Utils.facingFromAngle(self.rotation - math.pi / 2))
  if jumping and self.speed_y == 0 and self.jumpstage == STANDING then self.jumpstage, self.speed_y = AIRBORNE, JUMP_SPEED end
  if self.jumpstage == AIRBORNE then
    if not jumping then self.speed_y = math.max(self.speed_y, -1) end
    self.speed_y = self.speed_y + gravityAt(self.speed_y) * DTMULT
  end

  local down = self.rotation + math.pi / 2
  local _, collided = self:move(withoutNoise(math.cos(down)), withoutNoise(math.sin(down)), self.speed_y * DTMULT)
  if collided then self:land() end

  self.moving_x, self.moving_y = moving_x, moving_y
end

return BlueSoul
