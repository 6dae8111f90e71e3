-- The catalogue of content. Every definition is a script in the folder of its kind, and what it returns is filed under
-- an id: the engine's own definitions first, then each library's, then the mod's, so that a later one replaces an
-- earlier one.

-- In the order in which they are registered: name and folder. `one` names the functions (getActor, createActor,
-- registerActor) and the class, unless `base` does. A kind that joins has no list of its own.
local kinds = {
  {"actors", "data/actors", one = "Actor", noun = "actor", label = "actors/", event = "onRegisterActors"},
  {"globals", "globals", rule = "global", joins = true, event = "onRegisterGlobals"},
  {"hooks", "hooks", rule = "object", list = "objects", label = "hooks/"},
  {"objects", "objects", rule = "object", joins = true, one = "Object", noun = "object", label = "objects/",
    event = "onRegisterObjects"},
  {"drawfx", "drawfx", rule = "object", list = "draw_fx", one = "DrawFX", noun = "DrawFX", label = "drawfx/",
    event = "onRegisterDrawFX"},
  {"items", "data/items", one = "Item", noun = "item", label = "items/", event = "onRegisterItems"},
  {"spells", "data/spells", one = "Spell", noun = "spell", label = "spells/", event = "onRegisterSpells"},
  {"party_members", "data/party", one = "PartyMember", noun = "party member", label = "party/",
    event = "onRegisterPartyMembers"},
  {"recruits", "data/recruits", one = "Recruit", noun = "recruit", label = "recruits/", event = "onRegisterRecruits"},
  {"encounters", "battle/encounters", one = "Encounter", noun = "encounter", label = "encounters/",
    event = "onRegisterEncounters"},
  {"enemies", "battle/enemies", one = "Enemy", base = "EnemyBattler", noun = "enemy", label = "enemies/",
    event = "onRegisterEnemies"},
  {"waves", "battle/waves", one = "Wave", noun = "wave", label = "waves/", event = "onRegisterWaves"},
  {"bullets", "battle/bullets", one = "Bullet", noun = "bullet", label = "battle/bullets/"},
  {"world_bullets", "world/bullets", one = "WorldBullet", noun = "world bullet", label = "world/bullets/",
    event = "onRegisterBullets"},
  {"world_cutscenes", "world/cutscenes", rule = "script", one = "WorldCutscene", label = "world/cutscenes/"},
  {"battle_cutscenes", "battle/cutscenes", rule = "script", one = "BattleCutscene", label = "battle/cutscenes/"},
  {"legend_cutscenes", "legends/", rule = "script", one = "LegendCutscene", label = "legends/",
    event = "onRegisterCutscenes"},
  {"event_scripts", "world/scripts", rule = "script", one = "EventScript", label = "scripts/",
    event = "onRegisterEventScripts"},
  {"tilesets", "world/tilesets", rule = "tileset", one = "Tileset", label = "tilesets/", event = "onRegisterTilesets"},
  {"maps", "world/maps", rule = "map", one = "Map", label = "maps/", event = "onRegisterMaps"},
  {"events", "world/events", one = "Event", noun = "event", label = "events/", event = "onRegisterEvents"},
  {"controllers", "world/controllers", one = "Controller", base = "Event", noun = "controller", label = "controllers/",
    event = "onRegisterControllers"},
  {"shops", "shops", one = "Shop", noun = "shop", label = "shops/", event = "onRegisterShops"},
  {"borders", "borders", one = "Border", label = "borders/", event = "onRegisterBorders"},
}

Registry.paths = {}
Registry.map_data = {}
Registry.new_globals = {}   -- what the registry put under global names
Registry.last_globals = {}  -- and what these names held before

-- --- finding and making things

