-- A subclass in the place of an engine class: every battle gets an eased entrance with more show.
local EasedBattle, super = Class(Battle)

local FRAMES = 10   -- of the entrance
local CROWD = 10    -- so many enemies get no effects of their own
local GRID_RISE = 200

local function place(battler, from, to_x, to_y, progress)
  battler:setPosition(Utils.ease(from[1], to_x, progress, "out-cubic"), Utils.ease(from[2], to_y, progress, "out-cubic"))
end

function EasedBattle:placeMember(index, progress)
  local target = self.battler_targets[index]
  place(self.party[index], self.party_beginning_positions[index], target[1], target[2], progress)
end

function EasedBattle:updateTransition()
  while self.afterimage_count < math.floor(self.transition_timer) do
    self.afterimage_count = self.afterimage_count + 1
    for index, battler in ipairs(self.party) do
      self:placeMember(index, self.afterimage_count / FRAMES)  -- until the end of this function
      self:addChild(AfterImage(battler, 0.5))
    end
  end

  self.transition_timer = math.min(self.transition_timer + DTMULT, FRAMES)
  if self.transition_timer == FRAMES then self:setState("INTRO") end

  local progress = self.transition_timer / FRAMES
  for index in ipairs(self.party) do self:placeMember(index, progress) end
  for _, enemy in ipairs(self.enemies) do
    place(enemy, self.enemy_beginning_positions[enemy], enemy.target_x, enemy.target_y, progress)
  end
end

function EasedBattle:drawBackground()
  Graphics.push()
  Graphics.translate(0, Utils.ease(GRID_RISE, 0, self.transition_timer / FRAMES, "out-cubic"))
  super.drawBackground(self)
  Graphics.pop()
end

function EasedBattle:addEcho(battler, alpha, layer)
  local echo = AfterImage(battler, alpha)
  echo.layer = layer or echo.layer
  return self:addChild(echo)
end

function EasedBattle:showIntroEffects()
  local x, y = self:getSoulLocation()
  self:addChild(HeartBurst(x, y, {Game:getSoulColor()}))

  for _, battler in ipairs(self.party) do
    local near = self:addEcho(battler, 0.5)
    near.physics.speed_x = 2.5
    self:addEcho(battler, 0.6, near.layer - 1).physics.speed_x = 5
    battler:flash()
  end

  if #self.enemies >= CROWD then return end
  for _, enemy in ipairs(self.enemies) do
    self:addEcho(enemy, 0.5, enemy.layer + 1).graphics.grow = 0.05
    enemy:flash()
  end
end

function EasedBattle:onStateChange(old, new)
  super.onStateChange(self, old, new)
  if new == "INTRO" then self:showIntroEffects() end
end

return EasedBattle
