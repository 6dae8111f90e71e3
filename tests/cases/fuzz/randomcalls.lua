-- Calls everything that scripts can reach with whatever comes to hand. Whatever a script does, it gets an error at
-- most: this case fails by taking the program with it. After a crash, FUZZ_LOG=FILE names the call that did it.
--
-- It begins with a census, which fails where a class has no object in any scene and can't be made either: give a new
-- class a line in `recipes`, or a scene.
--
-- FUZZ_SEED=n takes another way each time, through the services' changes of lasting state too: play it by itself.
-- FUZZ_STEPS=n makes it longer; but it wrecks the classes as it goes, so many seeds find more than one long walk.
-- FUZZ_REACH=1 counts what it called, and lists the classes that it called no object of.
local common = dofile("tests/helpers/common.lua")
local seed = os.getenv("FUZZ_SEED")
local steps = tonumber(os.getenv("FUZZ_STEPS") or 2500)
local log = os.getenv("FUZZ_LOG") and io.open(os.getenv("FUZZ_LOG"), "w")

local function note(line)
  if log then log:write(line, "\n"):flush() end
end

-- The walk replaces globals and fields under its own feet: it keeps to what it had at the start.
local _G, pcall, clock, hook, create, resume = _G, pcall, os.clock, debug.sethook, coroutine.create, coroutine.resume
local find, metatable, isClass, Object, Stage, Draw, Graphics = string.find, getmetatable, isClass, Object, Stage, Draw, Graphics

-- Each step and each hook has dice of its own: what one of them does differently in another run, because tables have
-- another order there, doesn't shift the numbers of all that follow.
local function dice(number)
  local state = (math.floor(tonumber(seed) or 1) * 7919 + 13 ~ number << 24) * 0x9E3779B97F4A7C15
  state = state ~ state >> 31
  return function(n)
    state = state * 6364136223846793005 + 1442695040888963407
    return (state >> 33) % n + 1
  end
