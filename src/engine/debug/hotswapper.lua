-- The program holds the engine's scripts, as modules that are loaded already: "src.engine.core.events". Where their files
-- lie beside it, `require` finds them, and a changed one can run again. Its new functions and values then go into the
-- tables that stand, so that whoever holds one of these sees them.
Hotswapper.files = {required = {}, registry = {}}

local on = true

function Hotswapper.start()
  package.path = package.path .. ";" .. Hotswapper.getSourceFolder() .. "/?.lua"
  for _, path in ipairs(Hotswapper.getScripts()) do
    local name = path:gsub("%.lua$", ""):gsub("/", ".")
    package.loaded[name] = package.loaded[name] or true
  end
  Hotswapper.updateFiles("required")
end

function Hotswapper.getLastModified(path)
  if not path then return end
  local _, stop = path:find(Hotswapper.getSourceFolder(), 1, true)
  if stop then path = path:sub(stop + 2) end
  path = path:gsub("^%.[/\\]", ""):gsub("\\", "/")
  local time = Hotswapper.getTime(path)
  if time then return time end
  print("Info is nil, disabling hotswapper...")
  on = false
  return false
end

function Hotswapper.updateFiles(kind)
  if not on or kind ~= "required" then return end
  print("Updating file information for requried packages...")
  for name in pairs(package.loaded) do
    local path = package.searchpath(name, package.path)
    if path then Hotswapper.files.required[name] = {modified = Hotswapper.getLastModified(path), path = path} end
    if not on then break end
  end
  print("Done")
end

function Hotswapper.scan()
  if not on then return end
  for name, file in pairs(Hotswapper.files.required) do
    local modified = Hotswapper.getLastModified(file.path)
    if not modified then return end
    if modified ~= file.modified then
      file.modified = modified
      print("Attempting to hotswap " .. name)
      local _, problem = Hotswapper.hotswap(name)
      if problem then print(type(problem) == "table" and problem.msg or problem) end
    end
  end
end

-- --- loading a module again

-- The fields of the globals, of the tables among them and of the list of states: {[table] = its fields}.
local function remember()
  local places = {}
  local function add(place)
    local fields = {}
    for key, value in pairs(place) do fields[key] = value end
    places[place] = fields
  end
  add(_G)
  for _, value in pairs(places[_G]) do
    if type(value) == "table" and value ~= package and not places[value] then add(value) end
  end
  add(Vantora.States)
  return places
end

local function restore(places)
  for place, fields in pairs(places) do
    for key in pairs(place) do
      if fields[key] == nil then place[key] = nil end
    end
    for key, value in pairs(fields) do
      if not rawequal(place[key], value) then place[key] = value end
    end
  end
end

local function merge(old, new, seen)
  if type(old) ~= "table" or type(new) ~= "table" then error("a table can't take the place of another value, or the other way round") end
  if old == new or seen[new] then return end
  seen[new] = true
  local old_behaviour, new_behaviour = getmetatable(old), getmetatable(new)
  if type(old_behaviour) == "table" and type(new_behaviour) == "table" then merge(old_behaviour, new_behaviour, seen) end
  for key, value in pairs(new) do
    if type(value) == "table" then merge(old[key], value, seen) else old[key] = value end
  end
end

-- Where the module put new tables, the old ones come back with their contents.
local function mergeBack(places, seen)
  for place, fields in pairs(places) do
    for key, value in pairs(fields) do
      local current = place[key]
      if type(value) == "table" and not rawequal(current, value) and current ~= nil then
        merge(value, current, seen)
        place[key] = value
      end
    end
  end
end

function Hotswapper.hotswap(name)
  local places = remember()
  local fine, old = pcall(require, name)
  if not fine then old = nil end
  local function load()
    HOTSWAPPING = true
    package.loaded[name] = nil
    local new, seen = require(name), {}
    if type(old) == "table" then merge(old, new, seen) end
    mergeBack(places, seen)
  end
  local loaded, problem = pcall(load)
  if not loaded then restore(places) end
  HOTSWAPPING = false
  package.loaded[name] = old
  if loaded then
    Vantora.keepChanges(places)
    return old
  end
  return nil, problem
end
