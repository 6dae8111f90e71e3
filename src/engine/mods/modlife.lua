-- A mod's life: its scripts run, its assets load, its content is registered and the game begins; and when it is left,
-- nothing of it stays.

-- --- loading

-- The global names as they were without the mod; the fields of the tables that scripts may write into; and what lay on
-- the engine's own stage.
local globals_before, fields_before, stage_before

-- Which fields of a table are a mod's to change for its own time only. Others are the engine's state, as are the
-- callbacks of TextInput: the console may stay open.
local function isFunction(value, name) return type(value) == "function" and not tostring(name):find("_callback$") end
local function isMember(value, name) return type(value) ~= "table" or not tostring(name):find("^__") end
local function isAnything() return true end

local function fieldsOf(holder, counts)
  local fields = {}
  for name, value in pairs(holder) do
    if counts(value, name) then fields[name] = value end
  end
  return fields
end

local function rememberFields(holder, counts)
  fields_before[holder] = {counts = counts, fields = fieldsOf(holder, counts)}
end

-- A class may hold tables for all its objects, such as Text.COLORS.
local function rememberClass(class)
  rememberFields(class, isMember)
  for name, value in pairs(class) do
    if type(value) == "table" and not getmetatable(value) and isMember(value, name) then rememberFields(value, isAnything) end
  end
end

local function rememberGlobals()
  globals_before, fields_before, stage_before = {}, {}, {}
  for name, value in pairs(_G) do
    globals_before[name] = value
    if type(value) == "table" and value ~= _G then
      if isClass(value) and value.__index == value then rememberClass(value)
      else rememberFields(value, (value == Utils or package.loaded[name] == value) and isMember or isFunction) end
    end
  end
  for _, state in pairs(Vantora.States) do rememberFields(state, isFunction) end
  rememberFields(Vantora.States, isAnything)
  rememberFields(Registry.paths, isAnything)
  for _, object in ipairs(Vantora.Stage.children) do stage_before[object] = true end
end

-- Runs an entry script. A table that it returns takes the place of the record that the engine made.
local function runEntry(script, info)
  local result = script and script()
  if type(result) ~= "table" then return end
  result.info = result.info or info
  return result
end

-- Events go by their exact names.
local function adviseOnCapitals(entry)
  for name, handler in pairs(entry) do
    for event in pairs(type(handler) == "function" and not VANTORA_EVENT[name] and VANTORA_EVENT or {}) do
      if event:lower() == tostring(name):lower() then
        local place = debug.getinfo(handler, "S")
        warn(('%s:%d: the engine doesn\'t call "%s". Did you mean "%s"?')
          :format(place.short_src, place.linedefined, name, event))
      end
    end
  end
end

local function runLibraryEntry(info)
  local library = {info = info}
  ACTIVE_LIB = library
  Mod.libs[info.id] = library
  Mod.libs[info.id] = runEntry(info.script_chunks.lib, info) or library
  adviseOnCapitals(Mod.libs[info.id])
  ACTIVE_LIB = nil
end

function Vantora.loadMod(id, save_id, save_name, after)
  local info = Vantora.Mods.getAndLoadMod(id)
  if not info then return false end
  if not Mod then
    rememberGlobals()
    Mod = {info = info, libs = {}}
  end
  Mod = runEntry(info.script_chunks.mod, info) or Mod
  adviseOnCapitals(Mod)
  Mod.libs = Mod.libs or {}
  for _, lib_id in ipairs(info.lib_order) do runLibraryEntry(info.libs[lib_id]) end
  Vantora.loadModAssets(info.id, "all", "", after or function()
    if not Vantora.preInitMod(info.id) then return end
    Vantora.setDesiredWindowTitleAndIcon()
    Vantora.setState("Game", save_id, save_name)
  end)
  return true
end

-- Each library's assets, then the mod's, so that the mod's replace theirs.
function Vantora.loadModAssets(id, asset_type, asset_paths, after)
  local info = Vantora.Mods.getAndLoadMod(id)
  if not info then return end
  local left = #info.lib_order + 1
  local function step()
    left = left - 1
    if left > 0 then return end
    MOD_LOADING = false
    after()
  end
  MOD_LOADING = true
  for _, lib_id in ipairs(info.lib_order) do
    Vantora.loadAssets(info.libs[lib_id].path, asset_type or "all", asset_paths or "", step)
  end
  Vantora.loadAssets(info.path, asset_type or "all", asset_paths or "", step)
