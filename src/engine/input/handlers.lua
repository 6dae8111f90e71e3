-- What the engine does with each thing that the player or the system does. The current state hears of it afterwards, if
-- it has a method of the same name.

Input.handlers = {}
local handlers = Input.handlers

-- The engine makes its own repeats of held keys. Those of the system are for typing.
function handlers.keypressed(key, _, is_repeat)
  if is_repeat then TextInput.onKeyPressed(key) else Input.onKeyPressed(key, false) end
end

function handlers.keyreleased(key) Input.onKeyReleased(key) end

function handlers.textinput(text)
  TextInput.onTextInput(text)
  Vantora.callEvent(VANTORA_EVENT.onTextInput, text)
end

function handlers.wheelmoved(x, y) Input.onWheelMoved(x, y) end

-- The developer tools first, then everyone who asks, then the mod.
local function click(name, x, y, ...)
  x, y = Input.getMousePosition(x, y)
  if Vantora.DebugSystem then Vantora.DebugSystem[name](Vantora.DebugSystem, x, y, ...) end
  Input[name](x, y, ...)
  Vantora.callEvent(name, x, y, ...)
end

function handlers.mousepressed(...)
  Input.active_gamepad = nil
  click("onMousePressed", ...)
end

function handlers.mousereleased(...) click("onMouseReleased", ...) end

function handlers.mousemoved(x, y, dx, dy, is_touch)
  x, y = Input.getMousePosition(x, y)
  dx, dy = Input.getMousePosition(dx, dy, true)
  Vantora.callEvent(VANTORA_EVENT.onMouseMoved, x, y, dx, dy, is_touch)
end
