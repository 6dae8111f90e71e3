-- How a sprite's animations are described and played.
local super = Sprite.__super

Sprite.anim_sprite, Sprite.anim_delay = "", 0

local function startRoutine(sprite)
  sprite.anim_wait_func = function(seconds)
    sprite.anim_waiting = seconds or 0
    coroutine.yield()
  end
  sprite.anim_routine = coroutine.create(sprite.anim_routine_func)
  sprite:_continueAnimation()
end

function Sprite:_continueAnimation() coroutine.try(self.anim_routine, self, self.anim_wait_func) end

-- An animation is {sprite or frames, delay, loop}, {sprite or frames, routine} or {routine}, with any of `duration`,
-- `callback`, `frames` (their order) and `next` (what the sprite shows afterwards, or a list to choose from); or a
-- routine alone. A routine is called with the sprite and wait(seconds). The first frame shows at once.
function Sprite:setAnimation(anim)
  self:stop(true)
  self.anim_duration = -1
  local routine = anim
  if type(anim) == "table" then routine = self:_readAnimation(anim) end
  if type(routine) ~= "function" then error("an animation must be a table or a routine, not " .. Utils.dump(anim), 2) end
  self.anim_routine_func, self.playing = routine, true
  startRoutine(self)
end

function Sprite:_readAnimation(anim)
  local shown, routine = anim[1], anim[2]
  if type(shown) == "string" or type(shown) == "table" then
    self.anim_sprite = shown
    self:setSprite(shown, true)
  elseif type(shown) == "function" then routine = shown end

  self.anim_duration, self.anim_callback, self.anim_waiting = anim.duration or -1, anim.callback, 0
  if anim.next ~= nil then
    local next = type(anim.next) == "table" and Utils.pick(anim.next) or anim.next
    self.anim_callback = function(sprite)
      sprite:set(next)
      if anim.callback then anim.callback(sprite) end
    end
  end
  if type(routine) == "function" then return routine end
  local delay = tonumber(routine or 1 / 30)
  if not delay then error("an animation's delay must be a number of seconds, not " .. Utils.dump(routine), 3) end
  self.anim_delay, self.loop, self.anim_frames = delay, anim[3] or false, self:parseFrames(anim.frames)
  return self._basicAnimation
end

-- {1, "3-5", "2*2"} plays the frames 1, 3, 4, 5, 2, 2.
function Sprite:parseFrames(frames)
  if not frames then return end
  local order = {}
  for i, entry in ipairs(frames) do
    if type(entry) == "number" then table.insert(order, entry)
    elseif type(entry) == "string" then
      local from, to = entry:match("^(.-)%-(.*)$")
      local frame, times = entry:match("^([^-]-)%*([^-]*)$")
      if tonumber(from) and tonumber(to) then
        from, to = tonumber(from), tonumber(to)
        for other = from, to, from < to and 1 or -1 do table.insert(order, other) end
      elseif tonumber(frame) and tonumber(times) then
        for _ = 1, tonumber(times) do table.insert(order, tonumber(frame)) end
      else error("Could not parse string at frame index " .. i, 2) end
    else error("Frame index " .. i .. " must be either a number or string", 2) end
  end
  return order
end

-- The routine of animations that have none: one frame after the other.
function Sprite:_basicAnimation(wait)
  local order = self.anim_frames
  if order and #order == 0 then return end
  repeat
    if order then
      for _, frame in ipairs(order) do
        self:setFrame(frame)
        wait(self.anim_delay)
      end
    else
      self:setFrame(1)
      wait(self.anim_delay)
      while self.frames and self.frame < #self.frames do
        self:setFrame(self.frame + 1)
        wait(self.anim_delay)
      end
    end
  until not self.loop
end

function Sprite:play(speed, loop, on_finished)
  self:setAnimation({nil, speed, loop ~= false, callback = on_finished})
end

-- --- fading to another picture

function Sprite:setCrossFadeTexture(texture)
  if type(texture) == "string" then texture = self:getPath(texture) end
  self.crossfade_texture_path = Assets.getTextureID(texture)
  if type(texture) == "string" then texture = Assets.getTexture(texture) end
  self.crossfade_texture = texture
end

function Sprite:crossFadeTo(texture, time, fade_out, after)
  self:crossFadeToSpeed(texture, (1 - self.crossfade_alpha) / 30 / math.max(time or 1, 1e-6), fade_out, after)
end

function Sprite:crossFadeToSpeed(texture, speed, fade_out, after)
  self:setCrossFadeTexture(texture)
  if type(texture) == "string" then texture = self:getPath(texture) end
  self.crossfade_speed, self.crossfade_out = speed or 0.04, fade_out
  self.crossfade_after = function(sprite)
    sprite:setTexture(texture)
    sprite:resetCrossFade()
    if after then after(sprite) end
  end
end

function Sprite:flash(offset_x, offset_y, layer)
  local flash = FlashFade(self.texture, offset_x or 0, offset_y or 0)
  flash.layer = layer or 100
  return self:addChild(flash)
end

-- A routine can't be copied: the copy's animation begins anew.
function Sprite:onClone(source)
  super.onClone(self, source)
  if source.anim_routine and coroutine.status(source.anim_routine) ~= "dead" then startRoutine(self) end
end
