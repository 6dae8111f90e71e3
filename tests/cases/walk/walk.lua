-- Calls everything that scripts can reach with whatever comes to hand. Whatever a script does, it gets an error at
-- most: this case fails by taking the program with it. After a crash, WALK_LOG=FILE names the call that did it.
--
-- WALK_SEED=n takes another way each time, through the services' changes of lasting state too: play it by itself.
-- WALK_STEPS=n makes it longer. WALK_REACH=1 lists the classes that it found no object of, and counts what it called.
local seed = os.getenv("WALK_SEED")
local steps = tonumber(os.getenv("WALK_STEPS") or 2500)
local log = os.getenv("WALK_LOG") and io.open(os.getenv("WALK_LOG"), "w")

-- The walk replaces globals and fields under its own feet: it keeps to what it had at the start.
local _G, pcall, clock, hook, create, resume = _G, pcall, os.clock, debug.sethook, coroutine.create, coroutine.resume
local find, metatable, isClass, Object, Stage, Draw, Graphics = string.find, getmetatable, isClass, Object, Stage, Draw, Graphics

local state = math.floor(tonumber(seed) or 1) * 7919 + 13
local function random(n)
  state = state * 6364136223846793005 + 1442695040888963407
  return (state >> 33) % n + 1
end
local function pick(list) return list[random(#list)] end

-- --- what there is to call

local function set(...)
  local made = {}
  for _, value in ipairs({...}) do made[value] = true end
  return made
end
local outside = set("quit", "errorHandler", "openDocumentation", "fetch", "start", "fetchCurrentCommit", "fetchLatestCommit", "fetchTrimmedCommit")
local harmless = set("Utils", "Draw", "Graphics", "CollisionUtil", "Random", "Ease")
local language = set(io, os, debug, package, math, string, table, utf8, coroutine, Cases, _G)

local targets, classes, seen = {}, {}, {}

local function addMembers(path, owner, members)
  local names = {}
  for name, member in pairs(members) do
    if type(name) == "string" and type(member) == "function" then names[#names + 1] = name end
  end
  table.sort(names)
  for _, name in ipairs(names) do
    local call = owner[name]
    if not seen[call] and not outside[name] then
      seen[call] = true
      targets[#targets + 1] = {name = path .. "." .. name, call = call, class = isClass(owner) and owner.__index == owner and owner}
    end
  end
end

local function gather()
  local names = {}
  for name, value in pairs(_G) do
    if type(value) == "table" and not language[value] then names[#names + 1] = name end
  end
  table.sort(names)
  for _, name in ipairs(names) do
    local value = _G[name]
    local class = isClass(value) and value.__index
    if class == value then classes[#classes + 1] = value end
    if class == value or seed or harmless[name] then addMembers(name, value, type(class) == "table" and class or value) end
  end
end

-- --- what they are given

local met = {}  -- objects and tables from earlier calls
local function keep(value)
  if type(value) == "table" and not language[value] then met[#met < 60 and #met + 1 or random(60)] = value end
end

local numbers = {0, 1, 2, 3, 0.5, 10, 640, 255, -1, -0.5, 65536, 1e9, -1e9, 2^31, 2^53, math.maxinteger, math.mininteger, 1/0, -1/0, 0/0, 1e300, 1e-300}
local texts = {"", "a", "confirm", "fill", "player/heart", "ui_select", "main", "in-quad", "a\0b", "\0", "\xff\xfe\x80", "é", "%d %s", "[a-", "children", "-3",
  "1e999", "[color:red]x[wait:5]", "[offset:1e9,nan]a", "../..", "#FF8000", ("long "):rep(2000), ("[x]"):rep(500)}
local names = {"x", "y", "parent", "children", "layer", "physics", "color", "alpha", "scale_x", "width", "collider", "stage", "camera", "draw", "update", "onRemove",
  "onAdd", "timer", "target", "draw_fx", "timescale", "text", "font", "time", "ease", "speed", "after", "id"}
local deep, loop = {}, {1, 2}
do
  local at = deep
  for _ = 1, 250 do at[1] = {} at = at[1] end
  loop[3], loop.self = loop, loop
end

local given  -- to the call under way
local callbacks = {
  function() return function() error("from a callback") end end,
  function() return function() error() end end,
  function() return function(...) return coroutine.yield(...) end end,
  function() return function(...) return ... end end,
  function()
    local object = pick(met)
    return function() object:remove() end
  end,
  function()
    local lists, grows = given, random(2) == 1
    return function(...)
      for _, list in pairs(lists) do
        if type(list) == "table" and not isClass(list) and #list < 1000 then list[grows and #list + 1 or #list] = grows and 1 or nil end
      end
      return ...
    end
  end,
}

local function any(depth)
  local kind = random(20)
  if kind <= 2 then return nil end
  if kind == 3 then return random(2) == 1 end
  if kind <= 7 then return random(20) end
  if kind <= 9 then return pick(numbers) end
  if kind <= 11 then return pick(texts) end
  if kind <= 14 then return pick(met) end
  if kind == 15 then return pick(classes) end
  if kind == 16 then return pick(callbacks)() end
  if kind == 17 then return pick({deep, loop, {{0, 0}, {20, 0}, {20, 20}}, setmetatable({}, {__index = function() return 1 end, __len = function() return 1e15 end})}) end
  local made = {}
  for i = 1, depth < 3 and random(5) - 1 or 0 do made[kind == 18 and i or pick(names)] = any(depth + 1) end
  return made
end

local living = {}  -- the objects of the scene that runs
local reached = {}  -- the classes of which there was an object

local function isA(object, class)
  local fine, is = pcall(function() return object.__index ~= object and object:includes(class) end)
  return fine and is
end

local function findLiving(class)
  local found = {}
  for _, object in ipairs(living) do
    if isA(object, class) then found[#found + 1] = object end
  end
  return found[1] and pick(found)
end

local function findMet(class)
  for _ = 1, 8 do
    local object = pick(met)
    if isA(object, class) then return object end
  end
end

-- Which argument an error is about, and what it should have been.
local function complaint(problem)
  if type(problem) == "table" then problem = rawget(problem, "msg") end
  if type(problem) ~= "string" then return end
  local number, kind = problem:match("argument (%d+) must be (.-), not")
  return tonumber(number), kind
end

local make

local function instance(class, depth)
  local object = random(4) > 1 and findLiving(class) or findMet(class) or make(class, depth or 1) or findLiving(class)
  reached[class] = reached[class] or object ~= nil
  return object
end

-- Tries what constructors commonly take, and mends each argument that is complained of.
function make(class, depth)
  local event = {x = 300, y = 200, width = 40, height = 40, properties = {actor = "tolan", shop = "mousehole", map = "room2"}}
  local common = {{}, {0, 0, 10, 10}, {nil, 0, 0, 10, 10}, {"player/heart"}, {"tolan", 300, 200}, {event}, {300, 200, 40, 40, event.properties},
    {{"a", "b"}, 1}, {function(cutscene) cutscene:wait(60) end}, {pick(met)}}
  for _, arguments in ipairs(depth < 3 and common or {}) do
    for _ = 1, 6 do
      local fine, made = pcall(class, table.unpack(arguments, 1, 8))
      if fine then keep(made) return made end
      local number, kind = complaint(made)
      if not number then break end
      local wanted = _G[kind:match("an object of (%w+)")]
      arguments[number] = wanted and instance(wanted, depth + 1) or find(kind, "^a number") and 10 or find(kind, "^a text") and "tolan"
        or find(kind, "^a function") and function() end or {}
    end
  end
end

-- A value of the kind that an earlier error asked for.
local function fitting(kind)
  if not kind or random(8) == 1 then return any(0) end
  if find(kind, "^a number") then return random(3) == 1 and pick(numbers) or random(40) - 5 end
  if find(kind, "^a text") then return pick(texts) end
  if find(kind, "^a list") then return pick({{}, {1, 2, 3}, loop, deep, {{0, 0}, {20, 0}, {20, 20}}}) end
  local class = _G[kind:match("an object of (%w+)")]
  if class then return instance(class) end
  return any(0)
end

-- --- the walk

local function describe(value)
  if type(value) == "string" then return ("%q"):format(value:sub(1, 40)) end
  return type(value) == "table" and "table" or tostring(value)
end

local function try(what, call, ...)
  if log then log:write(what, "\n") log:flush() end
  local routine, began = create(function(...) return call(...) end), clock()
  hook(routine, function()
    if clock() - began > 1 then error("takes too long", 0) end
  end, "", 100000)
  local fine, result = resume(routine, ...)
  if fine then keep(result) return true end
  return false, result
end

-- Calls it again with what it asks for, as long as it tells.
local function visit(target)
  target.kinds = target.kinds or {}
  for _ = 1, 6 do
    local count = math.max(random(6) - 1, #target.kinds)
    given = {}
    for i = 1, count do given[i] = fitting(target.kinds[i]) end
    local text = target.name .. "("
    for i = 1, log and count or 0 do text = text .. (i > 1 and ", " or "") .. describe(given[i]) end
    text = text .. ")"
    local fine, problem
    if target.class and random(12) > 1 then fine, problem = try(text, target.call, instance(target.class), table.unpack(given, 1, count))
    else fine, problem = try(text, target.call, table.unpack(given, 1, count)) end
    target.tried, target.done = true, target.done or fine
    local number, kind = complaint(problem)
    if not number or target.kinds[number] == kind then return end
    for i = #target.kinds + 1, number do target.kinds[i] = "anything" end
    target.kinds[number] = kind
  end
end

local function change(object)
  local own = {}
  pcall(function()
    for name in pairs(object) do
      if type(name) == "string" then own[#own + 1] = name end
    end
  end)
  table.sort(own)
  local name, value = own[1] and random(3) > 1 and pick(own) or pick(names), any(0)
  try("set " .. name, function() object[name] = value end)
end

-- A tick of a stage with whatever was met on it.
local function play()
  local fine, stage = pcall(Stage)
  if not fine then return end
  for _ = 1, 10 do
    local object = pick(met)
    try("addChild", function() stage:addChild(object) end)
  end
  try("update", function() stage:update() end)
  try("draw", function()
    Draw.pushCanvas(SCREEN_CANVAS)
    stage:draw()
  end)
  pcall(Draw._clearStacks)
  pcall(Graphics.reset)
  pcall(Graphics.setCanvas)
end

-- Whoever draws or listens next finds what they expect.
local function tidy()
  if not pcall(Vantora.setState, {}) then Cases.dropState() end
  repeat until not pcall(Draw.popCanvasLocks)
  Draw._clearStacks()
  Graphics.reset()
  Graphics.setCanvas()
  Graphics.setShader()
  Graphics.setStencilTest()
  Graphics.setBlendMode("alpha")
  Graphics.setLineWidth(1)
  Graphics.setPointSize(1)
  Vantora.resetConstants()
  OVERLAY_OPEN = false  -- a console was opened
  Vantora.clearModState()  -- the engine's classes are whole again
end

-- --- the scenes that it happens in. The walk soon wrecks them, so each is set anew after some steps

local steps_per_scene = 140

local function inWorld(map, and_then)
  return function()
    Vantora.resetGame()
    Vantora.setState("Game", nil, nil, false)
    Game.world:loadMap(map)
    if and_then then and_then() end
    return Game
  end
end

local function inBattle(state, and_then)
  return inWorld("room2", function()
    Game:encounter("dummy", "ACTIONSELECT")
    Game.battle:setState(state)
    if and_then then and_then(Game.battle) end
  end)
end

local function inMainMenu(screen)
  return function()
    Vantora.setState("MainMenu")
    MainMenu:setState(screen, "keyboard")
    return MainMenu
  end
end

local function openComponents()
  local menu = EasingSoulMenuComponent(FixedSizing(400, 300))
  menu:setLayout(VerticalLayout())
  for _, item in ipairs({BooleanMenuItemComponent(true), ArrowListMenuItemComponent({"a", "b"}, 1), TextInputMenuItemComponent()}) do
    menu:addChild(item)
  end
  Game.world:openMenu(menu):setFocused()
end

local scenes = {
  function() end,
  inWorld("room1", function() Game.world:showText("* Hello.") end),
  inWorld("room2", function() Game.world:openMenu() end),
  inWorld("room1", function()
    Game:setLight(true)
    Game.world:openMenu()
  end),
  inWorld("room1", function() Game:enterShop("mousehole") end),
  inWorld("room1", function() Game:gameOver(320, 240) end),
  inBattle("ACTIONSELECT"),
  inBattle("ENEMYDIALOGUE"),
  inBattle("DEFENDINGBEGIN"),
  inWorld("room1", function() Game.world:openMenu(DarkStorageMenu()) end),
  inWorld("room1", function() Game:startLegend(function(cutscene) cutscene:wait(60) end) end),
  inWorld("room1", function()
    Game:setPartyMembers("tolan", "marvi")
    Game.world:addChild(DarkTransition(240))
  end),
  inBattle("ACTIONSELECT", function(battle) battle:startCutscene(function(cutscene) cutscene:wait(60) end) end),
  inWorld("room1", openComponents),
  inMainMenu("OPTIONS"),
  inMainMenu("MODCREATE"),
  inMainMenu("CONTROLS"),
}

-- In the same order in every run.
local function valuesOf(holder)
  local keys, values = {}, {}
  for key in pairs(holder) do
    if type(key) == "string" or type(key) == "number" then keys[#keys + 1] = key end
  end
  table.sort(keys, function(a, b) return tostring(a) < tostring(b) end)
  for i, key in ipairs(keys) do values[i] = holder[key] end
  return values
end

-- Every object that can be reached from the root through fields and lists.
local function collect(root)
  local found, known, next_one = {root}, {[root] = true}, 1
  while found[next_one] do
    for _, value in ipairs(valuesOf(found[next_one])) do
      if type(value) == "table" and not known[value] and not language[value] and rawget(value, "__index") ~= value then
        known[value] = true
        found[#found + 1] = value
      end
    end
    next_one = next_one + 1
  end
  return Utils.filter(found, isClass)
end

local scene_root

local function setScene(scene)
  if not pcall(Vantora.setState, {}) then Cases.dropState() end
  local fine, root = pcall(scene)
  if log then log:write("scene: ", fine and "set" or tostring(root), "\n") end
  scene_root = fine and root
  for _ = 1, scene_root and 20 or 0 do coroutine.yield() end
  local collected, objects = pcall(collect, scene_root or {})
  living = collected and objects or {}
  for _ = 1, living[1] and 20 or 0 do keep(pick(living)) end
end

local function tellReach()
  local missed, tried, done = {}, 0, 0
  for _, target in ipairs(targets) do
    tried, done = tried + (target.tried and 1 or 0), done + (target.done and 1 or 0)
    if reached[target.class] == false then missed[target.name:match("^%w+")] = true end
  end
  print(("%d functions, %d called, %d of them without an error. No object of:"):format(#targets, tried, done))
  for name in pairs(missed) do io.write(name, " ") end
  print()
end

local keys = {"confirm", "confirm", "cancel", "up", "down", "left", "right"}

-- A tick of the scene. In the main menu a key could open a folder on the desktop.
local function tick(t)
  local key = pick(keys)
  local pressed = scene_root ~= MainMenu and pcall(t.press, key)
  coroutine.yield()
  if pressed then pcall(t.release, key) end
end

local function walk(t)
  hook()  -- each call has its own limit
  gather()
  local quit, returnToMenu = Vantora.quit, Vantora.returnToMenu
  function Vantora.quit() end  -- methods may ask for these two, and the scenes need the mod
  function Vantora.returnToMenu() end
  keep(Object(0, 0, 10, 10))
  local sources = {{name = "Class", call = Class}}
  for _, class in ipairs(classes) do sources[#sources + 1] = {name = "new", call = class} end
  local globals = {}
  for name, value in pairs(_G) do globals[name] = value end
  for step = 1, steps do
    if step % steps_per_scene == 1 then
      setScene(scenes[step // steps_per_scene % #scenes + 1])
    end
    local kind = random(20)
    if kind <= 14 then visit(pick(targets))
    elseif kind <= 16 then visit(pick(sources))
    elseif kind <= 18 then
      local object = pick(met)
      if metatable(object) and object.__index ~= object then pcall(change, object) end
    elseif kind == 19 then play()
    else tick(t) end
    if step % 50 == 0 then
      for name, value in pairs(globals) do
        if not rawequal(_G[name], value) then pcall(function() _G[name] = value end) end
      end
    end
  end
  if os.getenv("WALK_REACH") then tellReach() end
  pcall(tidy)
  Vantora.quit, Vantora.returnToMenu = quit, returnToMenu
end

return {
  mod = "example", blind = true,  -- a named mod is left afterwards, and what the walk broke is whole again
  {name = "nothing that a script does ends the program", run = walk, onError = function() end},
}
