-- The first state: the logo assembles, rests and bursts while the loader thread reads the engine's assets and finds the
-- mods. Then the game that the program is made for begins, or the menu opens.
local Loading = {}
Vantora.States.Loading = Loading

function Loading:init()
  self.logo = Assets.readTexture("assets/sprites/vantora/title_logo.png")
  self.logo_heart = Assets.readTexture("assets/sprites/vantora/title_logo_heart.png")
end

function Loading:enter()
  Mod = nil
  self.loading, self.load_complete, self.animation_done = false, false, false
  self.w, self.h = self.logo:getDimensions()
  if Vantora.Config.skipIntro then
    self:beginLoad()
  else
    self.intro_sound = Assets.readSound("assets/sounds/vantora_intro.ogg")
    self.end_sound = Assets.readSound("assets/sounds/vantora_intro_end.ogg")
    self.intro_sound:play()
  end
  self.siner, self.factor, self.factor2 = 0, 1, 0
  self.x, self.y = 160 - self.w / 2, 120 - self.h / 2 - 10
  self.animation_phase, self.animation_phase_timer, self.animation_phase_plus = 0, 0, 0
  self.logo_alpha, self.logo_alpha_2 = 1, 1
  self.skipped, self.fader_alpha = false, 0
  self.key_check = not Vantora.Args.wait
  self.done_loading = false
end

-- --- loading

-- The loader answers in order: when the mods are there, the assets are the engine's own and complete.
function Loading:beginLoad()
  Vantora.clearAssets(true)
  self.loading, self.load_complete = true, false
  Vantora.loadAssets("", "all", "")
  Vantora.loadAssets("", "mods", "", function()
    self.loading, self.load_complete = false, true
    Assets.saveData()
    Vantora.setDesiredWindowTitleAndIcon()
  end)
end

function Loading:onKeyPressed()
  self.key_check, self.skipped = true, true
  if not self.loading and not self.load_complete then self:beginLoad() end
end

function Loading:update()
  if self.done_loading or not (self.load_complete and self.key_check) then return end
  if self.animation_done or Vantora.Config.skipIntro then self:handOver() end
end

local function addToStage(tool)
  Vantora.Stage:addChild(tool)
  return tool
end

function Loading:handOver()
  self.done_loading = true
  if Console then Vantora.Console = addToStage(Console()) end
  if DebugSystem then Vantora.DebugSystem = addToStage(DebugSystem()) end
  REGISTRY_LOADED = true
  if Vantora.Args.test then Vantora.setState("Testing")
  elseif AUTO_MOD_START and TARGET_MOD then Vantora.startMod(TARGET_MOD)
  else Vantora.setState("MainMenu") end
end

-- --- the intro, on a canvas of 320 x 240. It counts in units of 1/15 s.

-- The logo's middle comes to this point.
function Loading:drawCentered(picture, x, y, alpha)
  Draw.setColor(1, 1, 1, alpha)
  Draw.draw(picture, math.floor(x - picture:getWidth() / 2), math.floor(y - picture:getHeight() / 2))
end

-- Three waves of its rows, which calm down.
function Loading:drawAssembling(step)
  self.siner = self.siner + step
  self.factor = self.factor - (0.003 + self.siner / 900) * step
  if self.factor < 0 then
    self.factor, self.animation_phase = 0, 1
    if not self.loading and not self.load_complete then self:beginLoad() end
  end
  Draw.setColor(1, 1, 1, (1 - self.factor) / 2)
  for row = 0, self.h - 1 do
    for wave = 0, 2 do
      local x = self.x + 40 * math.sin(self.siner / 5 + row / 3 + 0.6 * wave) * self.factor
      Draw.drawPart(self.logo, math.max(math.floor(x), 0), math.max(math.floor(self.y + row), 0), 0, row, self.w,
        math.min(2, self.h - row))
    end
  end
end

function Loading:drawAtRest(step)
  self:drawCentered(self.logo, self.x + self.w / 2, self.y + self.h / 2, self.logo_alpha)
  self.animation_phase_timer = self.animation_phase_timer + step
  if self.animation_phase_timer >= 30 and self.load_complete then
    self.siner, self.factor, self.animation_phase = 0, 0, 2
    self.end_sound:play()
  end
end

function Loading:drawBurst(step)
  if self.animation_phase_plus == 0 then
    self.siner = self.siner + 0.5 * step
    if self.siner >= 20 then self.animation_phase_plus = 1 end
  end
  if self.animation_phase_plus == 1 then
    self.siner = self.siner + 0.5 * step
    self.logo_alpha, self.logo_alpha_2 = self.logo_alpha - 0.02 * step, self.logo_alpha_2 - 0.08 * step
  end

  local x, y = self.x + self.w / 2, self.y + self.h / 2
  self:drawCentered(self.logo, x, y, self.logo_alpha_2)
  local alpha = math.min(self.siner / 30, 0.14) * self.logo_alpha
  self.factor2 = self.factor2 + 0.05 * step
  for i = 0, 9 do
    local angle, distance = self.siner / 8 + i / 2, i * self.factor2
    local dx, dy = math.sin(angle) * distance, math.cos(angle) * distance
    for _, corner in ipairs({{-dx, -dy}, {dx, -dy}, {-dx, dy}, {dx, dy}}) do
      self:drawCentered(self.logo, x + corner[1], y + corner[2], alpha)
    end
  end
  self:drawCentered(self.logo_heart, x, y, self.logo_alpha)
  if self.logo_alpha <= -0.5 and not self.skipped then self.animation_done = true end
end

-- A key fades the intro out.
function Loading:drawFade(step)
  Draw.setColor(0, 0, 0, self.fader_alpha)
  Draw.rectangle("fill", 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
  if self.fader_alpha > 1 then
    self.animation_done = true
    self.intro_sound:stop()
    self.end_sound:stop()
  end
  self.fader_alpha = math.max(self.fader_alpha + 0.04 * step, 0)
  for _, sound in ipairs({self.intro_sound, self.end_sound}) do sound:setVolume(math.max(0, 1 - self.fader_alpha)) end
end

function Loading:draw()
  Draw.setColor(1, 1, 1)
  if Vantora.Config.skipIntro then return Draw.draw(self.logo, 320 - self.w, 240 - self.h, 0, 2, 2) end

  local step = DT * 15
  local canvas = Draw.pushCanvas(320, 240)
  if self.animation_phase == 0 then self:drawAssembling(step) end  -- a phase that ends hands over within the frame
  if self.animation_phase == 1 then self:drawAtRest(step) end
  if self.animation_phase == 2 then self:drawBurst(step) end
  Draw.popCanvas()
  Draw.setColor(1, 1, 1)
  Draw.drawCanvas(canvas, 0, 0, 0, 2, 2)
  if self.skipped then self:drawFade(step) end
  Draw.setColor(1, 1, 1)
end
