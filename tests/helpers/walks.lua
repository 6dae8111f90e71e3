-- How the cases of games get about: with keys alone.
local builtin = dofile("tests/helpers/builtin.lua")
local walks = {}

local function along(t, axis, goal, less, more)
  local player = Game.world.player
  if math.abs(goal - player[axis]) <= 4 then return end
  local key, sign = goal < player[axis] and less or more, Utils.sign(goal - player[axis])
  t.press(key)
  t.waitFor(function() return (goal - player[axis]) * sign <= 2 end, "the way to " .. axis .. " " .. goal)
  t.release(key)
  t.ticks()
end

-- From point to point, each time across first.
function walks.along(t, points)
  for _, point in ipairs(points) do
    along(t, "x", point[1], "left", "right")
    along(t, "y", point[2], "up", "down")
  end
end

-- Turns to something and answers what it has to say. A picture of that name shows its first text.
function walks.talk(t, facing, picture)
  t.tap(facing)
  t.tap("confirm")
  t.ok(Game.world.cutscene, "there is something to talk to")
  t.ticks(75)
  if picture then t.picture(picture) end
  local texts = builtin.read(t)
  t.ticks(10)
  return texts
end

return walks
