-- Mods below tests/mods, from the scan of their folder to the moment when nothing of them is left.
local common = dofile("tests/helpers/common.lua")

local function find(t, name) common.load(t, "tests", "mods", name) end

local function start(t, id, ...)
  t.ok(Vantora.loadMod(id, ...), id .. " is there")
  while MOD_LOADING do t.ticks(1) end
end

return {
  mod = false,
  {name = "a mod loads with its libraries, runs, and leaves no trace", run = function(t)
    for _, kind in ipairs({"small", "packed.zip"}) do
      find(t, kind)
      local getTime, setScale, on_stage = Vantora.getTime, Object.setScale, #Vantora.Stage.children
      local setColor, enterMenu = Draw.setColor, MainMenu.enter
      start(t, "small_mod")

      t.eq(Mod.info.lib_order, {"second", "first"}, kind)
      t.eq({Mod.libs.first:greet(), Mod.libs.first.own_script, Mod.libs.first.second_was_there},
        {"hello from first", 8, true})
      t.eq(Registry.createItem("apple"):taste(), "very sweet")
      t.eq(Vantora.getLibConfig("first", "volume"), 2)
      t.eq(Game.chapter, 1)
      t.eq({Assets.getTextureData("flag"):getPixel(0, 0)}, {1, 0, 0, 1}, "the mod's picture wins")
      t.eq({Assets.getFramesFor("walk_2")}, {"walk", 2})
      t.ok(Assets.playSound("beep"):isPlaying())
      t.ok(Vantora.getState() == Game)
      t.eq(Mod.heard, {"new file"})
      Vantora.saveGame(2)
      for _, way in ipairs({{2}, {Game:save(), 2}}) do
        Game.save_id = 1
        Vantora.setState("Game", table.unpack(way))
        t.eq({Game.save_id, Mod.heard}, {2, {"old file"}})
      end
      t.ok(Vantora.getTime() < 0, "hooked")
      t.eq({#Mod.info.preview, #Mod.info.icon}, {2, 1})

      local game = Game
      local beep = Assets.getSound("ui_move")
      beep:setPitch(2)
      beep:setLooping(true)
      FRAMERATE = 60
      Graphics.setBlendMode("add")
      OVERLAY_OPEN = true
      package.loaded.small_module = {}
      setmetatable(Utils, {__index = function(_, name) error("there is no Utils." .. tostring(name)) end})
      Vantora.setState({})
      Vantora.clearModState()
      t.eq(Mod, nil)
      t.eq({beep:getPitch(), beep:isLooping(), FRAMERATE, (Graphics.getBlendMode()), OVERLAY_OPEN},
        {1, false, Vantora.Config.fps, "alpha", false}, "settings")
      t.eq({package.loaded.small_module, getmetatable(Utils)}, {}, "what tables hold and how they behave")
      t.eq(next(MOD_SUBCLASSES), nil)
      t.eq({LEFT_BY, leaked, second_ran_before_first, ACTIVE_LIB}, {}, "globals")
      t.ok(Vantora.getTime == getTime or Vantora.getTime() > 0, "hooks")
      t.eq({Object.leak, Object.setScale, string.shout}, {nil, setScale}, "methods of the engine's classes")
      t.ok(Draw.setColor == setColor and MainMenu.enter == enterMenu, "functions of services and states")
      t.eq({Utils.kept, Text.COLORS.mine, Vantora.States.Mine, Registry.paths.shops}, {nil, nil, nil, "shops"}, "lists")
      t.ticks(20)
      t.eq(#Vantora.Stage.children, on_stage)
      t.ok(Game ~= game and Vantora.States.Game == Game)
      t.eq(Registry.getItem("apple"), nil)
      t.eq(Assets.getTexture("flag"), nil)
      t.eq(Vantora.Mods.getMods(), {})
    end
  end},

  {name = "the developer's tools, the line editor and the focus let go of a mod that is left", run = function(t)
    local tools = Vantora.DebugSystem
    for _, state in ipairs({"MENU", "SELECTION", "FLAGS"}) do
      find(t, "small")
      start(t, "small_mod")
      local square = Game.stage:addChild(Rectangle(10, 10, 20, 20))
      function square:getDebugInfo() return {Mod.info.id} end
      tools:registerOption("main", function() return Mod.info.id end)
      tools:setState(state)
      tools:copyObject(square)
      tools:selectObject(square)
      tools:openObjectContext(square)
      t.ticks(3)
      Game.stage:addChild(Component()):setFocused()
      TextInput.attachInput({"the mod's"})
      TextInput.submit_callback = function() error("the mod's") end
      function Game:leave() end  -- nor does it after an error
      Vantora.setState({})
      Vantora.clearModState()
      t.ticks(3)
      t.eq({TextInput.active, #Input.component_stack, TextInput.submit_callback}, {false, 0})
      t.eq({tools.object, tools.last_object, tools.copied_object, tools.copied_object_parent, tools.context}, {})
      tools:setState("IDLE")
    end
  end},

  {name = "what was asked for before a mod is left comes too late", run = function(t)
    find(t, "small")
    Vantora.loadMod("small_mod")
    t.ok(MOD_LOADING)
    Vantora.fetch("http://127.0.0.1:1", {callback = function() error("nobody waits for it") end})
    Vantora.clearModState()
    t.ok(not MOD_LOADING)
    while Vantora.Loader.waiting + Vantora.HTTPS.waiting > 0 do t.ticks(1) end
    t.eq(Assets.getTexture("flag"), nil)
    t.eq(Mod, nil)
    t.ok(not Vantora.Overlay.loading)
  end},

  {name = "a mod loads anew at a key, and a second press does no harm", mod = "cases", run = function(t)
    AUTO_MOD_START, TARGET_MOD = true, "cases"
    local enter, shouldProcess = GameState.enter, Input.shouldProcess
    for modifier, want in pairs({none = {"table", 3, false}, lshift = {"number"}, lalt = {"nil"}}) do
      Game.save_id, Game.lock_movement = 3, true  -- Ctrl is a menu key too
      t.press("lctrl")
      t.press(modifier)
      t.ticks(1)
      Input.shouldProcess = function(key) return key == "r" end
      Vantora.onKeyPressed("r", false)
      t.eq({Mod, MOD_LOADING}, {nil, true}, modifier)
      Vantora.onKeyPressed("r", false)
      Input.shouldProcess = shouldProcess
      local got
      function GameState:enter(previous, save, ...)
        got = {type(save), ...}
        Registry.registerMap("room", Class(Map))  -- without a map the game would end at once
        Mod.info.map = "room"
        enter(self, previous, save, ...)
      end
      while Vantora.getState() ~= Game do t.ticks(1) end
      t.eq(got, want, modifier)
      t.eq(Mod.info.id, "cases")
      GameState.enter = enter
      t.release(modifier)
    end
    t.release("lctrl")
    AUTO_MOD_START, TARGET_MOD = false, nil
    Vantora.setState({})
    Vantora.clearModState()  -- it brings back the stand-in, which was there before the mod
    GameState.enter = enter
  end},

  {name = "on a game over, a reload goes on where the player could", mod = "example", state = "game", run = function(t)
    for _, quick_save in ipairs({60, false}) do
      Vantora.saveGame(3)
      local money = Game.money
      if quick_save then
        Game.money = quick_save
        Game:saveQuick()
      end
      Game.money = 5
      Game:encounter("dummy", false)
      t.ticks()
      Game:gameOver(320, 240)
      t.press("lctrl")
      t.tap("r")
      t.release("lctrl")
      t.waitForLoader(function() return Vantora.getState() == Game end)
      t.eq({Game.state, Game.battle, Game.money, Game.save_id, Game.quick_save ~= nil},
        {"OVERWORLD", nil, quick_save or money, 3, quick_save ~= false})
    end
  end},

  {name = "a misspelt party is right after a reload, once it is corrected", mod = "example", state = "game", run = function(t)
    local right = Game:save().party
    for _, row in ipairs({
      {{"tolna"}, function() end, right},
      {{right[1], "marvy"}, function() end, right},
      {{"tolna"}, function() Game:addPartyMember("marvi") end, {"marvi"}},
      {{right[1]}, function() Game:removePartyMember(right[1]) end, {}},
    }) do
      Mod.info.party = row[1]  -- the file on the disk is right
      Vantora.setState({})
      Vantora.setState("Game", nil, nil, false)
      row[2]()
      t.press("lctrl")
      t.tap("r")
      t.release("lctrl")
      t.waitForLoader(function() return Vantora.getState() == Game end)
      t.eq({Game:save().party, Game.world.player ~= nil}, {row[3], row[3][1] ~= nil})
    end
  end},

  {name = "a script may leave in the middle of a tick, with a menu open", mod = "example", state = "game", run = function(t)
    for _, timer in ipairs({"stage", "world"}) do
      t.tap("menu")
      t.waitFor(function() return Game.world.menu end, "the menu")
      Game[timer].timer:after(0, Vantora.returnToMenu)
      t.waitForLoader(function() return Vantora.getState() == Vantora.States.MainMenu end)
      t.reenterMod()
      Vantora.setState("Game", nil, nil, false)
    end
  end},

  {name = "a mod that fails while it loads can be left", run = function(t)
    find(t, "broken_entry")
    t.fails(function() Vantora.loadMod("broken_entry") end)
    Draw, Registry = {}, nil
    Mod = nil  -- as the error screen does
    Vantora.returnToMenu()
    t.ok(not MOD_LOADING)
    while Vantora.getState() ~= MainMenu do t.ticks(1) end
    t.ok(Vantora.Mods.getMod("cases"))
    local problem = t.fails(function() Vantora.startMod("case") end, 'Failed to load mod: case\nThe folder "mods" has: ')
    t.eq(problem.msg:sub(-1), "\n", "or the error screen leaves the reason out")
  end},

  {name = "whatever a mod writes over comes back", run = function(t)
    local before = {[_G] = Utils.copy(_G), [getmetatable("")] = Utils.copy(getmetatable(""))}
    for name, module in pairs(package.loaded) do
      if type(module) == "table" and module == _G[name] then before[module] = Utils.copy(module) end
    end
    find(t, "small")
    start(t, "small_mod")
    local restore, next = Vantora.restoreGlobals, next
    for holder, fields in next, before do
      for name in next, fields do holder[name] = nil end
    end
    restore()
    for holder, fields in pairs(before) do
      for name, value in pairs(fields) do t.ok(holder[name] == value, name) end
    end
  end},

  {name = "an archive is one mod, however often the folder is looked through", run = function(t)
    find(t, "")
    find(t, "")
    for _, line in ipairs(t.log()) do t.ok(not line:find('"packed" and "packed"', 1, true), line) end
  end},

  {name = "a mod made from the template keeps its manifest, and reads the rest from there", run = function(t)
    find(t, "templated")
    local mod = Vantora.Mods.getMod("Made from the template")
    t.eq({mod.id, mod.folder, mod.path}, {"templated", "templated", "mod_template"})
  end},
}
