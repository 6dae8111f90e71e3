-- Hangs a battler or a character of the world under a balloon, and lets both bob. The pieces are its children, and are
-- answered as a list: balloon, basket, two strings. `timer` drives the bobbing, and `index` sets riders out of step.
local BalloonRig = {}

-- There and back, for ever. Only the first round takes `time` for each way.
local function moveCharacter(timer, object, distance, time)
  time = time or 0.5
  timer:tween(time, object, {y = object.y + distance}, "in-sine", function()
    timer:tween(time, object, {y = object.y - distance}, "in-sine", function() moveCharacter(timer, object, distance) end)
  end)
end

-- From a ring at `x`, `y` of the balloon, and so far across and down.
local function tie(balloon, x, y, across, down)
  local cord = Line(balloon.x + x, balloon.y + y, across, down)
  cord:setColor(0, 0, 0)
  cord.layer = balloon.layer + 1
  function cord:update()
    Line.update(self)
    self.y = balloon.y + y
  end
  return cord
end

local function assemble(rider, timer, index, balloon, basket, left, right)
  for _, piece in ipairs({basket, balloon, left, right}) do rider:addChild(piece) end
  moveCharacter(timer, rider, 4, index / 3)
  moveCharacter(timer, balloon, -2, index / 3)
  return {balloon, basket, left, right}
end

-- A washing basket under the balloon of the member `id`. Whoever has none borrows Tolan's.
function BalloonRig.member(rider, id, timer, index)
  local width, height = rider.width, rider.height
  local basket = Sprite("other/ballon_bottom", -0.5 * width, height - 12)
  local balloon = Sprite(Assets.getTexture("other/ballon_" .. id) or "other/ballon_tolan", 0, -0.75 * height)
  local down = basket.y + 0.5 * height
  return assemble(rider, timer, index, balloon, basket,
    tie(balloon, 0, 16, basket.x + 8, down), tie(balloon, 32, 16, basket.x + 16, down))
end

-- A bathtub under the balloon of the enemy `id`.
function BalloonRig.enemy(rider, id, timer, index)
  local width, height = rider.width, rider.height
  local basket = Sprite("other/ballon_bottom_selkira", -0.5 * width, height - 6)
  local balloon = Sprite("other/ballon_" .. id, -0.5 * width + 8, -1.64 * height)
  local down = basket.y + height
  return assemble(rider, timer, index, balloon, basket,
    tie(balloon, 0, 32, basket.x + 8, down), tie(balloon, 64, 32, basket.x + 19, down))
end

return BalloonRig