-- The error names the line of the script that asked. If the engine asked, for an id that the mod had only written down
-- (in its manifest, or among an enemy's waves), it names that line.
local function missing(noun, id, folder, known)
  local level = 3
  while debug.getinfo(level, "S") and debug.getinfo(level, "S").what == "C" do level = level + 1 end
  local place, advice = "", ""
  if type(id) == "string" then
    place, advice = Registry.placeOfMissing(id), Registry.adviseOnMissing(id, folder, known)
  end
  if id == Registry then advice = ". Is there a colon where a dot belongs?" end
  local message = ('%sAttempt to create non existent %s "%s"%s'):format(place, noun, tostring(id), advice)
  error(message, place == "" and level or 0)
end

local files = setmetatable({}, {__mode = "k"})  -- by what they defined

-- The engine can do nothing with a plain table, nor with a class of no base. Scripts may make such an object.
local function refuse(kind, id, definition)
  local caller = debug.getinfo(3, "S")
  if isClass(definition) and caller and caller.what ~= "C" then return end
  error(('%sthe %s "%s" must be a class that begins with Class(%s)')
    :format(files[definition] and files[definition] .. ": " or "", kind.noun, id, kind.base or kind.one), 0)
end

for _, kind in ipairs(kinds) do
  kind.name, kind.folder, kind.list = kind[1], kind[2], kind.list or kind[1]
  Registry.paths[kind.name] = kind.folder
  if not kind.joins then Registry[kind.list] = {} end
  if kind.one then
    Registry["get" .. kind.one] = function(id) return Registry[kind.list][id] end
    if kind.rule ~= "object" then
      Registry["register" .. kind.one] = function(id, value) Registry[kind.list][id] = value end
    end
  end
  if kind.noun then
    Registry["create" .. kind.one] = function(id, ...)
      local class = Registry[kind.list][id] or missing(kind.noun, id, kind.folder, Registry[kind.list])
      if not kind.rule and type(class) == "table" and not class.__native then refuse(kind, id, class) end
      return class(...)
    end
  end
end

-- Files that return several named functions answer for one of them, and with true.
local function findScript(list, group, id)
  local found = Registry[list][group]
  if type(found) == "table" then return found[id], true end
  if type(found) == "function" then return found, false end
end

function Registry.getWorldCutscene(group, id) return findScript("world_cutscenes", group, id) end
function Registry.getBattleCutscene(group, id) return findScript("battle_cutscenes", group, id) end
function Registry.getLegendCutscene(group, id) return findScript("legend_cutscenes", group, id) end
function Registry.getEventScript(group, id)
  if id == nil and type(group) == "string" then group, id = group:match("^([^.]*)%.?([^.]*)") end
  return findScript("event_scripts", group, id)
end

function Registry.getMapData(id) return Registry.map_data[id] end
function Registry.registerMapData(id, data) Registry.map_data[id] = data end

-- A map may have a class, data from the map editor, or both.
function Registry.createMap(id, world, ...)
  local class, data = Registry.maps[id], Registry.map_data[id]
  if not class and not data then missing("map", id, Registry.paths.maps, Registry.map_data) end
  local map = (class or Map)(world, data, ...)
  map.id = id
  return map
end

-- Never fails: a picture will do, and without one there is a border that shows nothing.
function Registry.createBorder(id, ...)
  local class = Registry.borders[id]
  if class then return class(...) end
  local texture = Assets.getTexture("borders/" .. tostring(id))
  if texture then return ImageBorder(texture, id) end
  local border = Border()
  border.id = id
  return border
end

-- --- global names

-- What a hook script returns defines nothing: it changed a class itself.
local function isHook(value) return type(value) == "table" and rawget(value, "__hookscript_class") ~= nil end

function Registry.registerGlobal(id, value, no_warning)
  local before = _G[id]
  if before ~= nil then
    if isHook(value) then return end
    if not no_warning then warn(("Global '%s' already exists, replacing"):format(id)) end
    if Registry.last_globals[id] == nil and Registry.new_globals[id] == nil then Registry.last_globals[id] = before end
  end
  Registry.new_globals[id] = value
  _G[id] = value
end

function Registry.restoreOverridenGlobals()
  for id in pairs(Registry.new_globals) do _G[id] = nil end
  for id, value in pairs(Registry.last_globals) do _G[id] = value end
  Registry.new_globals, Registry.last_globals = {}, {}
end

-- --- running the scripts of one kind

local function sourcesOf(folder)
  local sources = {{scripts = Registry.base_scripts, prefix = folder}}
  if not Mod then return sources end
  for _, library in Vantora.iterLibraries() do
    table.insert(sources, {scripts = library.info.script_chunks, prefix = "scripts/" .. folder})
  end
  table.insert(sources, {scripts = Mod.info.script_chunks, prefix = "scripts/" .. folder})
  return sources
end

-- The scripts below the prefix, in the order of their names.
local function scriptsIn(source)
  local found = {}
  for key, script in pairs(source.scripts) do
    if key:sub(1, #source.prefix) == source.prefix then
      table.insert(found, {key = key, path = key:sub(#source.prefix + 1):gsub("^/", ""), script = script, source = source})
    end
  end
  table.sort(found, function(a, b) return a.key < b.key end)
  return found
end

local function lacksBase(problem) return type(problem) == "table" and problem.included ~= nil end

-- The scan lets an error go on from its own place, so the way to the script is kept for the error screen.
local function keepTrace(problem)
  if not lacksBase(problem) then
    COROUTINE_TRACEBACK = debug.traceback("", 2):gsub("\n%s*%[C%]: in function 'xpcall'.*", ""):sub(2)
  end
  return problem
end

-- Runs a definition. False: its base isn't there yet.
local function run(definition)
  definition.results = table.pack(xpcall(definition.script, keepTrace))
  local fine, problem = table.unpack(definition.results, 1, 2)
  if fine then return true end
  if not lacksBase(problem) then error(problem, 0) end
  definition.lacks = problem.included
  return false
end

local function fileOf(definition) return debug.getinfo(definition.script, "S").short_src end

-- Classes of scripts/objects come after the hooks. Any other base that isn't there is mostly misspelt.
local function adviseOnBase(name, by_id)
  for _, source in ipairs(sourcesOf("objects")) do
    for _, definition in ipairs(scriptsIn(source)) do
      if definition.path:match("[^/]+$") == name then
        return (". %s defines that later: change it there"):format(fileOf(definition))
      end
    end
  end
  local known = {}
  for _, names in ipairs({_G, by_id}) do
    for each in pairs(names) do known[each] = true end
  end
  return Registry.adviseOnName(name, known)
end

local function failForBases(source, waiting, by_id)
  local paths, reasons = {}, {}
  for i, definition in ipairs(waiting) do
    paths[i], reasons[i] = definition.path, ('%s needs "%s"'):format(fileOf(definition), definition.lacks)
  end
  error(("Couldn't find dependency in %s for %s (%s)%s"):format(source.prefix, table.concat(paths, ", "),
    table.concat(reasons, ", "), adviseOnBase(waiting[1].lacks, by_id)), 0)
end

-- Runs a source's scripts, and those that wait for a base again, for as long as that helps.
local function runAll(source, done, by_id)
  local function pass(scripts)
    local waiting = {}
    for _, definition in ipairs(scripts) do
      if run(definition) then done(definition) else table.insert(waiting, definition) end
    end
    return waiting
  end
  local waiting = pass(scriptsIn(source))
  while waiting[1] do
    local before = #waiting
    waiting = pass(waiting)
    if #waiting == before then failForBases(source, waiting, by_id) end
  end
end

-- Runs every script of a kind's folder, then walks over what they returned: full path, id path, results. A script may
-- name another of its kind as its base, wherever that one stands in its own source or in an earlier one.
function Registry.iterScripts(base_path, exclude_folder)
  local definitions, by_id = {}, {}
  local function done(definition)
    if exclude_folder then definition.path = definition.path:match("[^/]+$") or definition.path end
    local value = definition.results[2]
    if not isHook(value) then by_id[type(value) == "table" and value.id or definition.path] = value end
    table.insert(definitions, definition)
  end
  CLASS_NAME_GETTER = function(name)
    local found = by_id[name]
    if found ~= nil then return found end
    return DEFAULT_CLASS_NAME_GETTER(name)
  end
  local _ <close> = setmetatable({}, {__close = function() CLASS_NAME_GETTER = DEFAULT_CLASS_NAME_GETTER end})
  for _, source in ipairs(sourcesOf(base_path)) do runAll(source, done, by_id) end

  local folder, at = Mod and Mod.info.path .. "/" or "", 0
  return function()
    at = at + 1
    local definition = definitions[at]
    if definition then return folder .. definition.key, definition.path, table.unpack(definition.results, 2, 7) end
  end, definitions
end

-- --- filing what they returned

local rules = {}

function rules.class(kind, path, class)
  class.id = class.id or path
  Registry[kind.list][class.id] = class
end

function rules.script(kind, path, script) Registry[kind.list][path] = script end

function rules.global(_, name, value)
  Registry.registerGlobal(type(value) == "table" and value.id or name, value)
end

function rules.object(kind, name, class)
  local id, list = class.id or name, Registry[kind.list]
  if not (list[id] and isHook(class)) then list[id] = class end
  Registry.registerGlobal(id, class, kind.name == "hooks")
end

function rules.tileset(_, path, data, full_path)
  data.id, data.full_path = path, full_path
  Registry.tilesets[path] = Tileset(data, full_path, Utils.getDirname(full_path))
end

function rules.map(_, path, value, full_path)
  if isClass(value) then
    Registry.maps[path:match("^(.+)/map$") or path] = value
    return
  end
  value.id, value.full_path = path:match("^(.+)/data$") or path, full_path
  Registry.map_data[value.id] = value
end

local function check(kind, definition, value)
  local problem
  if value == nil then problem = 'does not return value. End it with "return" and the name of what it defines.'
  elseif type(value) ~= "table" and not (kind.rule == "script" and type(value) == "function") then
    problem = "returns a " .. type(value) .. " where its definition belongs"
  end
  if problem then
    error(('%s: "%s%s.lua" %s'):format(fileOf(definition), kind.label, definition.path, problem), 0)
  end
end

-- A library replaces the engine's definitions, and a mod those of both. Within one of them, it is a copy that kept its id.
local function adviseOnTwins(definition, class, earlier)
  local id = type(class) == "table" and class.id or definition.path
  local twin = earlier[definition.source][id]
  earlier[definition.source][id] = {file = fileOf(definition), class = class}
  if not twin or not isClass(class) or class:includes(twin.class) then return end
  warn(('%s: its id "%s" is also that of %s, which it replaces. Give it an id of its own: Class(..., "%s")')
    :format(fileOf(definition), id, twin.file, definition.path))
end

local function register(kind)
  if not kind.joins then Registry[kind.list] = {} end
  if kind.rule == "map" then Registry.map_data = {} end
  local by_name = kind.rule == "global" or kind.rule == "object"
  local step, definitions = Registry.iterScripts(Registry.paths[kind.name], by_name)
  local at, earlier = 0, setmetatable({}, {__index = function(ids, source) ids[source] = {} return ids[source] end})
  for full_path, path, value in step do
    at = at + 1
    if kind.rule ~= "global" then
      check(kind, definitions[at], value)
      files[value] = fileOf(definitions[at])
    end
    if by_name or not isHook(value) then
      if not kind.rule then adviseOnTwins(definitions[at], value, earlier) end
      rules[kind.rule or "class"](kind, path, value, full_path)
    end
  end
end

-- The last definitions without a mod. Their bases would list them for ever.
local built_in = {}

local function forgetBuiltIn()
  local bases = {}
  for class in pairs(built_in) do
    for base in pairs(class.__includes_all) do bases[base] = true end
  end
  for base in pairs(bases) do
    base.__includers = Utils.filter(base.__includers, function(class) return not built_in[class] end)
  end
  built_in = {}
end

local function rememberBuiltIn()
  for _, kind in ipairs(kinds) do
    for _, value in pairs(Registry[kind.list] or {}) do
      if isClass(value) and value.__includes_all then built_in[value] = true end
    end
  end
end

-- Rebuilds the whole catalogue.
function Registry.initialize()
  forgetBuiltIn()
  Game.chapter = Vantora.getModOption("chapter") or 2
  Registry.readBaseScripts()
  for _, kind in ipairs(kinds) do
    register(kind)
    if kind.event then Vantora.callEvent(VANTORA_EVENT[kind.event]) end
  end
  if not Mod then rememberBuiltIn() end
  Vantora.callEvent(VANTORA_EVENT.onRegistered)
end
