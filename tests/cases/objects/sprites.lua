-- Sprites: which picture they show, and how it changes.

-- A list of pictures; the width of each is its number.
local function pictures(count)
  local list = {}
  for i = 1, count do list[i] = Graphics.newCanvas(i, 1) end
  return list
end

-- The frame that a sprite shows after each tick.
local function frames(sprite, ticks)
  local seen = {}
  for _ = 1, ticks do
    sprite:update()
    table.insert(seen, sprite.frame)
  end
  return seen
end

return {
  { name = "frames wrap, and the size follows the picture", run = function(t)
    local sprite = Sprite(pictures(4))
    for _, case in ipairs({{1, 1}, {4, 4}, {5, 1}, {0, 4}, {-5, 3}}) do
      sprite:setFrame(case[1])
      t.eq({sprite.frame, sprite.width}, {case[2], case[2]}, "frame " .. case[1])
    end
    sprite:setProgress(0.99) t.eq(sprite.frame, 4)
    sprite:setProgress(1) t.eq(sprite.frame, 1)
    local fixed = Sprite(pictures(4), 0, 0, 50)
    fixed:setFrame(3)
    t.eq(fixed.width, 50)
    t.fails(function() Sprite():setProgress(0.5) end, "no frames")
  end },

  { name = "a picture that isn't there is named on the console, once", run = function(t)
    local sprite = Sprite("no/such", 0, 0, nil, nil, "folder")
    sprite:update()
    t.eq({sprite.texture_path, sprite.width}, {"folder/no/such", 0})
    t.ok(sprite:isSprite("no/such") and not sprite:hasSprite("no/such"))
    local said = table.concat(t.log(), "\n")
    t.ok(select(2, said:gsub('Texture not found: "folder/no/such"', "")) == 1, said)
    Sprite()
    t.eq(#t.log(), 1, "no picture is no mistake")
  end },

  { name = "an animation shows its first frame at once and its last one for a full delay", run = function(t)
    local sprite, ended = Sprite(pictures(3)), 0
    sprite:setAnimation({nil, 2 / 30, false, callback = function() ended = ended + 1 end})
    t.eq(frames(sprite, 5), {1, 2, 2, 3, 3})
    t.eq(ended, 0)
    t.eq(frames(sprite, 2), {3, 3})
    t.eq(ended, 1)
    sprite:play(0)
    t.eq(frames(sprite, 4), {2, 3, 1, 2}, "a loop, one frame a tick")
    sprite.loop = false
    t.eq(frames(sprite, 4), {3, 3, 3, 3}, "ends after the pass")
    sprite:play(2 / 30)
    sprite.anim_speed = 2
    t.eq(frames(sprite, 3), {2, 3, 1})
    sprite:pause() t.eq(frames(sprite, 2), {1, 1})
    sprite:resume() t.eq(frames(sprite, 1), {2})
  end },

  { name = "the order of the frames", run = function(t)
    local sprite = Sprite(pictures(5))
    t.eq(sprite:parseFrames({1, "3-5", "2*2", "5-3"}), {1, 3, 4, 5, 2, 2, 5, 4, 3})
    t.eq(sprite:parseFrames({"3-3", "2*0"}), {3})
    t.fails(function() sprite:parseFrames({1, "x"}) end, "Could not parse string at frame index 2")
    t.fails(function() sprite:parseFrames({{}}) end, "Frame index 1 must be either a number or string")
    sprite:setAnimation({nil, 0, true, frames = {}})  -- would never wait
    sprite:update()
    t.ok(not sprite.playing)
  end },

  { name = "what comes after an animation, and how long it lasts", run = function(t)
    local sprite, still, calls = Sprite(pictures(3)), pictures(1)[1], 0
    local function count() calls = calls + 1 end
    sprite:setAnimation({nil, 0, false, next = {still}, callback = count})
    frames(sprite, 3)
    t.ok(sprite.texture == still and calls == 1)
    sprite:setAnimation({pictures(2), 0, true, duration = 0.1, callback = count})
    frames(sprite, 3) t.eq(calls, 1)
    frames(sprite, 3) t.ok(calls == 2 and not sprite.playing)
  end },

  { name = "a script's routine waits; where it fails is shown, and the animation ends", run = function(t)
    local sprite, steps, ended = Sprite(pictures(3)), {}, false
    local function routine(self, wait)
      table.insert(steps, self == sprite)
      wait()
      table.insert(steps, "later")
      wait(0.1)
      error("oh no")
    end
    sprite:setAnimation({routine, callback = function() ended = true end})
    t.eq(steps, {true})
    frames(sprite, 1) t.eq(steps, {true, "later"})
    frames(sprite, 3)
    t.ok(ended and not sprite.playing)
    local said = table.concat(t.log(), "\n")
    t.ok(said:find("oh no", 1, true) and said:find("sprites.lua", 1, true), said)
    t.fails(function() sprite:setAnimation(5) end, "an animation must be a table or a routine")
  end },

  { name = "a clone's animation begins anew, on the clone", run = function(t)
    local sprite = Sprite(pictures(3))
    sprite:play(0)
    frames(sprite, 1)
    local copy = sprite:clone()
    t.eq({sprite.frame, copy.frame}, {2, 1})
    t.eq(frames(copy, 2), {2, 3}) t.eq(sprite.frame, 2)
  end },

  { name = "fading to another picture ends with that one", run = function(t)
    local sprite, other, after = Sprite(pictures(3)), Graphics.newCanvas(9, 1), nil
    sprite:play(0)
    sprite:crossFadeTo(other, 0.1, true, function(faded) after = faded end)
    frames(sprite, 2) t.near(sprite.crossfade_alpha, 2 / 3, 1e-6)
    frames(sprite, 1)
    t.ok(after == sprite and sprite.texture == other and sprite.width == 9 and not sprite.playing)
    t.eq({sprite.crossfade_alpha, sprite.crossfade_texture}, {0, nil})
    sprite:crossFadeTo("no/such/picture", 0)
    frames(sprite, 1) t.eq({sprite.texture, sprite.texture_path}, {nil, "no/such/picture"})
  end },
}
