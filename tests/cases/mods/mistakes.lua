-- What a running mod's mistakes tell its author.
local rooms = dofile("tests/helpers/rooms.lua")
local layer, object = rooms.layer, rooms.object

local function here() return "mistakes.lua:" .. debug.getinfo(2, "l").currentline .. ": " end

local function count(t, text)
  return #Utils.filter(t.log(), function(line) return line:find(text, 1, true) end)
end

-- A case in which a tick fails. `prepare` answers a part of the message.
local function failingTick(name, prepare, mod)
  local problem
  return {name = name, mod = mod, onError = function(message) problem = problem or message end, run = function(t)
    local wanted = prepare()
    t.ticks()
    t.ok(problem and problem:find(wanted, 1, true), tostring(problem))
  end}
end

local forgotten = "this Draw.pushCanvas has no Draw.popCanvas"

return {
  state = "game",
  failingTick("a canvas that an event leaves open", function()
    function Mod:postDraw() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  failingTick("a canvas that an update leaves open", function()
    function Mod:postUpdate() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  failingTick("a canvas that an object with an effect leaves open", function()
    local object = Game.stage:addChild(Object())
    object:addFX(AlphaFX(0.5))
    function object:draw() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  {name = "what a failed drawing leaves locked is free in the next tick", onError = function() end, run = function(t)
    local object = Game.stage:addChild(Object())
    object:addFX(AlphaFX(0.5))
    function object:draw()
      self.draw = nil
      error("broken")
    end
    t.ticks(2)
    t.fails(Draw.popCanvasLocks, "pushCanvasLocks")
  end},
  failingTick("a canvas that is closed twice", function()
    function Mod:postDraw() Draw.popCanvas() end return "more often than Draw.pushCanvas"
  end),
  failingTick("an id that the engine looks for, and that is only written in the mod's files", function()
    rooms.enter({object("transition", 300, 220, {map = "sparring"})})
    return 'tests/mods/sparring/mod.json:2: Attempt to create non existent map "sparring"'
  end, "sparring"),

  {name = "what a dialogue lacks is told once, with the line that gave the text", run = function(t)
    local box = Game.stage:addChild(Textbox(56, 344, 529, 103))
    local line = here() box:setText({"[face:no/one]* A.", "* B[sound:ouhc][face:no/one][sound:ouhc]."})
    t.waitFor(function() return box.text.done end, "the end", "confirm")
    t.eq({count(t, line .. 'Texture not found: "face/no/one"'), count(t, line .. 'There is no sound "ouhc"')}, {1, 1})
    t.eq(count(t, "[WARNING]"), 2)
  end},

  {name = "what a map maker does in vain is told once, and what is right isn't", run = function(t)
    local spawn = layer("markers", {rooms.marker("spawn", 320, 240)})
    local point = {shape = "point", width = 0, height = 0, id = 5}
    Registry.registerActor("ghost", Class(Actor, "ghost"))  -- it has no picture
    Registry.registerEnemy("moth", Class(EnemyBattler, "moth"))
    for _, row in ipairs({
      {{layer("Object Layer 1", {object("", 0, 0)})}, 'layer "Object Layer 1": a layer of that name is ignored, with all its objects. Call it "objects"'},
      {{layer("walls", {object("", 0, 0)})}, 'Did you mean "collision"?'},
      {{layer("marker", {rooms.marker("spawn", 0, 0)})}, 'Did you mean "markers"?'},
      {{layer("people", {object("npc", 0, 0, {actor = "tolan"})})}, 'layer "people": a layer of that name is ignored'},
      {{layer("markers", {rooms.marker("door", 0, 0)}), layer("objects", {object("savepoint", 0, 0, {}, {id = 5})})}, 'object 5 (savepoint): it has no "marker"'},
      {{layer("collision", {object("", 300, 220)}), layer("objects", {object("savepoint", 0, 0, {}, {id = 6})})}, 'object 6 (savepoint): it has no "marker"'},
      {{layer("objects", {object("savepoint", 0, 0)})}},
      {{layer("objects", {object("interactable", 0, 0, {txet1 = "* Hi."}, {id = 7})})}, 'object 7 (interactable): the property "txet1" is not one of the engine\'s. Did you mean "text"?'},
      {{layer("objects", {object("enemy", 0, 0, {actor = "tolan", enemy = "mtoh:2"}, {id = 8})})}, 'the property "enemy" is "mtoh:2", which is no enemy. Did you mean "moth"?'},
      {{layer("objects", {object("enemy", 0, 0, {actor = "tolan", enemy = "moth:2"})})}},
      {{layer("objects", {object("toggle", 0, 0, {flag = "plot"})})}, '(toggle): there is no kind of object "toggle", so it is left out. It belongs into the layer "controllers".'},
      {{layer("controllers", {object("toggel", 0, 0, {flag = "plot"})})}, 'no kind of controller "toggel", so it is left out. Did you mean "toggle"?'},
      {{layer("controllers", {object("npc", 0, 0, {actor = "tolan"})})}, 'It belongs into the layer "objects".'},
      {{layer("objects", {object("npc", 0, 0, {actor = "ghost"})})}},
      {{spawn, layer("objects", {object("transition", 0, 0, {map = "room"}, point)})}, "object 5 (transition): it is a point"},
      {{layer("ref", {object("", 0, 0)}), layer("walls_back", {object("", 0, 0)}), layer("Object Layer 2"), spawn, layer("objects", {
        object("savepoint", 0, 0), object("interactable", 0, 0, {}, point), object("transition", 0, 0, {map = "room"})})}},
      {{layer("objects", {object("npc", 0, 0, {actor = "ghost", test = "a note", paths = 2})})}, nil, {names = "hall", lights = 3}},
      {{}, 'Map "room": the property "musci" is not one of the engine\'s. Did you mean "music"?', {musci = "town"}},
    }) do
      local before = count(t, "[WARNING]")
      for _ = 1, 2 do rooms.load("room", row[1], {properties = row[3]}) end
      t.eq(count(t, "[WARNING]") - before, row[2] and 1 or 0, row[2])
      t.ok(not row[2] or count(t, row[2]) == 1, row[2])
    end
  end},

  {name = "a definition's mistakes are told with its line", run = function(t)
    local function told(text, wanted)
      t.eq(count(t, text), wanted or 1, text .. "\n" .. table.concat(t.log(), "\n"))
    end
    local Rain = Class(Wave, "rain")
    local line = here() function Rain:onstart() end
    t.ticks()
    told(line .. 'the engine doesn\'t call "onstart". Did you mean "onStart"?')
    local Hail = Class(Wave, "hail")
    function Hail:onstart() end
    function Hail:onStart() self:onstart() end
    function Hail:start() end
    Hail.OnEnd = Hail.onEnd
    t.ticks()
    told("the engine doesn't call")

    local Stall, super = Class(Shop, "stall")
    line = here() function Stall:init() self.shop_text = "* Hm." end
    Stall() Stall()
    told(line .. "this init doesn't call super.init(self)")
    function Stall:init() super.init(self) end
    Stall()
    told("doesn't call super.init")

    line = here() local Moth, base = Class(EnemyBattler, "moth") function Moth.onAct(battler, name) return base.onAct(self, battler, name) end
    local _, problem = pcall(function() Moth():onAct(Game.party[1], "Pet") end)
    t.ok(problem:find(line .. "super.onAct needs self. Is there a dot where a colon belongs", 1, true), problem)

    function Moth:span() return 2 * self.width end
    function Moth.order() return "insects" end
    local Hawkmoth, moth = Class(Moth)
    line = here() function Hawkmoth:span() local span = moth.span() return span end
    _, problem = pcall(function() Hawkmoth():span() end)
    t.ok(problem:find(line .. "super.span needs self", 1, true), problem)
    function Hawkmoth.order() return moth.order() end
    t.eq(Hawkmoth.order(), "insects", "a function that needs no self")

    line = here() Game.world.player:walkTo("dor", 1)
    told(line .. 'Map "empty" has no marker "dor"')

    line = here() Game.world:getCharacter("mravi")
    told(line .. 'There is no actor or party member "mravi". Did you mean "marvi"?')
    for _, absent in ipairs({"carrow", "hero_of_a_library"}) do t.eq(Game.world:getCharacter(absent), nil) end
    told("There is no actor", 1)

    line = here() Draw:setColor(1, 0, 0)
    told(line .. "Draw:setColor draws in white: write Draw.setColor, with a dot")

    line = here() EnemyBattler("tolan"):registerAct("Hum", "", {"marvi", "pelam"})
    told(line .. 'The act "Hum" needs "pelam", who is no party member. Did you mean "pellam"?')

    local Pear = Class(Item, "pear")
    line = here() function Pear:init() Item.init(self) self.type = "armour" end
    t.eq(Game.inventory:addItem(Pear()), nil)
    told(line .. '"pear" has type = "armour", which no storage takes. Did you mean "armor"?')
    Game.inventory.storage_for_type.armour = "armors"
    t.ok(Game.inventory:addItem(Pear()))

    local Fly = Class(Actor, "fly")
    function Fly:init() Actor.init(self) self.path, self.default, self.width, self.height = "party/tolna/dark", "walk", 20, 20 end
    Registry.registerActor("fly", Fly)
    ActorSprite("fly")
    told('The actor "fly" has the path "party/tolna/dark", where no pictures are. Did you mean "party/tolan/dark"?')
    told("Texture not found", 0)

    Game.world:startCutscene(function(scene) scene:text("* Hi.", "", "tolan", {wait = false}) end)
    told("Texture not found", 0)

    local Empty = Class(Encounter, "nobody")
    line = here() function Empty:init() Encounter.init(self) end
    Game:encounter(Empty(), false)
    t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end, "the first turn")
    told("no enemies", 0)
    t.tap("confirm")
    told(line .. 'The encounter "nobody" has no enemies')
  end},

  {name = "a wave whose timer stands still is told of, and one whose timer runs or has nothing to do isn't", state = "battle", run = function(t)
    for number, row in ipairs({{"", true, 1}, {"", false, 0}, {"Object.update(self)", true, 0}, {"self.timer:update()", true, 0}}) do
      local code, has_jobs, told = table.unpack(row)
      local Rain, super = Class(Wave, "rain" .. number)
      function Rain:init() super.init(self) self.time = 1 end
      function Rain:onStart() if has_jobs then self.timer:every(0.1, function() end) end end
      Rain.update = load("return function(self) " .. code .. " end", "@mods/" .. Rain.id .. ".lua")()
      Registry.registerWave(Rain.id, Rain)
      Game.battle:setState("DEFENDINGBEGIN", {Rain.id})
      t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end, "the next turn")
      t.eq(count(t, Rain.id .. ".lua:1: this update doesn't call super.update(self)"), told, code)
    end
  end},

  {name = "an error tells of the mistake behind it", run = function(t)
    local Hooked, old = Utils.hookScript("Player")
    function Hooked:update() old:update() end
    t.fails(function() Game.world.player:update() end, "called on a table: write object:name(), or super.name(self) with a dot")
    for _, call in ipairs({function() Registry:createItem("manual") end, function() Utils:random(3) end}) do
      t.fails(call, "s there a colon where a dot belongs?")
    end
    t.fails(function() Game.party = {"tolan"} end, here() .. "GameState.party must be a list of PartyMember, not a list of texts")
    t.fails(function() Class(Object):include(Mixin) end, here() .. "include needs a class, not nil")
    local line = here() local Moth = Class(EnemyBattler, "moth") function Moth:onAct() self:addMercy(100) end
    t.fails(function() Moth():onAct() end, line .. 'this battler has no sprite yet: call self:setActor("...") in its init')
    line = here() function Moth:init() EnemyBattler.init(self) end
    t.fails(function() Moth():hurt(5) end, line .. "this battler has no sprite yet")
  end},

  {name = "tracebacks call methods by their names", run = function(t)
    local Lamp = Class(Object)
    function Lamp:update() Vantora.callEvent("postInit") end
    local trace
    function Mod:postInit() trace = debug.traceback("why") end
    Lamp():fullUpdate()
    t.ok(trace:find("^why\nstack traceback:\n[^\n]*in method 'postInit'\n.*in method 'update'\n"), trace)
    local function sink(depth) return depth > 0 and sink(depth - 1) or Vantora.callEvent("postInit") or true end
    function Mod:outermost() sink(40) end
    coroutine.wrap(function() Vantora.callEvent("outermost") end)()
    t.ok(trace:find("skipping.*in method 'outermost'"), trace)
  end},

  {name = "the game goes on when an object is refused as the child of its child", run = function(t)
    t.fails(function() Game.world.player:addChild(Game.world) end, "the child of one that it holds")
    t.fails(function() Game.world:setParent(Game.world.player) end, "the child of one that it holds")
    t.eq(Game.world.parent, Game.stage)
    t.ticks()
  end},
}