end

-- True when the engine is to enter the game; otherwise the mod does so itself.
function Vantora.preInitMod(id)
  local info = Vantora.Mods.getAndLoadMod(id)
  if not info then return false end
  local taken_over = false
  for _, lib_id in ipairs(info.lib_order) do
    if Vantora.libCall(lib_id, "preInit") then taken_over = true end
  end
  if Vantora.modCall("preInit") then taken_over = true end
  Registry.initialize()
  return not taken_over
end

-- --- leaving

function Vantora.clearModHooks() Utils.undoHooks() end

function Vantora.clearModSubclasses()
  for base, subclasses in pairs(MOD_SUBCLASSES) do
    local gone = {}
    for _, class in ipairs(subclasses) do gone[class] = true end
    base.__includers = Utils.filter(base.__includers or {}, function(class) return not gone[class] end)
    MOD_SUBCLASSES[base] = nil
  end
end

local function restoreFields(holder, before)
  for name in pairs(fieldsOf(holder, before.counts)) do
    if before.fields[name] == nil then holder[name] = nil end
  end
  for name, value in pairs(before.fields) do
    if holder[name] ~= value then holder[name] = value end
  end
end

-- The engine's functions, classes and other tables, if a mod called something else so.
local function restoreNames()
  for name, value in pairs(globals_before or {}) do
    if type(value) == "function" or type(value) == "table" then _G[name] = value end
  end
end

-- What scripts changed without a hook: the engine's own comes back, and what is new goes.
local function restoreGlobals()
  if not globals_before then return end
  restoreNames()
  for holder, before in pairs(fields_before) do restoreFields(holder, before) end
  for name in pairs(_G) do
    if globals_before[name] == nil then _G[name] = nil end
  end
  for _, object in ipairs(Utils.copy(Vantora.Stage.children)) do
    if not stage_before[object] then object:remove() end
  end
  Vantora.Stage.timer:clear()
  globals_before, fields_before, stage_before = nil, nil, nil
end

-- The engine's own scripts ran again while the mod was there: what is new since `before`, fields by table, is to stay.
function Vantora.keepChanges(before)
  if not globals_before then return end
  for holder, fields in pairs(before) do
    local known = holder == _G and {counts = isAnything, fields = globals_before} or fields_before[holder]
    for name, value in pairs(known and holder or {}) do
      if not rawequal(fields[name], value) and known.counts(value, name) then known.fields[name] = value end
    end
  end
end

function Vantora.clearModState()
  Object._clearCache()
  Draw._clearStacks()
  Vantora.callEvent(VANTORA_EVENT.unload)
  Mod = nil
  Vantora.forgetRequests()
  Vantora.Mods.clear()
  Vantora.clearModHooks()
  Vantora.clearModSubclasses()
  Vantora.stopAudio()
  Music.clear()
  Registry.restoreOverridenGlobals()
  restoreGlobals()
  Vantora.resetConstants()
  Vantora.resetGame()
  Vantora.setDesiredWindowTitleAndIcon()
  Assets.restoreData()
  Registry.initialize()
  collectgarbage()  -- its pictures and sounds go before those of the next mod come
end

function Vantora.returnToMenu()
  if not Mod then restoreNames() end  -- a mod that failed may have broken what leaving it needs
  local loading = Vantora.States.Loading
  local began = Vantora.getState() ~= loading or loading.done_loading
  if began then
    Vantora.setState({})
    Vantora.clearModState()
  end
  if AUTO_MOD_START and TARGET_MOD then return Vantora.quit(0) end
  if not began then  -- the menu comes by itself; what failed may be its loading
    Vantora.forgetRequests()
    return loading:beginLoad()
  end
  Vantora.loadAssets("", "mods", "", function()
    Vantora.setDesiredWindowTitleAndIcon()
    Vantora.setState("MainMenu")
  end)
  if Vantora.DebugSystem then Vantora.DebugSystem:refresh() end
  if not (Vantora.Console and Vantora.Console.is_open) then TextInput.endInput() end
