-- Registers scripts that lie nowhere but here: a mod's, and those of one library.
local function register(scripts, library)
  Mod = Mod or {
    info = {path = "mods/m", lib_order = {"lib"}, script_chunks = {}},
    libs = {lib = {info = {id = "lib", script_chunks = {}}}},
  }
  Mod.info.script_chunks = scripts
  Mod.libs.lib.info.script_chunks = library or {}
  Registry.initialize()
end

local function leave()
  Mod = nil
  Vantora.clearModHooks()
  Vantora.clearModSubclasses()
  Registry.restoreOverridenGlobals()
  Registry.initialize()
end

local function makes(...)
  local arguments = table.pack(...)
  return function() return (Class(table.unpack(arguments, 1, arguments.n))) end
end

return {
  mod = false,
  {name = "definitions may name bases that come later, and the ids follow the files", run = function(t)
    local order = {}
    local function noting(name, base, id)
      return function()
        table.insert(order, name)
        return (Class(base, id))
      end
    end
    register({
      ["scripts/battle/enemies/a"] = noting("a", "boss/b"),
      ["scripts/battle/enemies/boss/b"] = noting("b", "c"),
      ["scripts/battle/enemies/c"] = noting("c", nil),
      ["scripts/battle/enemies/d"] = noting("d", "c", true),
    })
    t.eq(order, {"a", "b", "c", "d", "a", "b", "a"})
    t.ok(Registry.getEnemy("a"):includes(Registry.getEnemy("boss/b")), "a is a b")
    t.eq(Registry.getEnemy("boss/b").id, "boss/b")
    t.ok(Registry.getEnemy("boss/b"):includes(Registry.getEnemy("c")), "b extends what c is by then: d")
    t.eq(Registry.createEnemy("a").id, "a")
    t.fails(function() Registry.createEnemy("e") end, 'Attempt to create non existent enemy "e"')
    leave()
    t.eq(Registry.getEnemy("a"), nil)
  end},

  {name = "the error about a missing id tells what was probably meant", run = function(t)
    register({["scripts/battle/waves/rain"] = makes(), ["scripts/battle/waves/boss/hailstorm"] = makes()})
    for id, advice in pairs({
      rian = 'Did you mean "rain"?', RAIN = 'Did you mean "rain"?', rains = 'Did you mean "rain"?',
      hailstorm = 'Did you mean "boss/hailstorm"?', ["bos/hailstrom"] = 'Did you mean "boss/hailstorm"?',
      ruby = "No file in scripts/battle/waves has that id.", ["../x"] = "No file in", [""] = "No file in",
    }) do
      t.fails(function() Registry.createWave(id) end, ('wave "%s". %s'):format(id, advice))
    end
    Mod.info.path = "mod_template"
    t.fails(function() Registry.createMap("room2") end, "Export scripts/world/maps/room2.tmx as a Lua file")
    t.fails(function() Assets:playSound("bell") end, "is there a colon where a dot belongs?")
    leave()
  end},

  {name = "a later source replaces an earlier one and may extend it", run = function(t)
    register({["scripts/data/items/sword"] = makes("sword", true)}, {["scripts/data/items/sword"] = function()
      local sword = Class()
      sword.from = "lib"
      return sword
    end})
    t.eq(Registry.createItem("sword").from, "lib")
    t.eq(#Registry.getItem("sword").__includes, 1)
    leave()
  end},

  {name = "bases that nobody defines are named", run = function(t)
    local cases = {
      {{["scripts/shops/x"] = makes("y"), ["scripts/shops/y"] = makes("x")}, nil,
        'Couldn\'t find dependency in scripts/shops for x, y (tests/cases/mods/registry.lua needs "y", '},
      {{["scripts/shops/own"] = makes()}, {["scripts/shops/early"] = makes("own")},
        'Couldn\'t find dependency in scripts/shops for early (tests/cases/mods/registry.lua needs "own")'},
      {{["scripts/shops/x"] = makes("Shpo")}, nil, 'needs "Shpo"). Did you mean "Shop"?'},
      {{["scripts/hooks/Glow"] = function() return Utils.hookScript("Glow") end, ["scripts/objects/Glow"] = makes()}, nil,
        'needs "Glow"). tests/cases/mods/registry.lua defines that later: change it there'},
    }
    for _, case in ipairs(cases) do
      t.fails(function() register(case[1], case[2]) end, case[3])
      t.ok(CLASS_NAME_GETTER == DEFAULT_CLASS_NAME_GETTER, "names are looked up as usual again")
      leave()
    end
  end},

  {name = "a script without a definition is an error that names it", run = function(t)
    local function nothing() end
    for key, message in pairs({
      ["scripts/data/actors/hero"] = '"actors/hero.lua" does not return value',
      ["scripts/battle/waves/rain/hard"] = '"waves/rain/hard.lua" does not return value',
      ["scripts/world/scripts/talk"] = '"scripts/talk.lua" does not return value',
      ["scripts/world/maps/town/data"] = '"maps/town/data.lua" does not return value',
    }) do
      t.fails(function() register({[key] = nothing}) end, message)
      leave()
    end
    t.fails(function() register({["scripts/shops/x"] = function() return 5 end}) end, "returns a number")
    leave()
    local problem = t.fails(function() register({["scripts/shops/x"] = function() error({code = 5}) end}) end)
    t.eq(problem.code, 5, "a script's own error stays what it is")
    t.ok(COROUTINE_TRACEBACK:find("^stack traceback:\n.*tests/cases/mods/registry.lua"), COROUTINE_TRACEBACK)
    COROUTINE_TRACEBACK = nil
    leave()
  end},

  {name = "objects and globals are reachable by name while the mod runs", run = function(t)
    Spark = "before"
    local scripts = {
      ["scripts/objects/fx/Spark"] = makes(),
      ["scripts/globals/rules"] = function() return {speed = 3} end,
      ["scripts/globals/gone"] = function() end,
      ["scripts/drawfx/Glow"] = makes(nil, "Shine"),
    }
    gone = "still here"
    register(scripts, {["scripts/objects/Spark"] = makes()})
    t.ok(Registry.getObject("Spark") == Spark and isClass(Spark))
    t.eq(rules.speed, 3)
    t.eq(gone, nil)
    t.ok(Registry.getDrawFX("Shine") == Shine)
    local warnings = 0
    for _, line in ipairs(t.log()) do
      if line == "[WARNING] Global 'Spark' already exists, replacing" then warnings = warnings + 1 end
    end
    t.eq(warnings, 2, "the library's and the mod's")
    register(scripts)
    leave()
    t.eq(Spark, "before")
    t.eq(gone, "still here")
    t.eq(rules, nil)
  end},

  {name = "hooks change or replace an engine's class until the mod is left", run = function(t)
    Lamp, Fire = Class(), Class()
    function Lamp:light() return "lamp" end
    local before = Fire
    register({
      ["scripts/hooks/Lamp"] = function()
        local Lamp, super = Utils.hookScript("Lamp")
        function Lamp:light() return super.light(self) .. "!" end
        return Lamp
      end,
      ["scripts/hooks/Fire"] = makes("Fire", true),
    })
    t.eq(Lamp():light(), "lamp!")
    t.ok(Fire ~= before and Fire:includes(before))
    t.eq(#t.log(), 0, "nobody warns")
    leave()
    t.eq(Lamp():light(), "lamp")
    t.ok(Fire == before)
    t.eq(#before.__includers, 0)
  end},

  {name = "hook scripts and replacing classes add up, in any order and from several sources", run = function(t)
    Lamp = Class()
    function Lamp:light() return "" end
    local plain = Lamp
    local makers = {
      hook = function() return Utils.hookScript("Lamp") end,
      class = function() return Class("Lamp", true) end,
    }
    local function script(kind, letter)
      return function()
        local Lamp, super = makers[kind]()
        function Lamp:light() return super.light(self) .. letter end
        return Lamp
      end
    end
    for _, kinds in ipairs({"hook hook hook", "hook hook class", "hook class hook", "hook class class", "class hook hook",
        "class hook class", "class class hook", "class class class"}) do
      local first, second, third = kinds:match("(%a+) (%a+) (%a+)")
      register({["scripts/hooks/Lamp"] = script(second, "b"), ["scripts/hooks/more/Lamp"] = script(third, "c")},
        {["scripts/hooks/Lamp"] = script(first, "a")})
      t.eq(Lamp():light(), "abc", kinds)
      t.eq(Registry.getObject("Lamp") == Lamp, kinds:find("class") ~= nil, kinds)
      leave()
      t.ok(Lamp == plain and Lamp():light() == "", kinds)
    end
  end},

  {name = "hook scripts also change definitions of a kind, and define none", run = function(t)
    local id = "twinribbon"
    local function hook(letter)
      return function()
        local Item, super = Utils.hookScript(id)
        function Item:getName() return super.getName(self) .. letter end
        return Item
      end
    end
    local name = Registry.createItem(id):getName()
    register({["scripts/data/items/" .. id] = hook("b"), ["scripts/data/items/zest"] = hook("c")}, {["scripts/data/items/" .. id] = hook("a")})
    t.eq({Registry.createItem(id):getName(), Registry.createItem(id).id, Registry.items.zest}, {name .. "abc", id, nil})
    register({["scripts/world/maps/hall"] = function() return (Utils.hookScript("hall")) end}, {["scripts/world/maps/hall"] = makes(Map)})
    t.eq(Registry.createMap("hall").id, "hall")
    leave()
  end},

  {name = "cutscenes and event scripts are functions, alone or in groups", run = function(t)
    register({
      ["scripts/world/cutscenes/alone"] = function() return print end,
      ["scripts/world/scripts/town"] = function() return {intro = print, id = "unused"} end,
    })
    t.eq({Registry.getWorldCutscene("alone", "any")}, {print, false})
    t.eq({Registry.getEventScript("town", "intro")}, {print, true})
    t.eq({Registry.getEventScript("town.intro")}, {print, true})
    t.eq({Registry.getEventScript("nowhere")}, {})
    leave()
  end},

  {name = "a map may have a class, data, or both", run = function(t)
    local Town = Class(Map)
    function Town:init(world, data, more)
      Map.init(self, world, data)
      self.more = more
    end
    register({
      ["scripts/world/maps/field"] = function() return {width = 3} end,
      ["scripts/world/maps/town/map"] = function() return Town end,
      ["scripts/world/maps/town/data"] = function() return {width = 4} end,
    })
    local world = World()
    local field, town = Registry.createMap("field", world), Registry.createMap("town", world, 5)
    t.ok(field.world == world and town.world == world)
    t.eq({field.id, field.data.width, field.data.full_path}, {"field", 3, "mods/m/scripts/world/maps/field"})
    t.eq({town.id, town.data.width, town.data.id, town.more}, {"town", 4, "town", 5})
    t.ok(not field:includes(Registry.getMap("town")) and town:includes(Registry.getMap("town")))
    t.fails(function() Registry.createMap("moon") end, 'non existent map "moon"')
    leave()
  end},

  {name = "mods hear of each kind once it is there, and may add to it", run = function(t)
    local heard = {}
    Mod = nil
    register({})
    Mod.onRegisterShops = function()
      table.insert(heard, "shops")
      Registry.registerShop("extra", Class())
    end
    Mod.onRegistered = function() table.insert(heard, Registry.getShop("extra") and "all" or "lost") end
    register({})
    t.eq(heard, {"shops", "all"})
    leave()
  end},
}
