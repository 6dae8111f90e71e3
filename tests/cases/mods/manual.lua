-- The examples of docs/scripting.md, and the English words of docs/first-mod.md, run as they stand there. What docs/maps.md
-- lists is known.
local menus = dofile("tests/helpers/menus.lua")
local rooms = dofile("tests/helpers/rooms.lua")

local function examples()
  local file <close> = assert(io.open("docs/scripting.md"))
  local found, page = {}, file:read("a")
  for at, code in page:gmatch("()```lua\n(.-)```") do
    local line = select(2, page:sub(1, at):gsub("\n", "")) + 1
    table.insert(found, {code = code, line = line, heading = page:sub(1, at):match(".*\n## ([^\n]*)")})
  end
  return found
end

-- What the examples speak of without making it.
local function surroundings()
  local self = Game.stage:addChild(Sprite("player/heart"))
  self.selected, self.options, self.beginChase, self.chase = 1, {"a", "b"}, function() end, function() end
  local world = setmetatable({
    self = self, sprite = self, bird = self, stage = Game.stage, timer = Game.stage.timer, player = Game.party[1],
    states = StateManager("IDLE", self), texture = self.texture, font = Assets.getFont("main"),
    name = "Bo", x = 0, y = 0, speed = 1,
    Title = Object, MyObject = Class(Object), Sign = Class(Object), super = Object,
  }, {__index = _G})
  return world
end

local function run(t, example)
  local chunk = assert(load(("\n"):rep(example.line) .. example.code, "@docs/scripting.md", "t", surroundings()))
  if example.code:find("^error") then return t.fails(chunk, "no sword for Bo") end
  local made = chunk()
  if isClass(made) and not made:includes(Cutscene) then made() end
  for _, event in ipairs({"init", "postInit"}) do Vantora.callEvent(event) end
  t.click(10, 10)
end

local function typeIntoConsole(t, example)
  local console = Console()
  for line in (example.code .. 'giveItem("manual")\nstack()\nclear()'):gmatch("[^\n]+") do console:run({line}) end
  console:update()
  local log = table.concat(t.log(), "\n")
  t.ok(not log:find("[ERROR]", 1, true), log)
  t.ok(log:find(Game.party[1].name, 1, true) and log:find(tostring(DT), 1, true) and Game.inventory:hasItem("manual"), log)
end

local cases = {blind = true}
for _, example in ipairs(examples()) do
  table.insert(cases, {
    name = ("line %d, %s"):format(example.line, example.heading),
    state = example.code:find("Game.battle.soul", 1, true) and "battle" or "game",
    run = function(t) (example.heading == "Console" and typeIntoConsole or run)(t, example) end,
  })
end

-- Loads the hooks from the page, and answers a list of the Chinese texts that are shown in spite of them.
local function translate()
  local chinese = {}
  local function note(text)
    if tostring(text):find("[\xe3-\xef]") then table.insert(chinese, text) end
  end
  Utils.hook(Graphics, "print", function(_, text) note(text) end)
  Utils.hook(Text, "textToNodes", function(read, self, text)
    note(text)
    return read(self, text)
  end)
  local page <close> = assert(io.open("docs/first-mod.md"))
  local hooks = assert(load(page:read("a"):match("```lua\n(%-%- scripts/hooks/english.lua.-)```")))
  assert(hooks(), "the registry refuses a file that returns nothing")
  return chinese
end

-- All that somebody may read, also where no case comes.
table.insert(cases, {name = "no text of the game stays Chinese", state = "game", run = function(t)
  local chinese, read = translate(), 0
  for _, folder in ipairs({"data", "src/engine/game"}) do
    for _, path in ipairs(Utils.getFilesRecursive(folder)) do
      for text in Utils.readFile(folder .. "/" .. path):gmatch('"[^"\n]*[\xe3-\xef][^"\n]*"') do
        Graphics.print(load("return " .. text)(), 0, 0)
        read = read + 1
      end
    end
  end
  t.ok(read > 50)
  t.eq(chinese, {})
end})
table.insert(cases, {name = "the menus in English", state = "game", run = function(t)
  local chinese = translate()
  for _, page in ipairs({"item", "equip", "power", "config"}) do
    menus.open(t, page)
    menus.tap(t, "confirm cancel*3")
  end
  t.eq(chinese, {})
end})
table.insert(cases, {name = "a battle in English", state = "battle", run = function(t)
  local chinese = translate()
  menus.tap(t, "right confirm confirm confirm")
  t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end, "the next turn", "confirm")
  Game.battle:setState("VICTORY")
  t.waitFor(function() return not Game.battle end, "the end", "confirm")
  t.eq(chinese, {})
end})

-- Loads an object of that kind with this property, if a value of some type will do.
local function place(kind, layer, property)
  for _, value in ipairs({"tolan", 1, true}) do
    local properties = {actor = (kind == "npc" or kind == "enemy") and "tolan" or nil, [property] = value}
    pcall(rooms.load, "room", {rooms.layer(layer, {rooms.object(kind, 100, 100, properties)})})
  end
end

table.insert(cases, {name = "no property of the page about maps counts as misspelt", state = "game", run = function(t)
  local file <close> = assert(io.open("docs/maps.md"))
  local kinds = 0
  for names, row in file:read("a"):gmatch("\n| (`[^|]*) | [^|]* | ([^\n]*)") do
    for kind in names:gmatch("`(%w+)`") do
      kinds = kinds + 1
      for property in (row .. "`cond` `flagcheck` `flagvalue` `uid` `text1_2`"):gmatch("`(!?[%w_]+)`") do
        place(kind, names:find("controller") and "controllers" or "objects", property)
      end
    end
  end
  t.ok(kinds > 20)
  t.ok(not table.concat(t.log(), "\n"):find("not one of the engine", 1, true), table.concat(t.log(), "\n"))
end})
return cases
