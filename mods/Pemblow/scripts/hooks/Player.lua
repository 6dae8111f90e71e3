-- A player who can hang from a balloon (the state "BALLON"), and whose dust depends on the slope.
local Player, super = Class("Player", true)

local usual_dust = "effects/slide_dust"
local steering, lift, top_speed = 0.35, 0.075, 8

function Player:init(...)
  super.init(self, ...)
  self.state_manager:addState("BALLON", {enter = self.beginBallon, update = self.updateBallon, leave = self.endBallon})
  self.slide_texture = usual_dust
end

function Player:beginBallon()
  self.noclip = true
  self.sprite:setAnimation("ballon")
end

function Player:updateBallon()
  if not self:isMovementEnabled() then return end
  local function pull(key) return Input.down(key) and steering or 0 end
  local physics = self.physics
  physics.speed_x = Utils.clamp(physics.speed_x + pull("right") - pull("left"), -top_speed, top_speed)
  physics.speed_y = Utils.clamp(physics.speed_y + pull("down") - pull("up") - lift, -top_speed, top_speed)
end

function Player:endBallon()
  self.physics.speed_x, self.physics.speed_y = 0, 0
  self.noclip = false
end

function Player:updateSlideDust()
  self.slide_dust_timer = Utils.approach(self.slide_dust_timer, 0, DTMULT)
  if self.slide_dust_timer > 0 then return end
  self.slide_dust_timer = 3

  local puff = Sprite(self.slide_texture, self.x, self.y)
  puff:play(1/15, false, function() puff:remove() end)
  puff:setOrigin(0.5, 0.5)
  puff:setScale(2)
  puff.layer = self.layer - 0.01
  puff.physics.speed_x, puff.physics.speed_y = Utils.random(-1, 1), -6
  self.world:addChild(puff)
end

function Player:endSlide(next_state)
  super.endSlide(self, next_state)
  self.slide_texture = usual_dust
end

return Player