end

-- What a quick reload takes along: "temp" the running game as it is, "save" only its slot.
local function keepGame(mode)
  if mode == "temp" then
    return {
      save = Game:save(),
      save_id = Game.save_id,
      encounter = Game.battle and Game.battle.encounter and Game.battle.encounter.id,
      shop = Game.shop and Game.shop.id,
    }
  end
  return {save_id = mode == "save" and Game.save_id or nil}
end

local function enterKept(kept)
  if not kept.save then return Vantora.setState("Game") end
  Vantora.setState("Game", kept.save, kept.save_id, false)
  if kept.encounter then Game:encounter(kept.encounter, false)
  elseif kept.shop then Game:enterShop(kept.shop) end
end

-- Loads the mod again, as its files are now. Meanwhile MOD_LOADING is on, and a second call does nothing.
function Vantora.quickReload(mode)
  if not Mod or MOD_LOADING then return end
  local kept, id = keepGame(mode), Mod.info.id
  Vantora.setState({})
  Vantora.clearModState()
  MOD_LOADING = true
  Vantora.loadAssets("", "mods", "", function()
    Vantora.setDesiredWindowTitleAndIcon()
    if mode == "save" then return Vantora.startMod(id, kept.save_id) end
    Vantora.startMod(id, nil, nil, function()
      if not Vantora.preInitMod(id) then return end
      Vantora.setDesiredWindowTitleAndIcon()
      enterKept(kept)
    end)
  end)
end

-- Why a mod isn't in the list: what is wrong with the one in that folder, or else with all, and which there are.
local function whyMissing(id)
  local own, all, found = {}, {}, {}
  for _, failure in ipairs(Vantora.Mods.failed_mods) do
    local line = ("mods/%s, %s: %s"):format(failure.path, failure.file, failure.error)
    table.insert(failure.path == id and own or all, line)
  end
  if own[1] then return table.concat(own, "\n") end
  for _, mod in ipairs(Vantora.Mods.getMods()) do table.insert(found, mod.id) end
  table.insert(all, 'The folder "mods" has: ' .. (found[1] and table.concat(found, ", ") or "no mods"))
  return table.concat(all, "\n")
end

-- The line of a manifest that can't be read, as a script's error would begin; or nothing.
local function brokenLine(id)
  for _, failure in ipairs(Vantora.Mods.failed_mods) do
    local line = failure.path == id and failure.error:match("line (%d+), column")
    if line then return ("mods/%s/%s:%s: "):format(id, failure.error:match("^libraries/.-/lib%.json") or failure.file, line) end
  end
  return ""
end

-- Loads a mod that must be there.
function Vantora.startMod(id, ...)
  if Vantora.loadMod(id, ...) then return end
  -- The error screen shows whole lines only.
  error({msg = ("%sFailed to load mod: %s\n%s\n"):format(brokenLine(id), id, whyMissing(id))})
end

-- --- further scripts of the mod, which run anew each time

function Vantora.executeModScript(path, ...)
  local script = Mod and Mod.info.script_chunks[path]
  if not script then return false end
  return true, script(...)
end

-- Without a library, the first one that has such a script. While entry scripts run, later libraries aren't loaded.
function Vantora.executeLibScript(lib, path, ...)
  if not Mod then return false end
  for id, library in Vantora.iterLibraries() do
    local script = library and (lib == nil or lib == id) and library.info.script_chunks[path]
    if script then return true, script(...) end
  end
  return false
end

local function firstResult(path, found, result)
  if not found then error("No script found: " .. path, 3) end
  return result
end

function modRequire(path, ...)
  path = path:gsub("%.", "/")
  local result = firstResult(path, Vantora.executeModScript(path, ...))  -- no tail call: the error names the caller
  return result
end

function libRequire(lib, path, ...)
  path = path:gsub("%.", "/")
  local result = firstResult(path, Vantora.executeLibScript(lib, path, ...))
  return result
end
