-- Plays case files: each returns a list of cases {name = ..., run = function(t) ... end}. A case runs in a coroutine
-- between ticks, in the engine's own environment, and leaves the engine as it found it. Around it runs an empty mod, or
-- the one that the case or its whole list names as `mod`; false stands for none.
--
-- A case or its list may also name a `state` to begin in ("game", "light", "battle": see below), the `minutes` of game
-- time that it may take, its `rate` of ticks a second, and `blind`: everything is drawn, but no pixel is filled, which is
-- many times faster.
local default_minutes = 3
local default_rate = tonumber(os.getenv("CASES_RATE")) or 30
local patience = tonumber(os.getenv("CASES_PATIENCE")) or Cases.isSanitized() and 5 or 1
local work_per_tick = 0.011 * patience  -- seconds of the processor
local seed = tonumber(os.getenv("CASES_SEED")) or 1  -- every case draws the same numbers in every run
local pictures = os.getenv("CASES_PICTURES")  -- the folder for t.picture

local waiting, current = {}, nil
local passed, failed = 0, 0

local function describe(value, outer)
  if type(value) == "string" then return ("%q"):format(value) end
  if type(value) ~= "table" or getmetatable(value) then return tostring(value) end
  outer = outer or {}
  if outer[value] then return "(itself)" end
  outer[value] = true
  local parts = {}
  for key, field in pairs(value) do parts[#parts + 1] = tostring(key) .. " = " .. describe(field, outer) end
  outer[value] = nil
  table.sort(parts)
  return "{" .. table.concat(parts, ", ") .. "}"
end

local function same(a, b, compared)
  if a == b then return true end
  if type(a) ~= "table" or type(b) ~= "table" or getmetatable(a) or getmetatable(b) then return false end
  compared = compared or {}
  compared[a] = compared[a] or {}
  if compared[a][b] then return true end  -- tables may hold themselves
  compared[a][b] = true
  for key, value in pairs(a) do
    if not same(value, b[key], compared) then return false end
  end
  for key in pairs(b) do
    if a[key] == nil then return false end
  end
  return true
end

-- --- the player's hands. What they do arrives in the next tick, as events of the system

-- The keys of a name: an action's first entry, a button of a gamepad, or a key itself.
local function keysOf(name)
  local entry = Input.getPrimaryBind(name, false) or name
  local keys = {}
  for _, key in ipairs(type(entry) == "table" and entry or {entry}) do
    table.insert(keys, Input.key_groups[key] and Input.key_groups[key][1] or key)
  end
  return keys
end

local function happenToKey(key, what)
  local is_button, button = Input.isGamepad(key)
  Cases.happen((is_button and "pad" or "key") .. what, {text = button, device = 1})
end

local function toWindow(x, y)
  local left, top = Vantora.getSideOffsets()
  local scale = Vantora.getGameScale()
  return x * scale + left, y * scale + top
end

local function addPlayer(t)
  local mouse_x, mouse_y = 0, 0
  local fingers, held = {}, {}
  local function happenToMouse(what, x, y, fields)
    x, y = toWindow(x or mouse_x, y or mouse_y)
    fields.x, fields.y = x, y
    Cases.happen("mouse" .. what, fields)
  end

  -- t.press("confirm"), t.press("gamepad:a"), t.press("lshift")
  function t.press(name)
    held[name] = keysOf(name)  -- the action may have other keys when it is released
    for _, key in ipairs(held[name]) do happenToKey(key, "pressed") end
  end
  function t.release(name)
    for _, key in ipairs(held[name] or keysOf(name)) do happenToKey(key, "released") end
  end
  -- Holds it for so many ticks, then lets a tick pass without it.
  function t.tap(name, ticks)
    t.press(name)
    t.ticks(ticks)
    t.release(name)
    t.ticks()
  end
  -- As from a keyboard: each letter is a key and a text. A line's end is Return.
  function t.type(text)
    for _, code in utf8.codes(text) do
      local letter = utf8.char(code)
      local key = letter == "\n" and "return" or letter == " " and "space" or letter:lower()
      Cases.happen("keypressed", {text = key})
      if letter ~= "\n" then Cases.happen("textinput", {text = letter}) end
      Cases.happen("keyreleased", {text = key})
    end
  end
  -- t.tilt("leftx", -0.6), t.tilt("lefttrigger", 1)
  function t.tilt(axis, value) Cases.happen("padmoved", {text = axis, value = value, device = 1}) end

  -- Places are in the game's picture. Without one, the mouse stays where it is.
  function t.point(x, y)
    local scale = Vantora.getGameScale()
    happenToMouse("moved", x, y, {dx = (x - mouse_x) * scale, dy = (y - mouse_y) * scale})
    mouse_x, mouse_y = x, y
  end
  function t.mouseDown(x, y, button)
    if x then t.point(x, y) end
    happenToMouse("pressed", x, y, {button = button or 1, presses = 1})
  end
  function t.mouseUp(button) happenToMouse("released", nil, nil, {button = button or 1, presses = 1}) end
  function t.click(x, y, button)
    t.mouseDown(x, y, button)
    t.ticks()
    t.mouseUp(button)
    t.ticks()
  end
  function t.scroll(x, y) Cases.happen("wheelmoved", {x = x, y = y}) end

  -- A finger by its number: it touches, moves on, is lifted.
  function t.touch(finger, x, y)
    local name = fingers[finger] and "touchmoved" or "touchpressed"
    fingers[finger] = {toWindow(x, y)}
    Cases.happen(name, {device = finger, x = fingers[finger][1], y = fingers[finger][2]})
  end
  function t.lift(finger)
    local x, y = table.unpack(fingers[finger])
    fingers[finger] = nil
    Cases.happen("touchreleased", {device = finger, x = x, y = y})
  end
end

local reenterMod, waitForLoader

-- What a case gets as `t`.
local function tools()
  local t = {mod = Mod, rate = current.rate}
  local function check(right, message, what)
    if not right then error((what and what .. ": " or "") .. message, 3) end
  end
  function t.ok(condition, what) check(condition, "isn't so", what) end
  function t.eq(got, want, what)
    if not same(got, want) then check(false, "got " .. describe(got) .. ", want " .. describe(want), what) end
  end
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
  -- Lets ticks pass until the condition holds, and answers how many. Meanwhile the key is tapped, if one is named.
  function t.waitFor(condition, what, key)
    local began = current.ticks
    while not condition() do
      check(current.ticks - began < current.rate * 60, "didn't happen within a minute", what)
      if key then t.tap(key) else t.ticks() end
    end
    return current.ticks - began
  end
  -- Keeps what the last tick showed as NAME.png in the folder that CASES_PICTURES names, if it names one.
  function t.picture(name)
    if pictures then Cases.writePicture(SCREEN_CANVAS, pictures .. "/" .. name .. ".png") end
  end
  t.waitForLoader = waitForLoader
  addPlayer(t)
  function t.log() return Cases.lines() end
  -- After Vantora.returnToMenu: waits for the menu, and loads the case's mod anew.
  function t.reenterMod()
    reenterMod()
    t.mod = Mod
  end
  return t
end

-- --- the states that a case may begin in

-- A room of 16 x 12 tiles with nothing in it. The party arrives in its middle, at (320, 240).
local function registerEmptyMap(id, light)
  local Empty, super = Class(Map, id)
  function Empty:init(...)
    super.init(self, ...)
    self.name, self.light = "Empty Room", light
  end
  Registry.registerMap(id, Empty)
end

-- A new file, ready for keys. The empty mod's has the party of three on the map "empty" or "empty_light"; a named mod's
-- is its own, and on one of those maps only where it names nothing to begin with.
local function beginNewFile(case, light)
  local options = Mod.info
  registerEmptyMap("empty", false)
  registerEmptyMap("empty_light", true)
  if case.mod == nil then options.party = {"tolan", "marvi", "pellam"} end
  if not (options.map or options.encounter or options.shop) then options.map = light and "empty_light" or "empty" end
  Vantora.setState("Game", nil, nil, false)
  if light then Game:setLight(true) end
end

-- At the first choice, with the panel in place: against the case's `encounter`, else one enemy with no waves or words.
local function beginBattle(case)
  beginNewFile(case, false)
  local encounter = case.encounter
  if not encounter then
    encounter = Encounter()
    encounter:addEnemy(EnemyBattler("tolan")).id = "simple"
  end
  Game:encounter(encounter, "ACTIONSELECT")
  repeat coroutine.yield() until Game.battle.battle_ui.animation_done
end

local states = {
  none = function() end,
  game = function(case) beginNewFile(case, false) end,
  light = function(case) beginNewFile(case, true) end,
  battle = beginBattle,
}

-- --- the mod around a case

local own_mod = "cases"
local globals_without_mod

local function snapshot(holder)
  local fields = {}
  for name, value in pairs(holder) do fields[name] = value end
  return fields
end

-- Every case gets a new Game, and the old one shall not live on here.
local function snapshotGlobals()
  local globals = snapshot(_G)
  globals.Game = nil
  return globals
end

local function restore(holder, fields)
  for name in pairs(holder) do
    if fields[name] == nil then holder[name] = nil end
  end
  for name, value in pairs(fields) do holder[name] = value end
end

-- The empty mod stays from one case to the next, so what a case may write into is put back: by table, its fields.
local function snapshotOwnMod()
  local before = {[Mod] = snapshot(Mod), [Mod.info] = snapshot(Mod.info)}
  for _, definitions in pairs(Registry) do
    if type(definitions) == "table" then before[definitions] = snapshot(definitions) end
  end
  return before
end

local function leaveMod()
  Vantora.setState({})
  if Mod then Vantora.clearModState() end
end

-- The loader works in real time, however many ticks pass meanwhile: they aren't the case's.
function waitForLoader(isDone)
  local began = Cases.realSeconds()
  while not isDone() do
    if Cases.realSeconds() - began > 60 * patience then error("the loader doesn't answer", 0) end
    current.ticks = 0
    coroutine.yield()
  end
end

local function waitFor(start)
  local done = false
  start(function() done = true end)
  waitForLoader(function() return done end)
end

local function enterMod(id)
  if Mod and Mod.info.id == id then return end
  leaveMod()
  globals_without_mod = snapshotGlobals()
  if not id then return end
  local function find(folder, name) waitFor(function(done) Vantora.loadAssets(folder, "mods", name, done) end) end
  find("", "")
  if not Vantora.Mods.getMod(id) then find("tests", id) end
  waitFor(function(done)
    Vantora.startMod(id, nil, nil, function()
      Vantora.preInitMod(id)
      done()
    end)
  end)
end

function reenterMod()
  waitForLoader(function() return Vantora.getState() == Vantora.States.MainMenu end)
  enterMod(current.mod or own_mod)
end

-- The developer's overlay outlives the cases, and any middle click opens it.
local function closeDebugSystem()
  local tools = Vantora.DebugSystem
  if not isClass(tools) then return end
  if tools.window then tools.window:close() end
  if tools.context then tools.context:close() end
  for _, child in ipairs(tools.children) do
    if child ~= tools.heart then child:remove() end
  end
  if tools.state ~= "IDLE" then tools:setState("IDLE") end
  tools.menu_anim_timer, tools.heart.x, OVERLAY_OPEN = 1, tools.heart_target_x, false
  tools.copied_object, tools.copied_object_temp, tools.last_context = nil, false, nil
end

-- A case may have taken even these apart.
local function repairStage()
  local stage, console, tools = Vantora.Stage, Vantora.Console, Vantora.DebugSystem
  if not stage.timer or stage.timer.parent ~= stage then stage.timer = stage:addChild(Timer()) end
  if not isClass(tools) or console.stage == stage and tools.stage == stage and tools.heart.parent == tools then return end
  console:remove()
  tools:remove()
  Vantora.Console = stage:addChild(Console())
  Vantora.DebugSystem = stage:addChild(DebugSystem())
end

local function finish(problem)
  local case = current
  current = nil
  debug.sethook(case.routine)
  local left, hindrance = pcall(Vantora.setState, {})
  if not left then Cases.dropState() end  -- or every later case would fail to leave it
  local fine, trouble = pcall(function()
    Cases.eraseSaves()
    Cases.letGo()
    Input.mouse_down = {}
    Input.active_gamepad, Input.connected_gamepad = nil, nil
    if TextInput.active then TextInput.endInput() end
    closeDebugSystem()
    local keep = Mod and Mod == case.own_mod
    if not keep then leaveMod() end
    if case.globals then restore(_G, keep and case.globals or globals_without_mod) end
    for holder, fields in pairs(keep and case.tables or {}) do restore(holder, fields) end
    Music.clear()
    Vantora.resetGame()
    if not keep then Mod = nil end
    Vantora.clearModHooks()
    Vantora.clearModSubclasses()
    repairStage()
  end)
  problem = problem or not left and hindrance or not fine and trouble
  if not problem then
    passed = passed + 1
    return
  end
  failed = failed + 1
  print(("FAILED %s: %s: %s"):format(case.file, case.name, type(problem) == "table" and problem.msg or tostring(problem)))
end

local function begin(case)
  current = case
  case.ticks = 0
  Cases.setBlind(case.blind and not pictures)
  case.routine = coroutine.create(function()
    waitForLoader(function() return Vantora.getState() ~= Vantora.States.Loading end)
    enterMod(case.mod == nil and own_mod or case.mod)
    FRAMERATE = case.rate
    case.own_mod = case.mod == nil and Mod
    Random.seed(seed)
    math.randomseed(seed)
    case.tables = case.own_mod and snapshotOwnMod()
    case.globals = case.own_mod and snapshotGlobals() or globals_without_mod
    local enterState = states[case.state or "none"] or error("there is no state " .. describe(case.state), 0)
    enterState(case)
    Cases.forget()
    case.run(tools())
  end)
  local started, time_limit = os.clock(), math.ceil(case.most_ticks * work_per_tick)
  debug.sethook(case.routine, function()
    if os.clock() - started > time_limit then error("takes longer than " .. time_limit .. " seconds", 0) end
  end, "", 1000000)
end

local runner = {}

-- Only cases that have the words `only` in their name.
function runner.start(files, only)
  for _, file in ipairs(files) do
    local chunk, problem = loadfile(file)
    local fine, cases = pcall(chunk or error, problem)
    if not fine then
      failed = failed + 1
      print(("FAILED %s: %s"):format(file, tostring(cases)))
    else
      for _, case in ipairs(cases) do
        case.file = file
        for _, setting in ipairs({"mod", "state", "encounter", "minutes", "rate", "blind"}) do
          if case[setting] == nil then case[setting] = cases[setting] end
        end
        case.rate = case.rate or default_rate
        case.most_ticks = (case.minutes or default_minutes) * 60 * case.rate
        if case.name:find(only, 1, true) then table.insert(waiting, case) end
      end
    end
  end
  if not waiting[1] and failed == 0 then print(("No case here has %q in its name."):format(only)) end
end

-- Goes on with the cases until one wants a tick, and answers the tick's length. False: all are done.
function runner.step()
  while current or waiting[1] do
    if not current then begin(table.remove(waiting, 1)) end
    if current and current.problem then finish(current.problem)
    elseif current then
      local fine, problem = coroutine.resume(current.routine)
      if not fine then finish(problem)
      elseif coroutine.status(current.routine) == "dead" then finish()
      elseif current.ticks >= current.most_ticks then finish("still waits after " .. current.ticks .. " ticks")
      else
        current.ticks = current.ticks + 1
        return 1 / current.rate
      end
    end
  end
  return false
end

-- The engine failed during a tick. The case ends with the next step: the calls that failed are still on their way out.
function runner.fail(problem)
  if current.onError then return current.onError(problem) end  -- a case that expects it
  print(debug.traceback("", 2))
  current.problem = problem
end

function runner.report()
  print(("%d passed, %d failed"):format(passed, failed))
  return failed == 0 and passed > 0 and 0 or 1
end

return runner
