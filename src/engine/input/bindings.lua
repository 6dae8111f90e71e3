-- Which keys and buttons each action (an alias) stands for: the engine's own, those of mods, and the player's choice.
--
-- An alias has a list of entries for the keyboard (key_bindings) and one for gamepads (gamepad_bindings). An entry is the
-- name of a key, or a list of names that are held together. The first entry is the one that prompts show.

local defaults = {
  {id = "down", keys = {"down"}, gamepad = {"gamepad:dpdown", "gamepad:lsdown"}},
  {id = "right", keys = {"right"}, gamepad = {"gamepad:dpright", "gamepad:lsright"}},
  {id = "up", keys = {"up"}, gamepad = {"gamepad:dpup", "gamepad:lsup"}},
  {id = "left", keys = {"left"}, gamepad = {"gamepad:dpleft", "gamepad:lsleft"}},
  {id = "confirm", keys = {"z", "return"}, gamepad = {"gamepad:a"}},
  {id = "cancel", keys = {"x", "shift"}, gamepad = {"gamepad:b"}},
  {id = "menu", keys = {"c", "ctrl"}, gamepad = {"gamepad:y"}},
  {id = "console", keys = {"`"}},
  {id = "debug_menu", keys = {{"shift", "`"}}},
  {id = "object_selector", keys = {{"ctrl", "o"}}},
  {id = "fast_forward", keys = {{"ctrl", "g"}}},
  {id = "mod_rebind", keys = {"/"}, gamepad = {"gamepad:x"}},
}

Input.order = {}
for _, element in ipairs(defaults) do table.insert(Input.order, element.id) end

-- They never lose their last entry.
Input.required_binds = {down = true, right = true, up = true, left = true, confirm = true, cancel = true, menu = true}

Input.key_bindings, Input.gamepad_bindings = {}, {}
Input.stray_key_bindings, Input.stray_gamepad_bindings = {}, {}  -- the player's, for mods that aren't there
Input.mod_keybinds = {}  -- the aliases of each mod that has some

local keyboard = {bindings = "key_bindings", strays = "stray_key_bindings", declared = "keys"}
local pad = {bindings = "gamepad_bindings", strays = "stray_gamepad_bindings", declared = "gamepad"}

-- --- what mods declare

-- The "keybinds" of a mod and then of its libraries; nil where none of them has any.
local function declaredBy(mod)
  local elements
  local function add(manifest)
    if type(manifest.keybinds) ~= "table" then return end
    elements = elements or {}
    for _, element in ipairs(manifest.keybinds) do
      if type(element) == "table" and type(element.id) == "string" then table.insert(elements, element) end
    end
  end
  add(mod)
  for _, id in ipairs(mod.lib_order or {}) do add(mod.libs[id]) end
  return elements
end

-- A list of its own, in which every key is a text: the key 1 may be a number in a manifest.
local function toNames(value)
  local names = {}
  for i, entry in ipairs(type(value) == "table" and value or {value}) do
    names[i] = type(entry) == "table" and toNames(entry) or tostring(entry)
  end
  return names
end

local function bind(device, elements)
  for _, element in ipairs(elements or {}) do
    Input[device.bindings][element.id] = toNames(element[device.declared])
  end
end

local function listModKeybinds()
  Input.mod_keybinds = {}
  for _, mod in ipairs(Vantora.Mods.getMods()) do
    local elements = declaredBy(mod)
    Input.mod_keybinds[mod.id] = elements and {}
    for _, element in ipairs(elements or {}) do
      if element.keys then table.insert(Input.mod_keybinds[mod.id], element.id) end
    end
  end
end

function Input.getBindName(alias)
  for _, mod in ipairs(Vantora.Mods.getMods()) do
    for _, element in ipairs(declaredBy(mod) or {}) do
      if element.id == alias then return element.name end
    end
  end
end

-- --- back to the defaults

local function resetAll(device)
  Input[device.bindings], Input[device.strays] = {}, {}
  bind(device, defaults)
  for _, mod in ipairs(Vantora.Mods.getMods()) do bind(device, declaredBy(mod)) end
  if device == keyboard then listModKeybinds() end
end

-- Of both devices, or of gamepads (true) or the keyboard (false) alone. "VANTORA" is the engine's own part, a mod's id
-- that mod's.
function Input.resetBinds(gamepad, mod_id)
  for _, device in ipairs(gamepad == nil and {keyboard, pad} or {gamepad and pad or keyboard}) do
    if not mod_id then resetAll(device)
    elseif mod_id == "VANTORA" then bind(device, defaults)
    else
      local mod = Vantora.Mods.getMod(mod_id)
      if mod then bind(device, declaredBy(mod)) end
    end
  end
end

