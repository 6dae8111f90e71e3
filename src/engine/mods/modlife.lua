-- A mod's life: its scripts run, its assets load, its content is registered and the game begins; and when it is left,
-- nothing of it stays.

-- --- loading

-- An entry script that gives functions only to a table of its own, which nobody else can reach: not to the engine's
-- record, nor does it return that table.
local function adviseOnReturn(script, record)
  for _, value in pairs(record) do
    if type(value) == "function" then return end
  end
  local path = debug.getinfo(script, "S").source:sub(2)
  local code = Utils.readFile(path):gsub("%-%-%[(=*)%[.-%]%1%]", ""):gsub("%-%-[^\n]*", "")
  for name in code:gmatch("local%s+([%w_]+)%s*=%s*{") do
    local handler, used, methods = nil, false, {}
    local rest = code:gsub("function%s+" .. name .. "[.:]([%w_]+)", function(method)
      handler = handler or VANTORA_EVENT[method]
      methods[method] = true
      return ""
    end)
    for behind in rest:gmatch("%f[%w_]" .. name .. "%f[^%w_]()") do
      local field = rest:match("^%s*[.:]%s*([%w_]+)", behind)
      used = used or methods[field] or not (field or rest:find("^%s*=", behind))
    end
    if handler and not used then
      warn(('%s: the engine never calls %s:%s. End the file with "return %s"'):format(path, name, handler, name))
    end
  end
end

-- Runs an entry script. A table that it returns takes the place of the record that the engine made.
local function runEntry(script, info, record)
  local result = script and script()
  if script and result == nil then adviseOnReturn(script, record) end
  if type(result) ~= "table" then return end
  result.info = result.info or info
  return result
end

local function placeInEntry(info, pattern)
  local path, line = info.path .. "/mod.lua", 0
  for text in Utils.readFile(path):gmatch("([^\n]*)\n?") do
    line = line + 1
    if text:find(pattern) then return ("%s:%d: "):format(path, line) end
  end
  return ""
end

local function runLibraryEntry(info)
  local library = {info = info}
  ACTIVE_LIB = library
  Mod.libs[info.id] = library
  Mod.libs[info.id] = runEntry(info.script_chunks.lib, info, library) or library
  ACTIVE_LIB = nil
end

function Vantora.loadMod(id, save_id, save_name, after)
  local info = Vantora.Mods.getAndLoadMod(id)
  if not info then return false end
  if not Mod then
    Vantora.rememberGlobals()
    Mod = {info = info, libs = {}}
  end
  local record = Mod
  Mod = runEntry(info.script_chunks.mod, info, record) or Mod
  if type(Mod) ~= "table" or not Mod.info then
    Mod = record
    error(placeInEntry(info, "^%s*Mod%s*=") .. "this replaces the engine's own Mod. Leave the line out: mod.lua adds functions to it", 0)
  end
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

-- What a mod may have set last, and the engine doesn't set before each use.
local function resetDrawing()
  Draw._clearStacks()
  Graphics.setLineWidth(1)
  Graphics.setPointSize(1)
  Graphics.setBlendMode("alpha")
  Graphics.setStencilTest()
end

-- The developer's tools hold on to what they show, and the line editor to whoever asked for a line. After an error the
-- game's menus weren't closed, and one may have the focus.
local function clearTools()
  local tools = Vantora.DebugSystem
  Input.component_stack = {}
  if tools then tools:forgetGame() end
  if Vantora.Console and Vantora.Console.is_open then return end
  if not tools or tools.state == "IDLE" then OVERLAY_OPEN = false end  -- a window of the mod's own had the keys
  TextInput.attachInput({""})  -- without the callbacks
  TextInput.endInput()
end

function Vantora.clearModState()
  Vantora.callEvent(VANTORA_EVENT.unload)
  Mod = nil
  Vantora.restoreGlobals()  -- what follows calls the engine's functions, not what the mod put in their place
  Object._clearCache()
  resetDrawing()
  Vantora.forgetRequests()
  Vantora.Mods.clear()
  Vantora.clearModHooks()
  Vantora.clearModSubclasses()
  Vantora.stopAudio()
  Music.clear()
  Registry.restoreOverridenGlobals()
  Vantora.restoreGlobals()  -- a hook may have come onto a function that the mod had replaced
  Vantora.forgetGlobals()
  Vantora.resetConstants()
  Vantora.resetGame()
  FRAMERATE = tonumber(Vantora.Config.fps) or 30  -- the mod may have written into the settings
  Vantora.setDesiredWindowTitleAndIcon()
  Assets.restoreData()
  Registry.initialize()
  clearTools()
  collectgarbage()  -- its pictures and sounds go before those of the next mod come
end

function Vantora.returnToMenu()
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
end

-- Where the manifest misspells members, the game began without them. Then it names the party anew, as it is by now.
local function forgetParty(save)
  local wanted = Mod.info.party or {}
  local found = Utils.filter(wanted, Registry.getPartyMember)
  if #found < #wanted and Utils.equal(found, save.party) then save.party = nil end
  return save
end

-- What a quick reload takes along: "temp" the running game as it is, "save" only its slot. A game over goes on where
-- the player could continue: at the quick save, or else in the slot.
local function keepGame(mode)
  local over = Game.state == "GAMEOVER"
  if mode == "temp" and not (over and not Game.quick_save) then
    return {
      save = forgetParty(over and Game.quick_save or Game:save()),
      quick_save = Game.quick_save,
      save_id = Game.save_id,
      owns_slot = Game.owns_slot,
      encounter = not over and Game.battle and Game.battle.encounter and Game.battle.encounter.id,
      shop = not over and Game.shop and Game.shop.id,
    }
  end
  return {save_id = mode ~= "none" and Game.save_id or nil}
end

local function enterKept(kept)
  if not kept.save then return Vantora.setState("Game", kept.save_id) end
  Vantora.setState("Game", kept.save, kept.save_id, false)
  Game.quick_save, Game.owns_slot = kept.quick_save, kept.owns_slot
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
