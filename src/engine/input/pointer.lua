-- The mouse, and the cursor that a gamepad moves in its place. Positions are in the pixels of the game's picture.

Input.mouse_button_max = 3  -- the highest that was seen
Input.mouse_pressed, Input.mouse_released = {}, {}  -- by button: x, y, presses; 0 presses: it didn't happen in this tick
Input.mouse_down = {}                               -- x, y, presses, and the motion dx, dy of this tick

-- In the window's pixels, divided by the scale of the game's picture.
Input.gamepad_cursor_x, Input.gamepad_cursor_y = SCREEN_WIDTH / 2 - 5, SCREEN_HEIGHT / 2 - 5
Input.gamepad_cursor_size = 10

-- --- events

function Input.onMousePressed(x, y, button, _, presses)
  if button > 255 then error("no mouse has a button " .. button, 2) end  -- every tick walks over all of them
  Input.mouse_button_max = math.max(Input.mouse_button_max, button)
  Input.mouse_pressed[button] = {x = x, y = y, presses = tonumber(presses) or 1}
  Input.mouse_down[button] = {x = x, y = y, presses = tonumber(presses) or 1, dx = 0, dy = 0}
end

function Input.onMouseReleased(x, y, button, _, presses)
  Input.mouse_released[button] = {x = x, y = y, presses = tonumber(presses) or 1}
  Input.mouse_down[button] = {x = 0, y = 0, presses = 0, dx = 0, dy = 0}
end

function Input.onMouseMoved(x, y, dx, dy)
  for button = 1, Input.mouse_button_max do
    local held = Input.mouse_down[button]
    if held and held.presses > 0 then held.x, held.y, held.dx, held.dy = x, y, dx, dy end
  end
end

-- At the start of a tick nothing has happened yet, and what is held hasn't moved.
function Input.clearMouse()
  for button = 1, Input.mouse_button_max do
    for _, happened in ipairs({Input.mouse_pressed, Input.mouse_released}) do
      if not happened[button] or happened[button].presses > 0 then happened[button] = {x = 0, y = 0, presses = 0} end
    end
    local held = Input.mouse_down[button]
    if held then held.dx, held.dy = 0, 0
    else Input.mouse_down[button] = {x = 0, y = 0, presses = 0, dx = 0, dy = 0} end
  end
end

function Input.onWheelMoved(x, y) Vantora.onWheelMoved(x, y) end

-- --- questions

-- What `read` makes of a button's record, or of the first that happened where no button is named.
local function ask(records, button, read)
  local record = button and records[button]
  for number = 1, button and 0 or Input.mouse_button_max do
    record = records[number]
    if record and record.presses > 0 then break end
  end
  if record and record.presses > 0 then return true, read(record) end
  return false, read({x = 0, y = 0, dx = 0, dy = 0, presses = 0})
end

local function click(record) return record.x, record.y, record.presses end
local function drag(record) return record.x, record.y, record.dx, record.dy, record.presses end

function Input.mousePressed(button) return ask(Input.mouse_pressed, button, click) end
function Input.mouseReleased(button) return ask(Input.mouse_released, button, click) end
function Input.mouseDown(button) return ask(Input.mouse_down, button, drag) end

-- --- positions

local function toGame(x, y, relative)
  local scale = Vantora.getGameScale()
  if relative then return math.floor(x / scale + 0.5), math.floor(y / scale + 0.5) end
  local left, top = Vantora.getSideOffsets()
  return math.floor((x - left) / scale), math.floor((y - top) / scale)
end

-- From the window's pixels; the mouse's own position where none is given. `relative`: a motion, not a place.
function Input.getMousePosition(x, y, relative)
  local mouse_x, mouse_y = Input.getWindowMousePosition()
  return toGame(x or mouse_x, y or mouse_y, relative)
end

function Input.getGamepadCursorPosition(x, y, relative)
  local scale = Vantora.getGameScale()
  return toGame(x or Input.gamepad_cursor_x * scale, y or Input.gamepad_cursor_y * scale, relative)
end

function Input.getCurrentCursorPosition(x, y, relative)
  if Input.usingGamepad() then return Input.getGamepadCursorPosition(x, y, relative) end
  return Input.getMousePosition(x, y, relative)
end

-- Each tick in which the cursor shows.
function Input.moveGamepadCursor()
  local x, y = Input.getLeftThumbstick()
  local scale = Vantora.getGameScale()
  local speed = 16 * DTMULT
  Input.gamepad_cursor_x = Utils.clamp(Input.gamepad_cursor_x + x * speed, 0, Graphics.getWidth() / scale)
  Input.gamepad_cursor_y = Utils.clamp(Input.gamepad_cursor_y + y * speed, 0, Graphics.getHeight() / scale)
end