-- --- the file "keybinds.json": {"confirm": ["z", "return", "gamepad:a"], "fast_forward": ["ctrl+g"]}

-- "+" stands between the keys of a chord, and in the names of some.
local names_with_plus = {"kp+/-", "kp+", "+"}

local function readName(text, at)  -- and where it ends
  for _, name in ipairs(names_with_plus) do
    local after = at + #name
    if text:sub(at, after - 1) == name and (after > #text or text:sub(after, after) == "+") then return name, after end
  end
  local plus = text:find("+", at, true) or #text + 1
  return text:sub(at, plus - 1), plus
end

local function readEntry(text)
  local names, after = {}, 0
  repeat
    names[#names + 1], after = readName(text, after + 1)
  until after > #text
  return names[2] and names or names[1]
end

local function writeEntry(entry) return type(entry) == "table" and table.concat(entry, "+") or entry end

local function use(device, alias, entries)
  local place = Input[device.bindings][alias] and device.bindings or device.strays
  Input[place][alias] = entries
end

function Input.loadBinds()
  Input.resetBinds()
  for alias, texts in pairs(Input.readBinds()) do
    local keys, buttons = {}, {}
    for _, text in ipairs(type(texts) == "table" and texts or {texts}) do
      local entry = type(text) == "string" and readEntry(text)
      if entry then table.insert(type(entry) == "string" and Input.isGamepad(entry) and buttons or keys, entry) end
    end
    use(keyboard, alias, keys)
    use(pad, alias, buttons)
  end
end

function Input.saveBinds()
  local saved = {}
  for _, place in ipairs({keyboard.bindings, keyboard.strays, pad.bindings, pad.strays}) do
    for alias, entries in pairs(Input[place]) do
      saved[alias] = saved[alias] or {}
      for _, entry in ipairs(entries) do table.insert(saved[alias], writeEntry(entry)) end
    end
  end
  Input.writeBinds(saved)
end

-- --- the player's choice

local function count(entries, key)
  local found = 0
  for _, entry in ipairs(entries) do
    if Utils.equal(entry, key) then found = found + 1 end
  end
  return found
end

-- Whether `key` can leave its places for a new one in the alias's list.
local function isFree(bindings, key, alias)
  for holder, entries in pairs(bindings) do
    local found = count(entries, key)
    if found > 0 and (holder == alias or Input.required_binds[holder] and found == #entries) then return false end
  end
  return true
end

local function removeEntry(alias, entries, index)
  if #entries <= 1 and Input.required_binds[alias] then return false end
  if entries[index] then table.remove(entries, index) end
  return true
end

-- Puts a key at a place of the alias's list; "escape" takes away what is there. A key has one meaning: whoever had it
-- gets the entry that it replaces, or loses it. False: it can't be done, and nothing changed.
function Input.setBind(alias, index, key, gamepad)
  local device = gamepad and pad or keyboard
  local bindings = Input[device.bindings]
  local entries = bindings[alias]
  if not entries then return false end
  if key == "escape" then return removeEntry(alias, entries, index) end
  local is_button = type(key) == "string" and Input.isGamepad(key)
  if is_button ~= (device == pad) then return false end

  key = Input.group_for_key[key] or key
  local replaced = entries[index]
  if not replaced and not isFree(bindings, key, alias) then return false end
  for _, others in pairs(bindings) do
    for i = #others, 1, -1 do
      if Utils.equal(others[i], key) then
        if replaced then others[i] = replaced else table.remove(others, i) end
      end
    end
  end
  entries[math.min(index, #entries + 1)] = key
  return true
end

-- --- questions

-- All entries of an alias, or the very list of one device.
function Input.getBoundKeys(alias, gamepad)
  local keys, buttons = Input.key_bindings[alias], Input.gamepad_bindings[alias]
  if gamepad ~= nil then return gamepad and buttons or not gamepad and keys or nil end
  if not keys and not buttons then return nil end
  local all = {}
  for _, entries in ipairs({keys or {}, buttons or {}}) do
    for _, entry in ipairs(entries) do table.insert(all, entry) end
  end
  return all
end

-- The entry that prompts show, on the device that is in use unless one is named.
function Input.getPrimaryBind(alias, gamepad)
  if gamepad == nil then gamepad = Input.usingGamepad() end
  local entries = Input.getBoundKeys(alias, gamepad)
  return entries and entries[1]
end

-- The aliases by number, as menus list them: the engine's in their order, then all others by name.
function Input.orderedNumberToKey(number)
  if number <= #Input.order then return Input.order[number] end
  local others = {}
  for alias in pairs(Input.key_bindings) do
    if not Utils.containsValue(Input.order, alias) then table.insert(others, alias) end
  end
  table.sort(others)
  return others[number - #Input.order]
end
