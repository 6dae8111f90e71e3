-- Gamepads. Their buttons are keys ("gamepad:a"), and so are a stick's directions and a trigger once they are pushed far
-- enough ("gamepad:lsup"). While active_gamepad is set the player uses that gamepad, not the keyboard or the mouse.

Input.active_gamepad = nil
Input.connected_gamepad = nil  -- the one that vibrates and decides how buttons look
Input.gamepad_left_x, Input.gamepad_left_y = 0, 0
Input.gamepad_right_x, Input.gamepad_right_y = 0, 0
Input.gamepad_left_trigger, Input.gamepad_right_trigger = 0, 0

local function use(pad) Input.active_gamepad, Input.connected_gamepad = pad, pad end

function Input.usingGamepad() return Input.active_gamepad ~= nil end
function Input.hasGamepad() return Input.connected_gamepad ~= nil end

function Input.handlers.padadded(pad) use(pad) end

function Input.handlers.padremoved(pad)
  if Input.active_gamepad == pad then Input.active_gamepad = nil end
  if Input.connected_gamepad == pad then Input.connected_gamepad = Input.getGamepads()[1] end
end

function Input.handlers.padpressed(pad, button)
  use(pad)
  Input.onKeyPressed("gamepad:" .. button, false)
end

function Input.handlers.padreleased(_, button) Input.onKeyReleased("gamepad:" .. button) end

-- --- sticks and triggers

local sticks = {
  leftx = {stick = "left", at = 1, field = "gamepad_left_x", below = "gamepad:lsleft", above = "gamepad:lsright"},
  lefty = {stick = "left", at = 2, field = "gamepad_left_y", below = "gamepad:lsup", above = "gamepad:lsdown"},
  rightx = {stick = "right", at = 1, field = "gamepad_right_x", below = "gamepad:rsleft", above = "gamepad:rsright"},
  righty = {stick = "right", at = 2, field = "gamepad_right_y", below = "gamepad:rsup", above = "gamepad:rsdown"},
}
local triggers = {
  lefttrigger = {field = "gamepad_left_trigger", above = "gamepad:lefttrigger"},
  righttrigger = {field = "gamepad_right_trigger", above = "gamepad:righttrigger"},
}

local function hold(key, held)
  if held and not Input.key_down[key] then Input.onKeyPressed(key, false)
  elseif not held and Input.key_down[key] then Input.onKeyReleased(key) end
end

function Input.handlers.padmoved(pad, name, value)
  local axis = sticks[name] or triggers[name]
  if not axis then return end
  local threshold = axis.stick and 0.5 or 0.9
  if math.abs(value) > threshold then use(pad) end
  Input[axis.field] = value
  if axis.stick then
    value = select(axis.at, Input.getThumbstick(axis.stick, true))
    hold(axis.below, value < -threshold)
  end
  hold(axis.above, value > threshold)
end

-- Where a stick points, at most 1 from its middle and 0 inside its dead zone. `raw` leaves the rest as it is.
function Input.getThumbstick(stick, raw)
  local x, y = Input["gamepad_" .. stick .. "_x"], Input["gamepad_" .. stick .. "_y"]
  local dead_zone = Vantora.Config[stick .. "StickDeadzone"] or 0.2
  local length = math.sqrt(x * x + y * y)
  if not raw and length > 1 then x, y, length = x / length, y / length, 1 end
  if length <= dead_zone then return 0, 0 end
  if raw then return x, y end
  local share = (length - dead_zone) / (1 - dead_zone)
  return x * share, y * share
end

function Input.getLeftThumbstick() return Input.getThumbstick("left") end
function Input.getRightThumbstick() return Input.getThumbstick("right") end
function Input.getLeftTrigger() return Input.gamepad_left_trigger end
function Input.getRightTrigger() return Input.gamepad_right_trigger end
