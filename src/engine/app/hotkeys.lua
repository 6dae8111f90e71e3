-- Who sees a key or a turn of the wheel, and the keys that work everywhere.
--
-- Input has recorded the key when it arrives here. Whoever acts on a press clears it (Input.clear), and those who come
-- later leave it alone.

local function consoleIsClosed() return not (Vantora.Console and Vantora.Console.is_open) end

-- --- keys that work everywhere

local function toggleFastForward() FAST_FORWARD = not FAST_FORWARD end

local function toggleFullscreen()
  Vantora.Config.fullscreen = not Vantora.Config.fullscreen
  Vantora.resetWindow()
end

local function hotswap()
  print("Hotswapping files...")
  print("NOTE: Might be unstable. If anything goes wrong, it's not our fault :P")
  Hotswapper.scan()
end

local function reload()
  local alt, shift = Input.alt(), Input.shift()
  if alt and shift or Vantora.getModOption("hardReset") then Vantora.quit("restart")
  elseif MOD_LOADING then return  -- by an earlier press
  elseif not Mod then Vantora.returnToMenu()
  else Vantora.quickReload(alt and "none" or shift and "save" or "temp") end
end

-- The first that fits a press takes it.
local hotkeys = {
  {key = "f2", run = toggleFastForward},
  {action = "fast_forward", when = consoleIsClosed, run = toggleFastForward},
  {key = "f3", run = function() Vantora.openDocumentation() end},
  {key = "f4", run = toggleFullscreen},
  {key = "return", when = function() return Input.alt() end, run = toggleFullscreen},
  {key = "f6", run = function() DEBUG_RENDER = not DEBUG_RENDER end},
  {key = "f8", run = hotswap},
  {key = "f9", run = function() Vantora.takeScreenshot() end},
  {key = "r", when = function() return Input.ctrl() and consoleIsClosed() end, run = reload},
}

local function runHotkey(key)
  for _, hotkey in ipairs(hotkeys) do
    local fits = hotkey.key == key or hotkey.action and Input.is(hotkey.action, key)
    if fits and (not hotkey.when or hotkey.when()) then return hotkey.run() end
  end
end

-- Ctrl+Shift+Alt+T, for whoever bound the keys so that nothing works any more.
local function restoreBindings()
  Input.resetBinds()
  Input.saveBinds()
  Assets.playSound("impact")
end

-- --- the developer tools

local function closeDebugMenu()
  if not (Vantora.DebugSystem and Vantora.DebugSystem:isMenuOpen()) then return false end
  Assets.playSound("ui_move")
  Vantora.DebugSystem:closeMenu()
  return true
end

local function runDeveloperKey(key)
  if Vantora.DebugSystem and Input.is("debug_menu", key) then
    Input.clear("debug_menu")
    closeDebugMenu()
  elseif Input.is("console", key) and not closeDebugMenu() and Vantora.Console and consoleIsClosed() then
    Input.clear("console")
    Vantora.Console:open()
  end
end

local function tellDebugSystem(name, ...)
  if Vantora.DebugSystem then Vantora.DebugSystem[name](Vantora.DebugSystem, ...) end
end

-- --- the way of a key

local function tellState(name, ...)
  if TextInput.active or OVERLAY_OPEN then return end
  local state = Vantora.getState()
  if state and state[name] then state[name](state, ...) end
end

function Vantora.onKeyPressed(key, is_repeat)
  if key == "t" and not is_repeat and Input.ctrl() and Input.shift() and Input.alt() then return restoreBindings() end
  local is_button = Input.isGamepad(key)
  if not TextInput.active and not (is_button and Input.gamepad_locked) then
    if not is_button then Input.active_gamepad = nil end
    tellState("onKeyPressed", key, is_repeat)
  end
  if not TextInput.active and Input.shouldProcess(key) then runDeveloperKey(key) end
  tellDebugSystem("onKeyPressed", key, is_repeat)
  if is_repeat then return end
  if Input.shouldProcess(key) then runHotkey(key) end
  TextInput.onKeyPressed(key)
end

function Vantora.onKeyReleased(key)
  tellDebugSystem("onKeyReleased", key)
  tellState("onKeyReleased", key)
end

function Vantora.onWheelMoved(x, y)
  tellDebugSystem("onWheelMoved", x, y)
  tellState("onWheelMoved", x, y)
end
