-- What the engine says to the running mod and its libraries, and what it asks them for. A handler is a function that
-- lies on Mod, or on a library's table, under the name of the event; it gets that table first.

-- Keeps the latest answer. One is there when any of its values is, false included; absent values behind the last
-- present one don't belong to it.
local function newer(answer, ...)
  local count = select("#", ...)
  while count > 0 and (select(count, ...)) == nil do count = count - 1 end
  return count > 0 and {n = count, ...} or answer
end

-- Every handler runs. The mod's answer wins over the libraries', a later library's over an earlier one's. This runs
-- dozens of times a frame, mostly for nobody.
function Vantora.callEvent(name, ...)
  local mod = Mod
  if not mod then return end
  local answer
  local libraries, order = mod.libs, mod.info.lib_order
  for i = 1, #order do
    local library = libraries[order[i]]
    local handler = library and library[name]
    if handler and type(handler) == "function" then answer = newer(answer, handler(library, ...)) end
  end
  local handler = mod[name]
  if handler and type(handler) == "function" then answer = newer(answer, handler(mod, ...)) end
  if answer then return table.unpack(answer, 1, answer.n) end
end

-- One function of the mod alone: all that it returns.
function Vantora.modCall(name, ...)
  local handler = Mod and Mod[name]
  if type(handler) == "function" then return handler(Mod, ...) end
end

-- One function of one library; without an id, of all, with the answer of the last one that gave any.
function Vantora.libCall(id, name, ...)
  if not Mod then return end
  if id == nil then
    local answer = {n = 0}
    for each in Vantora.iterLibraries() do answer = newer(answer, Vantora.libCall(each, name, ...)) end
    return table.unpack(answer, 1, answer.n)
  end
  local library = Mod.libs[id]
  local handler = library and library[name]
  if type(handler) == "function" then return handler(library, ...) end
end

function Vantora.modGet(key) return Mod and Mod[key] or nil end

-- What the mod's manifest says; false is an answer.
function Vantora.getModOption(key)
  if Mod then return Mod.info[key] end
end

-- One option, however it is capitalised: the mod's, else the default. With `merge`, records are joined.
function Vantora.chooseOption(defaults, overrides, key, merge, deep_merge)
  local default, override = Utils.getAnyCase(defaults or {}, key), Utils.getAnyCase(overrides or {}, key)
  if override == nil then return default end
  if merge and type(default) == "table" and type(override) == "table" then
    return Utils.merge(Utils.copy(default, true), override, deep_merge)
  end
  return override
end

-- What the mod's manifest sets for a library, or for "vantora".
function Vantora.getModOptions(id) return Utils.getAnyCase(Mod.info.config or {}, id) end

function Vantora.getLibConfig(lib_id, key, merge, deep_merge)
  if not Mod then return end
  local library = Mod.libs[lib_id]
  if not library then error("No library found: " .. tostring(lib_id), 2) end
  return Vantora.chooseOption(library.info.config, Vantora.getModOptions(lib_id), key, merge, deep_merge)
end

-- for id, library in Vantora.iterLibraries() do
function Vantora.iterLibraries()
  local order, at = Mod and Mod.info.lib_order or {}, 0
  return function()
    at = at + 1
    if order[at] ~= nil then return order[at], Mod.libs[order[at]] end
  end
end