end
local random = dice(0)
local function pick(list) return list[random(#list)] end

-- In the same order in every run.
local function keysOf(holder)
  local keys = {}
  for key in pairs(holder) do
    if type(key) == "string" or type(key) == "number" then keys[#keys + 1] = key end
  end
  table.sort(keys, function(a, b) return tostring(a) < tostring(b) end)
  return keys
end

-- --- what there is to call

local function set(...)
  local made = {}
  for _, value in ipairs({...}) do made[value] = true end
  return made
end
local outside = set("quit", "errorHandler", "openDocumentation", "fetch", "start", "fetchCurrentCommit", "fetchLatestCommit", "fetchTrimmedCommit")
local harmless = set("Utils", "Draw", "Graphics", "CollisionUtil", "Random", "Ease")
local language = set(io, os, debug, package, math, string, table, utf8, coroutine, Cases, _G)

local targets, target_of = {}, {}  -- every function once, and the same by the function
local classes, name_of, methods_of = {}, {}, {}  -- a class's methods are in two lists: `all`, and its `own`
local free_functions, functions_of = {}, {}  -- of services and utilities, and the same by their name

local function targetsIn(path, owner, members)
  local names, found = {}, {}
  for name, member in pairs(members) do
    if type(name) == "string" and type(member) == "function" and not outside[name] then names[#names + 1] = name end
  end
  table.sort(names)
  for i, name in ipairs(names) do
    local call = owner[name]
    if not target_of[call] then
      target_of[call] = {name = name, call = call, kinds = {}, path = path}
      targets[#targets + 1] = target_of[call]
    end
    found[i] = target_of[call]
  end
  return found
end

local function addClass(name, class)
  local all, base = targetsIn(name, class, class), class.__includes[1] or {}
  local own = Utils.filter(all, function(target) return base[target.name] ~= target.call end)
  classes[#classes + 1], name_of[class], methods_of[class] = class, name, {all = all, own = own[1] and own or all}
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
    if class == value then addClass(name, class)
    elseif (seed or harmless[name]) and not (class and _G[Utils.getClassName(value)] == class) then
      functions_of[name] = targetsIn(name, value, type(class) == "table" and class or value)
      Utils.merge(free_functions, functions_of[name])
    end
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
local ids = {"tolan", "marvi", "dummy", "room1", "room2", "mousehole", "ultimate_candy", "items", "storage", "basic", "smallbullet", "spawn", "left", "idle",
  "walk", "bar", "MENU", "DEFENDING", "ATTACKING", "VICTORY", "SPARE", "ACT"}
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
  if kind <= 11 then return pick(kind == 10 and texts or ids) end
  if kind <= 14 then return pick(met) end
  if kind == 15 then return pick(classes) end
  if kind == 16 then return pick(callbacks)() end
  if kind == 17 then return pick({deep, loop, {{0, 0}, {20, 0}, {20, 20}}, setmetatable({}, {__index = function() return 1 end, __len = function() return 1e15 end})}) end
  local made = {}
  for i = 1, depth < 3 and random(5) - 1 or 0 do made[kind == 18 and i or pick(names)] = any(depth + 1) end
  return made
end

local living = {}  -- the objects of the scene that runs
local reached = {}  -- the classes of which an object was called

-- The metatable of an object is its class, and that of a class is true.
local function isA(object, class)
  local own = metatable(object)
  local above = type(own) == "table" and own.__includes_all
  return type(above) == "table" and rawget(above, class)
end

-- The engine's class that an object is of, or that its own class is made from.
local function classOf(object)
  local class = metatable(object)
  while type(class) == "table" and not name_of[class] do class = type(class.__includes) == "table" and rawget(class.__includes, 1) end
  return name_of[class] and class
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

-- For the classes that common arguments don't make, or make only an empty shell of.
local recipes = {
  AfterImage = function() return AfterImage(Sprite("player/heart")) end,
  BezierCurve = function() return BezierCurve({0, 0, 20, 40, 40, 0}) end,
  PolygonCollider = function() return PolygonCollider(Object(), {{0, 0}, {20, 0}, {20, 20}}) end,
  ToggleController = function() return ToggleController({flag = "lever", target = {id = 1}}) end,
  GradientFX = function() return GradientFX({1, 0, 0}, {0, 0, 1}) end,
  Video = function() return Video("bar", true) end,
  VideoStream = function() return Assets.newVideo("bar", true) end,
  Texture = function() return Assets.getTexture("player/heart") end,
  PictureData = function() return Assets.getTextureData("player/heart") end,
  Canvas = function() return Graphics.newCanvas(32, 32) end,
  Quad = function() return Graphics.newQuad(0, 0, 8, 8, 16, 16) end,
  Font = function() return Assets.getFont("main") end,
  Sound = function() return Assets.newSound("ui_select") end,
  Shader = function() return Vantora.Shaders.GradientH end,
}

local make
local hopeless = {}  -- the classes that can't be made in this scene

local function instance(class, depth)
  return random(4) > 1 and findLiving(class) or findMet(class) or make(class, depth or 1) or findLiving(class)
end

-- Follows the recipe, or tries what constructors commonly take, and mends each argument that is complained of.
function make(class, depth)
  if hopeless[class] then return end
  local cooked, made = pcall(recipes[name_of[class]])
  if cooked and made then keep(made) return made end
  local event = {x = 300, y = 200, width = 40, height = 40, properties = {actor = "tolan", shop = "mousehole", map = "room2"}}
  local usual = {{}, {0, 0, 10, 10}, {nil, 0, 0, 10, 10}, {"player/heart"}, {"tolan", 300, 200}, {event}, {300, 200, 40, 40, event.properties},
    {{"a", "b"}, 1}, {function(cutscene) cutscene:wait(60) end}, {pick(met)}}
  for _, arguments in ipairs(depth < 3 and usual or {}) do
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
  hopeless[class] = depth < 3
end

-- A value of the kind that an earlier error asked for.
local function fitting(kind)
  if not kind or random(8) == 1 then return any(0) end
  if find(kind, "^a number") then return random(3) == 1 and pick(numbers) or random(40) - 5 end
  if find(kind, "^a text") then return pick(random(2) == 1 and texts or ids) end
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

local busy  -- the engine is at work, not the walk

local function try(what, call, ...)
  note(what)
  local routine, began, rounds = create(function(...) return call(...) end), clock(), 0
  hook(routine, function()  -- counted, so that it ends at the same place on any machine; the clock is for slow native work
    rounds = rounds + 1
    if rounds > 20 or clock() - began > 10 then error("takes too long", 0) end
  end, "", 100000)
  busy = true
  local fine, result = resume(routine, ...)
  busy = false
  if clock() - began > 0.2 then note(("slow, %.1f s: %s"):format(clock() - began, what)) end
  if fine then keep(result) return true end
  return false, result
end

-- Calls it again with what it asks for, as long as it tells. A method gets its object first.
local function visit(target, path, object)
  for _ = 1, 6 do
    local count = math.max(random(6) - 1, #target.kinds)
    given = {}
    for i = 1, count do given[i] = fitting(target.kinds[i]) end
    local text = (path or target.path) .. (object and ":" or ".") .. target.name .. "("
    for i = 1, log and count or 0 do text = text .. (i > 1 and ", " or "") .. describe(given[i]) end
    text = text .. ")"
    local fine, problem
    if object then fine, problem = try(text, target.call, object, table.unpack(given, 1, count))
    else fine, problem = try(text, target.call, table.unpack(given, 1, count)) end
    target.tried, target.done = true, target.done or fine
    local number, kind = complaint(problem)
    if not number or target.kinds[number] == kind then return end
    for i = #target.kinds + 1, number do target.kinds[i] = "anything" end
    target.kinds[number] = kind
  end
end

-- Writes a field of the object, or of a record or list in it. A wrong kind is mostly refused at once: what does harm is a
-- number where a number was.
local function change(object, path)
  local listed, own = pcall(keysOf, object)
  local name = listed and own[1] and random(6) > 1 and pick(own) or pick(names)
  local _, old = pcall(function() return object[name] end)
  path = path .. "." .. name
  if type(old) == "table" and not metatable(old) and not language[old] and #path < 80 and random(3) > 1 then return change(old, path) end
  local value = type(old) == "number" and random(4) > 1 and pick(numbers) or any(0)
  try(path .. " = " .. describe(value), function() object[name] = value end)
end

-- Many numbers at once, down to the records in its lists.
local function distort(holder, number, depth)
  for _, name in ipairs(keysOf(holder)) do
    local old = holder[name]
    if type(old) == "number" and random(3) == 1 then holder[name] = number
    elseif type(old) == "table" and not metatable(old) and not language[old] and depth < 3 then distort(old, number, depth + 1) end
  end
end

-- A few things in a row happen to one object: what one of them leaves behind, the next one meets.
local function bother(class)
  local path, methods = name_of[class], methods_of[class]
  note("an object of " .. path)
  local object = instance(class)
  if not object then return end
  reached[class] = true
  local number = random(6) == 1 and pick(numbers)
  if number then try(path .. "'s numbers = " .. number, distort, object, number, 1) end
  for _ = 1, random(number and 8 or 3) do
    if random(3) == 1 then change(object, path)
    else visit(pick(random(4) > 1 and methods.own or methods.all), path, object) end
  end
  if random(2) == 1 then try(path .. ":update()", function() object:update() end) end
  if random(2) == 1 then try(path .. ":draw()", function() object:draw() end) end
end

-- A hook as careless mods write them: now and then it forgets to call what it replaced or to answer, or removes its
-- object in the middle of the engine's call.
local function careless(path, orig)
  local roll = dice(random(1 << 30))
  local function answer(slip, ...)  -- an object that isn't there does the most harm
    if slip > 145 or slip > 135 and type((...)) == "table" then return note("  no answer: " .. path) end
    return ...
  end
  return function(...)
    local slip, self = busy and roll(150) or 0, ...
    if slip == 1 then return note("  skipped: " .. path) end
    if slip == 2 and isA(self, Object) then
      note("  removed in " .. path)
      self:remove()
    end
    return answer(slip, orig(...))
  end
end

local meddled = {}  -- what to put back

-- Such hooks on a third of everything.
local function meddle()
  local function hookSome(path, owner, list, heirs)
    for _, target in ipairs(Utils.filter(list, function() return random(3) == 1 end)) do
      local name, orig = target.name, owner[target.name]
      local replacement = careless(path .. "." .. name, orig)
      for _, holder in ipairs({owner, table.unpack(heirs)}) do
        if holder[name] == orig then holder[name], meddled[#meddled + 1] = replacement, {holder, name, orig} end
      end
    end
  end
  for _, class in ipairs(classes) do hookSome(name_of[class], class, methods_of[class].own, class.__includers) end
  for _, name in ipairs({"Assets", "Registry", "Input", "Draw", "Graphics"}) do hookSome(name, _G[name], functions_of[name] or {}, {}) end
end

local function stopMeddling()
  for i = #meddled, 1, -1 do
    local holder, name, orig = table.unpack(meddled[i])
    holder[name], meddled[i] = orig, nil
  end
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

local function openRecruits()
  Registry.registerRecruit("dummy", (Class(Recruit, "dummy")))
  Game:initRecruits()
  Game:getRecruit("dummy"):setRecruited(true)
  Game.world:openMenu(RecruitMenu())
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
  inWorld("room1", openRecruits),
  inMainMenu("OPTIONS"),
  inMainMenu("MODCREATE"),
  inMainMenu("CONTROLS"),
}

-- Every object that can be reached from the root through fields and lists.
local function collect(root)
  local found, known, next_one = {root}, {[root] = true}, 1
  while found[next_one] do
    for _, key in ipairs(keysOf(found[next_one])) do
      local value = found[next_one][key]
      if type(value) == "table" and not known[value] and not language[value] and metatable(value) ~= true then
        known[value] = true
        found[#found + 1] = value
      end
    end
    next_one = next_one + 1
  end
  return Utils.filter(found, classOf)
end

local scene_root

local function setScene(scene)
  if not pcall(Vantora.setState, {}) then Cases.dropState() end
  local fine, root = pcall(scene)
  local objects = Cases.countObjects()  -- the collector's share of a tick is too small for the garbage of twenty steps
  if log then
    note(("scene %s after %.1f s: %d objects, %d KB in scripts, %s KB in all")
      :format(fine and "set" or tostring(root), clock(), objects, collectgarbage("count") // 1, Cases.residentKilobytes() or "?"))
  end
  scene_root, hopeless = fine and root, {}
  for _ = 1, scene_root and 20 or 0 do coroutine.yield() end
  local collected, found = pcall(collect, scene_root or {})
  living = collected and found or {}
  for _ = 1, living[1] and 20 or 0 do keep(pick(living)) end
  return fine
end

local function namesWithout(found)
  local missed = {}
  for _, class in ipairs(classes) do missed[#missed + 1] = not found[class] and name_of[class] or nil end
  return table.concat(missed, " ")
end

local function takeCensus(t)
  local found = {}
  for _, scene in ipairs(scenes) do
    setScene(scene)
    for _, class in ipairs(classes) do found[class] = found[class] or findLiving(class) or make(class, 1) end
  end
  t.eq(namesWithout(found), "", "classes that need a recipe or a scene in this file")
end

local function tellReach()
  local tried, done = 0, 0
  for _, target in ipairs(targets) do tried, done = tried + (target.tried and 1 or 0), done + (target.done and 1 or 0) end
  print(("%d functions, %d called, %d of them without an error."):format(#targets, tried, done))
  print(("%d classes. No object of: %s"):format(#classes, namesWithout(reached)))
end

local keys = {"confirm", "confirm", "cancel", "up", "down", "left", "right"}

-- A tick of the scene. In the main menu a key could open a folder on the desktop.
local function tick(t)
  local key = pick(keys)
  local pressed = scene_root ~= MainMenu and pcall(t.press, key)
  note("a tick with " .. key)
  busy = true
  coroutine.yield()
  busy = false
  if pressed then pcall(t.release, key) end
end

local function walk(t)
  hook()  -- each call has its own limit
  gather()
  local quit, returnToMenu = Vantora.quit, Vantora.returnToMenu
  local globals, habitable = nil, true
  local function moveIn()
    function Vantora.quit() end  -- methods may ask for these two, and the scenes need the mod
    function Vantora.returnToMenu() end
    common.load(t, "tests/mods/film", "videos", "")
    globals = Utils.copy(_G)
  end
  local function moveInAgain()  -- the assets or the registry are gone
    tidy()
    Vantora.setState("MainMenu")
    t.reenterMod()
    moveIn()
  end
  moveIn()
  keep(Object(0, 0, 10, 10))
  takeCensus(t)
  local sources = {{path = "_G", name = "Class", call = Class, kinds = {}}}
  for _, class in ipairs(classes) do sources[#sources + 1] = {path = "_G", name = name_of[class], call = class, kinds = {}} end
  for step = 1, steps do
    random = dice(step)
    if step % steps_per_scene == 1 then
      local scene = scenes[(step // steps_per_scene + (tonumber(seed) or 0)) % #scenes + 1]
      stopMeddling()
      if not setScene(scene) and habitable then
        habitable = pcall(moveInAgain)  -- a seed may wreck the loader too: then it walks on without scenes
        if habitable then setScene(scene) end
      end
      for _, class in ipairs(classes) do
        if not reached[class] then bother(class) end
      end
      if random(2) == 1 then
        pcall(meddle)
        for _ = 1, 20 do tick(t) end  -- while the scene is still whole
      end
    end
    local kind = random(20)
    if kind <= 6 then bother(pick(classes))
    elseif kind <= 12 then bother(classOf(living[1] and pick(living)) or pick(classes))
    elseif kind <= 14 then visit(pick(free_functions))
    elseif kind <= 15 then visit(pick(targets))  -- a method too, without its object
    elseif kind <= 17 then visit(pick(sources))
    elseif kind == 18 then
      local object = pick(met)
      if metatable(object) and object.__index ~= object then pcall(change, object, "something") end
    elseif kind == 19 then play()
    else tick(t) end
    if step % 50 == 0 then
      for name, value in pairs(globals) do
        if not rawequal(_G[name], value) then pcall(function() _G[name] = value end) end
      end
    end
  end
  stopMeddling()
  if os.getenv("FUZZ_REACH") then tellReach() end
  pcall(tidy)
  Vantora.quit, Vantora.returnToMenu = quit, returnToMenu
end

return {
  mod = "example", blind = true,  -- a named mod is left afterwards, and what the walk broke is whole again
  {name = "nothing that a script does ends the program", run = walk, minutes = 3 + steps / 2000, onError = function() end},
}
