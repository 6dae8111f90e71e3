-- One of a fleet, which moves it and tells it when to shoot.
local Invader, super = Class(Bullet)

local WIND_UP = 8  -- frames

function Invader:init(x, y)
  super.init(self, x, y, "bullets/bugglebyte/invader")
  self.sprite:stop()
  self:setHitbox(0, 1, 16, 14)
  self.destroy_on_hit = false

  self.shot_ready = false
  self.buffed = false  -- it flashes before a shot, and the shot is wider and faster
  self.flash_timer = 0
  self.flash_fx = self:addFX(ColorMaskFX({1, 1, 1}, 0))
end

function Invader:shoot()
  local x, y = self:getRelativePos(self.width / 2, self.height / 2, Game.battle)
  self.wave:spawnBullet("bugglebyte/invader_bullet", x, y, self.buffed).tp = self.tp
  self.shot_ready, self.flash_timer = false, 0
end

function Invader:update()
  if self.shot_ready and self.flash_timer < WIND_UP then
    self.flash_timer = self.flash_timer + DTMULT
  elseif self.shot_ready then
    self:shoot()
  end
  local lit = self.buffed and self.shot_ready and math.floor(self.flash_timer) % 4 < 2
  self.flash_fx.amount = lit and 1 or 0
  super.update(self)
end

return Invader
