-- The state of keys and gamepad buttons, and what it means for the actions they are bound to.
--
-- What happened to a key (pressed, repeated, released) can be seen until the end of the tick, unless somebody clears it.

Input.key_down, Input.key_pressed, Input.key_repeated, Input.key_released = {}, {}, {}, {}
Input.key_down_timer = {}      -- seconds that count towards a held key's next repeat
Input.gamepad_locked = false   -- the developer tools use the gamepad as a pointer
Input.component_stack = {}     -- the menu components that took the focus; the last one has it

-- A name for either key of a pair.
Input.key_groups = {
  shift = {"lshift", "rshift"},
  ctrl = {"lctrl", "rctrl"},
  alt = {"lalt", "ralt"},
  cmd = {"lgui", "rgui"},
}
Input.group_for_key = {}
for group, keys in pairs(Input.key_groups) do
  for _, key in ipairs(keys) do Input.group_for_key[key] = group end
end

-- --- events

function Input.onKeyPressed(key, is_repeat)
  if not is_repeat then
    Input.key_down[key], Input.key_pressed[key], Input.key_repeated[key] = true, true, false
    Input.key_down_timer[key] = 0
  end
  Vantora.onKeyPressed(key, is_repeat or false)
end

function Input.onKeyReleased(key)
  Input.key_down[key], Input.key_released[key], Input.key_repeated[key] = false, true, false
  Input.key_down_timer[key] = nil
  Vantora.onKeyReleased(key)
end

-- Held keys repeat in real time, also while the game runs faster.
local function repeatKey(key)
  local timer = (Input.key_down_timer[key] or 0) + BASE_DT
  local due = timer >= KEY_REPEAT_DELAY
  Input.key_down_timer[key] = due and timer - KEY_REPEAT_INTERVAL or timer
  if not due then return end
  Input.key_repeated[key] = true
  Input.onKeyPressed(key, true)
end

function Input.update()
  Input.clear()
  local held = {}
  for key, is_down in pairs(Input.key_down) do
    if is_down then table.insert(held, key) end
  end
  for _, key in ipairs(held) do
    if Input.key_down[key] then repeatKey(key) end  -- what another repeat caused may have let go of it
  end
end

-- --- forgetting what happened

local function clearKey(key, clear_down)
  Input.key_pressed[key], Input.key_repeated[key], Input.key_released[key] = false, false, false
  if clear_down then Input.key_down[key], Input.key_down_timer[key] = false, nil end
end

local function clearEntry(entry, clear_down)
  for _, key in ipairs(type(entry) == "table" and entry or Input.key_groups[entry] or {entry}) do
    if Input.key_groups[key] then clearEntry(key, clear_down) else clearKey(key, clear_down) end
  end
end

-- Consumes what happened to an action or a key, so that nobody else sees it in this tick; without a name, everything.
-- With `clear_down` the keys also count as let go.
function Input.clear(name, clear_down)
  if name ~= nil then
    for _, entry in ipairs(Input.getBoundKeys(name) or {name}) do clearEntry(entry, clear_down) end
    return
  end
  Utils.clear(Input.key_pressed)
  Utils.clear(Input.key_repeated)
  Utils.clear(Input.key_released)
  if clear_down then
    Utils.clear(Input.key_down)
    Utils.clear(Input.key_down_timer)
  end
  Input.clearMouse()
end

-- --- questions about keys

local function isSet(flags, key)
  local group = Input.key_groups[key]
  if group then return isSet(flags, group[1]) or isSet(flags, group[2]) end
  return flags[key] and not (Input.gamepad_locked and Input.isGamepad(key)) or false
end

function Input.keyDown(key) return isSet(Input.key_down, key) end
function Input.keyUp(key) return not Input.keyDown(key) end
function Input.keyReleased(key) return isSet(Input.key_released, key) end
function Input.keyPressed(key, repeatable)
  return isSet(Input.key_pressed, key) or repeatable and isSet(Input.key_repeated, key) or false
end

-- Whether the key of an event is still there for others to act on.
function Input.shouldProcess(key, repeatable) return Input.keyPressed(key, repeatable) end

function Input.isGamepad(key) return Utils.startsWith(key, "gamepad:") end

local directions = {left = "ls", right = "rs"}
function Input.isThumbstick(key, which)
  local stick, direction = key:match("^gamepad:([lr]s)(%a+)$")
  if not (direction == "left" or direction == "right" or direction == "up" or direction == "down") then return false end
  return which == nil or stick == directions[which]
end

-- --- questions about actions

local function anyOf(entries, test, argument)
  for i = 1, entries and #entries or 0 do
    if test(entries[i], argument) then return true end
  end
  return false
end

-- A misspelt name would just never be pressed. Letters depend on the keyboard, so any single one will do.
local known = {}
local function checkName(name)
  if name == nil or known[name] then return end
  known[name] = utf8.len(name) == 1 or Input.key_groups[name] ~= nil or Input.isGamepad(name) or Input.checkKey(name)
end

-- Whether an entry of the action passes a test. A name that isn't bound is a key, and tested itself.
local function answer(name, test, repeatable)
  local keys, buttons = Input.key_bindings[name], Input.gamepad_bindings[name]
  if not keys and not buttons then
    checkName(name)
    return test(name, repeatable)
  end
  return anyOf(keys, test, repeatable) or anyOf(buttons, test, repeatable)
end

local function entryDown(entry)
  if type(entry) ~= "table" then return Input.keyDown(entry) end
  for _, key in ipairs(entry) do
    if not Input.keyDown(key) then return false end
  end
  return entry[1] ~= nil
end

-- Keys that belong together count when it happens to one of them while the others are held.
local function chordHappened(chord, happened, repeatable)
  local any = false
  for _, key in ipairs(chord) do
    if happened(key, repeatable) then any = true
    elseif not Input.keyDown(key) then return false end
  end
  return any
end

local function entryPressed(entry, repeatable)
  if type(entry) == "table" then return chordHappened(entry, Input.keyPressed, repeatable) end
  return Input.keyPressed(entry, repeatable)
end

local function entryReleased(entry)
  if type(entry) == "table" then return chordHappened(entry, Input.keyReleased) end
  return Input.keyReleased(entry)
end

function Input.down(name) return answer(name, entryDown) end
function Input.up(name) return not Input.down(name) end
function Input.pressed(name, repeatable) return answer(name, entryPressed, repeatable) end
function Input.released(name) return answer(name, entryReleased) end

local function means(entry, key)
  if type(entry) ~= "table" then return entry == key end
  local part = false
  for _, other in ipairs(entry) do
    if other == key then part = true
    elseif not Input.keyDown(other) then return false end
  end
  return part
end

-- Whether the key of an event means an action: by itself, or with the others of a chord, which are held.
function Input.is(alias, key)
  key = Input.group_for_key[key] or key
  return anyOf(Input.key_bindings[alias], means, key) or anyOf(Input.gamepad_bindings[alias], means, key)
end

function Input.isConfirm(key) return Input.is("confirm", key) end
function Input.isCancel(key) return Input.is("cancel", key) end
function Input.isMenu(key) return Input.is("menu", key) end

function Input.shift() return Input.down("shift") end
function Input.ctrl() return Input.down("ctrl") end
function Input.alt() return Input.down("alt") end
function Input.gui() return Input.down("cmd") end
