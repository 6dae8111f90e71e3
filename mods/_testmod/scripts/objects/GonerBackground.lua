-- A backdrop that unfolds from its centre for ever, to music that winds up from a standstill.
local GonerBackground, super = Class(Object)

local FINAL_PITCH = 0.96

function GonerBackground:init(x, y)
  super.init(self, x or SCREEN_WIDTH / 2, y or SCREEN_HEIGHT / 2, 320, 240)
  self:setScale(2)
  self:setOrigin(0, 0)
  self:setParallax(0, 0)

  self.sprite = Assets.getTexture("IMAGE_DEPTH")
  self.OBM = 0.5     -- a factor on how fast the layers grow
  self.ob_depth = 0  -- the `layer` of the newest, which lies under all others
  self.timer = self:addChild(Timer())
  self.timer:every(40 / 30, function() self:addLayer() end)

  self.music_pitch = 0.02
  self.music = Music("AUDIO_VOIDHYMN", 1, self.music_pitch)  -- it outlasts the backdrop: stop it yourself
end

function GonerBackground:addLayer()
  self.ob_depth = self.ob_depth - 0.001
  local piece = GonerBackgroundPiece(self.sprite, self.x, self.y)
  piece.stretch_speed, piece.layer = 0.01 * self.OBM, self.ob_depth
  self:addChild(piece)
end

function GonerBackground:update()
  if self.music_pitch < FINAL_PITCH then self.music_pitch = self.music_pitch + 0.02 * DTMULT end
  self.music:setPitch(self.music_pitch)
  super.update(self)
end

return GonerBackground
