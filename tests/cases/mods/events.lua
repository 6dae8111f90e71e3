-- A mod as the engine would have made it, without files.
local function pretendMod(mod, ...)
  local order = {}
  mod.libs = {}
  for i, library in ipairs({...}) do
    order[i] = "lib" .. i
    library.info = library.info or {id = order[i]}
    mod.libs[order[i]] = library
  end
  mod.info = mod.info or {}
  mod.info.lib_order = order
  Mod = mod
end

return {
  mod = false,
  {name = "everyone hears an event, and the last word is the mod's", run = function(t)
    local heard = {}
    local function answering(who, ...)
      local values = table.pack(...)
      return {ask = function(self, question)
        table.insert(heard, who .. question)
        t.ok(self.ask, "it gets its own table first")
        return table.unpack(values, 1, values.n)
      end}
    end
    for _, case in ipairs({
      {mod = {false}, first = {1}, second = {true}, want = {false}, "false is an answer"},
      {mod = {n = 0}, first = {1}, second = {2}, want = {2}, "the later library wins"},
      {mod = {n = 0}, first = {1}, second = {n = 0}, want = {1}, "silence takes nothing back"},
      {mod = {nil, 5, n = 3}, first = {1}, second = {2}, want = {n = 2, nil, 5}, "a value behind an absent one counts"},
      {mod = {n = 1}, first = {n = 2}, second = {n = 0}, want = {n = 0}, "nobody answers"},
    }) do
      local function values(list) return table.unpack(list, 1, list.n or #list) end
      heard = {}
      pretendMod(answering("mod", values(case.mod)), answering("first", values(case.first)),
        answering("second", values(case.second)))
      local got = table.pack(Vantora.callEvent("ask", "?"))
      t.eq(heard, {"first?", "second?", "mod?"}, case[1])
      t.eq(got.n, case.want.n or #case.want, case[1] .. ": how many")
      for i = 1, got.n do t.eq(got[i], case.want[i], case[1]) end
    end
  end},

  {name = "without a mod nobody is asked", run = function(t)
    t.eq(select("#", Vantora.callEvent("init")), 0)
    t.eq(select("#", Vantora.modCall("init")), 0)
    t.eq(Vantora.getModOption("name"), nil)
    t.eq(PALETTE.world_text, {1, 1, 1, 1})
    for _ in Vantora.iterLibraries() do error("there are no libraries") end
  end},

  {name = "further scripts run anew each time, and one that is missing is named", run = function(t)
    local function counter(start) return {start}, "more" end
    pretendMod({info = {script_chunks = {["tools/counter"] = counter}}},
      {info = {script_chunks = {}}}, {info = {script_chunks = {counter = counter}}})
    t.eq({modRequire("tools.counter", 3)}, {{3}})
    t.ok(modRequire("tools.counter") ~= modRequire("tools.counter"))
    t.eq({Vantora.executeLibScript(nil, "counter", 4)}, {true, {4}, "more"})
    t.fails(function() modRequire("tools.dice") end, "No script found: tools/dice")
    t.fails(function() libRequire("lib1", "counter") end, "No script found: counter")
    Mod.libs.lib2 = nil  -- as it is while the entry scripts before its own run
    t.fails(function() libRequire("lib2", "counter") end, "No script found: counter")
    t.eq(Vantora.executeLibScript(nil, "counter"), false)
  end},

  {name = "one mod, one library, or all libraries can be called", run = function(t)
    pretendMod({name = "mod", get = function(self) return self.name, nil end, flag = false},
      {get = function() return 1 end, set = "no function"}, {get = function() return nil end})
    t.eq(select("#", Vantora.modCall("get")), 2, "all values, as they are")
    t.eq(Vantora.libCall("lib1", "get"), 1)
    t.eq(select("#", Vantora.libCall("lib1", "set")), 0)
    t.eq(select("#", Vantora.libCall("lib9", "get")), 0)
    t.eq(Vantora.libCall(nil, "get"), 1)
    t.eq(Vantora.modGet("flag"), nil)
    t.eq(Vantora.modGet("name"), "mod")
  end},

  {name = "a mod colours the interface while it runs", run = function(t)
    pretendMod({getPaletteColor = function(_, name) return name == "world_text" and {1, 0, 0, 1} end})
    t.eq(PALETTE.world_text, {1, 0, 0, 1})
    t.eq(PALETTE.world_fill, {0, 0, 0, 1})
  end},

  {name = "a library's options come from its mod, then from itself", run = function(t)
    local own = {speed = 1, Colors = {red = 1, list = {1}}, off = true}
    pretendMod({info = {config = {LIB1 = {SPEED = 2, colors = {blue = 2, list = {2}}, off = false}}}},
      {info = {config = own}}, {info = {}})
    t.eq(Vantora.getLibConfig("lib1", "speed"), 2, "whatever the capitals")
    t.eq(Vantora.getLibConfig("lib1", "off"), false)
    t.eq(Vantora.getLibConfig("lib1", "colors"), {blue = 2, list = {2}})
    t.eq(Vantora.getLibConfig("lib1", "colors", true), {red = 1, blue = 2, list = {2}}, "merged")
    t.eq(Vantora.getLibConfig("lib1", "colors", true, true), {red = 1, blue = 2, list = {1, 2}}, "merged deeply")
    t.eq(own.Colors, {red = 1, list = {1}}, "the library's own stays")
    t.eq(Vantora.getLibConfig("lib2", "speed"), nil)
    t.fails(function() Vantora.getLibConfig("lib3", "speed") end, "No library found: lib3")
  end},

  {name = "the game's rules come from the mod, then from its chapter", run = function(t)
    t.eq({Game:getConfig("speechBubble"), Game:getConfig("SPEECHBUBBLE")}, {"cyber"})
    pretendMod({info = {config = {Vantora = {speechbubble = "round", own = false}}},
      getConfig = function(_, key) if key == "mercyBar" then return false end end})
    for key, want in pairs({speechBubble = "round", own = false, mercyBar = false, enableRecruits = true}) do
      t.eq(Game:getConfig(key), want, key)
    end
    t.eq(Game:getConfig("unknown"), nil)
    Game.chapter = 7
    t.eq(Game:getConfig("oldGameOver"), false, "the latest")
    Game.chapter = 1
    t.eq(Game:getConfig("oldGameOver"), true)
    Game.chapter = 2
  end},
}
