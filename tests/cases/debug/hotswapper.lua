-- A module in a folder of its own, so that it can change.
local function module(t, body)
  local folder = os.tmpname()
  os.remove(folder)
  local path = folder .. ".lua"
  local name = folder:match("[^/]+$")
  local search = package.path
  package.path = folder:match("^.*/") .. "?.lua"
  local function write(text)
    local file = assert(io.open(path, "w"))
    file:write(text)
    file:close()
  end
  local fine, problem = pcall(body, name, write)
  package.path, package.loaded[name] = search, nil
  os.remove(path)
  if not fine then error(problem, 0) end
end

return {
  {name = "a changed module goes into the tables that stand", run = function(t)
    module(t, function(name, write)
      write("swap_case = {kept = {1}, value = 1} return {f = function() return 'old' end, gone = 1}")
      local held, global = require(name), nil
      global = swap_case
      write("swap_case = {kept = {}, value = 2} return {f = function() return 'new' end}")
      t.eq(Hotswapper.hotswap(name), held)
      t.eq({held.f(), held.gone}, {"new", 1})
      t.ok(swap_case == global, "the global is the same table")
      t.eq(global, {kept = {1}, value = 2})
    end)
  end},
  {name = "what runs again while a mod is there stays when it is left", run = function(t)
    module(t, function(name, write)
      local before = Object.setLayer
      write("function Object:setLayer(layer) self.layer = layer + 1 end")
      t.eq(select(2, Hotswapper.hotswap(name)), nil)
      local swapped = Object.setLayer
      Vantora.clearModState()
      t.ok(swapped ~= before and Object.setLayer == swapped)
      Object.setLayer = before
    end)
  end},
  {name = "what a mod made goes with it, also when the script that sees to that ran again", run = function(t)
    Hotswapper.files.required["src.engine.mods.modlife"].modified = 0
    made_by_mod, Object.madeByMod = 1, print
    Hotswapper.scan()
    Vantora.clearModState()
    t.eq({made_by_mod, Object.madeByMod}, {})
  end},
  {name = "a module that fails changes nothing", run = function(t)
    module(t, function(name, write)
      write("return {n = 1}")
      local held = require(name)
      for text, message in pairs({
        ["return {n = "] = "unexpected symbol",
        ["swap_new = 1 Vantora.getTime = nil error('half way')"] = "half way",
        ["return {n = 2, more = {}}"] = "a table can't take the place",
      }) do
        write(text)
        local value, problem = Hotswapper.hotswap(name)
        t.ok(value == nil and problem:find(message, 1, true), problem)
        t.ok(require(name) == held)
      end
      t.eq(swap_new, nil)
      t.ok(Vantora.getTime)
    end)
  end},
  {name = "the engine's own scripts can run again", run = function(t)
    local states, setState, events = StateManager, StateManager.setState, Vantora.callEvent
    for _, name in ipairs({"objects.statemanager", "core.events"}) do Hotswapper.files.required["src.engine." .. name].modified = 0 end
    Hotswapper.scan()
    local lines = t.log()
    table.sort(lines)
    t.eq(lines, {"Attempting to hotswap src.engine.core.events", "Attempting to hotswap src.engine.objects.statemanager"})
    t.ok(StateManager == states and StateManager.setState ~= setState and Vantora.callEvent ~= events)
    Cases.forget()
    Hotswapper.scan()
    t.eq(t.log(), {})
  end},
  {name = "without the engine's sources it says so once", run = function(t)
    local fresh = {getTime = function() end, getSourceFolder = Hotswapper.getSourceFolder}
    loadfile("src/engine/debug/hotswapper.lua", "t", setmetatable({Hotswapper = fresh}, {__index = _G}))()
    fresh.updateFiles("required")
    t.eq(#Utils.filter(t.log(), function(line) return line:find("disabling hotswapper") end), 1)
  end},
}
