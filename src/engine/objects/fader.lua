local super = Fader.__super

function Fader:init()
  super.init(self, 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
  self:setParallax(0, 0)  -- a parent's camera doesn't move it
  self:setColor(0, 0, 0)
  self.alpha = 0
  self.debug_select = false

  self.state = "NONE"            -- or "FADEOUT" or "FADEIN"
  self.fade_color = self.color   -- what it covers the screen with; its own colour is the next fade-out's
  self.default_speed = 0.25
  self.speed = self.default_speed
  self.blocky = false            -- opacity in quarters
end

local function start(fader, state, callback, options)
  if type(callback) == "table" then callback, options = nil, callback end
  options = fader:parseOptions(options, state == "FADEOUT")
  fader:parseMusicFade(state == "FADEOUT" and 0 or 1, options)
  fader.callback_function, fader.state = callback, state
end

function Fader:fadeOut(callback, options) start(self, "FADEOUT", callback, options) end
function Fader:fadeIn(callback, options) start(self, "FADEIN", callback, options) end

function Fader:transition(middle_callback, end_callback, options)
  options = options or {}
  self:fadeOut(function()
    if middle_callback then middle_callback() end
    options.alpha, options.music = nil, nil
    self:fadeIn(end_callback, options)
  end, options)
end

-- What isn't given stays, unless the values are reset.
function Fader:parseOptions(options, reset_values)
  options = options or {}
  self.speed = options.speed or reset_values and self.default_speed or self.speed
  self.fade_color = options.color or reset_values and self.color or self.fade_color
  self.alpha = options.alpha or self.alpha
  if options.blocky ~= nil then self.blocky = options.blocky elseif reset_values then self.blocky = false end
  return options
end

function Fader:parseMusicFade(to, options)
  if not options.music then return end
  local time = type(options.music) == "number" and options.music or self.speed
  local music = self.music or Game:getActiveMusic()
  if not music then return end
  if music:canResume() then
    music:setVolume(0)
    music:resume()
  end
  if time <= 0 then return music:setVolume(to) end
  music:fade(to, time, function()
    if music.volume ~= 0 then return end
    music:pause()
    music:setVolume(1)
  end)
end

local function step(fader, state, goal)
  if fader.state ~= state then return end
  fader.alpha = Utils.approach(fader.alpha, goal, fader.speed > 0 and DT / fader.speed or 1)
  if fader.alpha ~= goal then return end
  local callback = fader.callback_function
  fader.state, fader.callback_function = "NONE", nil
  if callback then callback() end
end

-- A fade-in that begins in a fade-out's callback takes its first step in the same tick.
function Fader:update()
  step(self, "FADEOUT", 1)
  step(self, "FADEIN", 0)
end

function Fader:draw()
  local r, g, b, a = table.unpack(self.fade_color)
  local opacity = self.alpha
  if self.blocky then opacity = (self.state == "FADEIN" and math.floor or math.ceil)(opacity * 4) / 4 end
  Draw.setColor(r, g, b, opacity * (a or 1))
  Graphics.rectangle("fill", 0, 0, self.width, self.height)
  Draw.setColor()
  super.draw(self)
end
