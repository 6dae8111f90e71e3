-- Inside Curly's machine: gears turn behind the party, and an endless row of pumping pipes passes in front of it.
local Machine, super = Class(Map)

local pipe_top, pipe_stroke, pipe_spacing = 224, 48, 80

local function gear(group, x, y, scale)
  local wheel = group:addChild(Stagecraft.centred("other/machine gear", x, y))
  wheel:setScale(scale or 2)
  wheel.graphics.spin = 0.1

  local hub = wheel:addChild(Sprite("other/machine gear center"))
  hub:setRotationOrigin(0.5, 0.5)
  function hub:update() self.rotation = -wheel.rotation end
end

local function smoke(pipe)
  local puff = pipe:addChild(Stagecraft.centred("effects/machine/smoke", 8, 8))
  puff:setScale(0.5)
  puff.alpha = 0.5
  puff.physics.speed_y = -4
  Stagecraft.vanish(puff, 0.375, {alpha = 0, scale_x = 1.25, scale_y = 1.25})
end

-- Down and up, or up and down, for ever. It puffs three times whenever it has come up.
local function pump(timer, pipe, distance)
  local function stroke(by, ease, after)
    timer:tween(0.5, pipe, {y = pipe.y + by}, ease, function()
      if by < 0 then timer:everyInstant(0.15, function() smoke(pipe) end, 3) end
      timer:after(0.25, after)
    end)
  end
  stroke(distance, "in-out-sine", function()
    stroke(-distance, "out-sine", function() pump(timer, pipe, distance) end)
  end)
end

-- A screen holds an even number of pipes, so the jump back doesn't show.
local function scroll(timer, group)
  group.x = 0
  timer:tween(4, group, {x = -SCREEN_WIDTH}, "linear", function() scroll(timer, group) end)
end

function Machine:onEnter()
  super.onEnter(self)
  self:initBG()
  self:initPipes()
end

function Machine:initBG()
  local group = Object()
  gear(group, 32, 192, 2)
  gear(group, 108, 116, 1.5)
  gear(group, 242, 192, 3)
  self.world:spawnObject(group, WORLD_LAYERS.bottom)
end

function Machine:initPipes()
  local group = Object()
  local timer = group:addChild(Timer())
  for i = 0, 15 do
    local upper = i % 2 == 0
    local pipe = group:addChild(Sprite("other/pipe", 16 + i * pipe_spacing, upper and pipe_top or pipe_top + pipe_stroke))
    pipe:setScale(2)
    pump(timer, pipe, upper and pipe_stroke or -pipe_stroke)
  end
  scroll(timer, group)
  self.world:spawnObject(group, WORLD_LAYERS.above_events - 1)
end

return Machine
