-- Plays case files: each returns a list of cases {name = ..., run = function(t) ... end}. A case runs in a coroutine
-- between ticks, in the engine's own environment, and leaves the engine as it found it. Around it runs an empty mod, or
-- the one that the case or its whole list names as `mod`; false stands for none.
local time_limit = 20  -- seconds of work for one case
local tick_limit = 30 * 60 * 10

local waiting, current = {}, nil
local passed, failed, skipped = 0, 0, 0

local function describe(value)
  if type(value) == "string" then return ("%q"):format(value) end
  if type(value) ~= "table" or getmetatable(value) then return tostring(value) end
  local parts = {}
  for key, field in pairs(value) do parts[#parts + 1] = tostring(key) .. " = " .. describe(field) end
  table.sort(parts)
  return "{" .. table.concat(parts, ", ") .. "}"
end

local function same(a, b)
  if a == b then return true end
  if type(a) ~= "table" or type(b) ~= "table" or getmetatable(a) or getmetatable(b) then return false end
  for key, value in pairs(a) do
    if not same(value, b[key]) then return false end
  end
  for key in pairs(b) do
    if a[key] == nil then return false end
  end
  return true
end

-- What a case gets as `t`.
local function tools()
  local t = {mod = Mod}
  local function check(right, message, what)
    if not right then error((what and what .. ": " or "") .. message, 3) end
  end
  function t.ok(condition, what) check(condition, "isn't so", what) end
  function t.eq(got, want, what) check(same(got, want), "got " .. describe(got) .. ", want " .. describe(want), what) end
  function t.near(got, want, eps, what)
    check(type(got) == "number" and math.abs(got - want) <= eps, "got " .. describe(got) .. ", want about " .. want, what)
  end
  function t.fails(fn, message, what)
    local fine, problem = pcall(fn)
    check(not fine, "should fail", what)
    local text = type(problem) == "table" and problem.msg or tostring(problem)
    check(not message or text:find(message, 1, true), "should fail with " .. describe(message) .. ", not " .. describe(text), what)
    return problem
  end
  function t.ticks(count)
    for _ = 1, count or 1 do coroutine.yield() end
  end
  function t.press(action) Cases.key(action, true) end
  function t.release(action) Cases.key(action, false) end
  function t.log() return Cases.lines() end
  return t
end

-- States that a case may ask for, by name: how to get there, and back.
local states = {none = {enter = function() end, leave = function() end}}

-- --- the mod around a case

local own_mod = "cases"

local function leaveMod()
  Vantora.setState({})
  if Mod then Vantora.clearModState() end
end

local function waitFor(start)
  local done = false
  start(function() done = true end)
  while not done do coroutine.yield() end
end

local function enterMod(id)
  if Mod and Mod.info.id == id then return end
  leaveMod()
  if not id then return end
  waitFor(function(done) Vantora.loadAssets("", "mods", "", done) end)
  waitFor(function(done)
    Vantora.startMod(id, nil, nil, function()
      Vantora.preInitMod(id)
      done()
    end)
  end)
end

local function snapshot()
  local globals = {}
  for name, value in pairs(_G) do globals[name] = value end
  return globals
end

local function restore(globals)
  for name in pairs(_G) do
    if globals[name] == nil then _G[name] = nil end
  end
  for name, value in pairs(globals) do _G[name] = value end
  Game = Vantora.States.Game  -- a new one, if the case left a mod
end

local function finish(problem)
  local case = current
  current = nil
  debug.sethook(case.routine)
  local fine, trouble = pcall(function()
    states[case.state or "none"].leave()
    local keep = Mod and Mod == case.own_mod
    if keep then Vantora.setState({}) else leaveMod() end
    if case.globals then restore(case.globals) end
    if not keep then Mod = nil end
    Vantora.clearModHooks()
    Vantora.clearModSubclasses()
  end)
  problem = problem or not fine and trouble
  if not problem then
    passed = passed + 1
    return
  end
  failed = failed + 1
  print(("FAILED %s: %s: %s"):format(case.file, case.name, type(problem) == "table" and problem.msg or tostring(problem)))
end

local function begin(case)
  local state = states[case.state or "none"]
  if not state then
    skipped = skipped + 1
    return
  end
  current = case
  case.ticks = 0
  case.routine = coroutine.create(function()
    local loading = Vantora.States.Loading
    while loading and Vantora.getState() == loading do coroutine.yield() end
    enterMod(case.mod == nil and own_mod or case.mod)
    state.enter(case)
    case.own_mod = case.mod == nil and Mod
    case.globals = snapshot()
    Cases.forget()
    case.run(tools())
  end)
  local started = os.clock()
  debug.sethook(case.routine, function()
    if os.clock() - started > time_limit then error("takes longer than " .. time_limit .. " seconds", 0) end
  end, "", 1000000)
end

local runner = {}

function runner.start(files)
  for _, file in ipairs(files) do
    local chunk, problem = loadfile(file)
    local fine, cases = pcall(chunk or error, problem)
    if not fine then
      failed = failed + 1
      print(("FAILED %s: %s"):format(file, tostring(cases)))
    else
      for _, case in ipairs(cases) do
        case.file = file
        if case.mod == nil then case.mod = cases.mod end
        table.insert(waiting, case)
      end
    end
  end
end

-- Goes on with the cases until one wants a tick. False: all are done.
function runner.step()
  while current or waiting[1] do
    if not current then begin(table.remove(waiting, 1)) end
    if current then
      local fine, problem = coroutine.resume(current.routine)
      if not fine then finish(problem)
      elseif coroutine.status(current.routine) == "dead" then finish()
      elseif current.ticks == tick_limit then finish("still waits after " .. tick_limit .. " ticks")
      else
        current.ticks = current.ticks + 1
        return true
      end
    end
  end
  return false
end

-- The engine failed during a tick.
function runner.fail(problem)
  print(debug.traceback("", 2))
  finish(problem)
end

function runner.report()
  print(("%d passed, %d failed%s"):format(passed, failed, skipped > 0 and (", %d skipped"):format(skipped) or ""))
  return failed == 0 and passed > 0 and 0 or 1
end

return runner
