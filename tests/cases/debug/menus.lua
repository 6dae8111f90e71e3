-- The debug menus: steering, searching, and what each built-in option does.
local debugging = dofile("tests/helpers/debugging.lua")
local tap = dofile("tests/helpers/menus.lua").tap
local choose, names = debugging.choose, debugging.names

local function addMenu(tools, type, options)
  tools:registerMenu("own", "Own", type)
  for _, name in ipairs(options) do tools:registerOption("own", name) end
  tools:registerOption("main", "Own", nil, function() tools:enterMenu("own", type == "search" and 0 or 1) end)
end

-- From the main menu.
local function chooseAnew(t, ...)
  Vantora.DebugSystem:refresh()
  choose(t, ...)
end

local function party()
  local ids = {}
  for i, member in ipairs(Game.party) do ids[i] = member.id end
  return table.concat(ids, " ")
end

return debugging.cases({
  state = "game", blind = true,

  {name = "without a game there are only the engine's options", state = "none", mod = false, run = function(t, tools)
    tools:openMenu()
    t.eq(names(), {"Object Selection Pausing", "Engine Options", "Fast Forward", "Debug Rendering", "Hotswap", "Reload"})
    for id, menu in pairs(tools.menus) do t.ok(menu.options, id) end
    Game.flags = nil
    tools:setState("FLAGS")
    t.ticks()
    t.tap("down")
    t.eq(tools.state, "MENU")
    t.tap("object_selector")
    t.click(100, 100, 2)
    t.eq(names(tools.context.items), {"Select object"})
    t.fails(function() tools:registerOption("mian", "Typo") end, 'no debug menu "mian"')
  end},

  {name = "the console's line opens it, and the game gets no keys until it closes", run = function(t, tools)
    t.tap("console")
    debugging.answer(t, "Vantora.DebugSystem:openMenu()")
    t.eq({tools.state, tools.current_menu, Vantora.Console.is_open, OVERLAY_OPEN}, {"MENU", "main", false, true})
    tap(t, "down*2 menu")
    t.eq({tools.current_selecting, Game.world.player.y, Game.world.menu}, {3, 240, nil})
    debugging.picture(t, "debug_menu")
    t.tap("cancel")
    t.eq({tools.state, OVERLAY_OPEN}, {"IDLE", false})

    t.ticks(16)
    local canvases = 0
    Utils.hook(Draw, "pushCanvas", function(original, ...)
      canvases = canvases + 1
      return original(...)
    end)
    tools:draw()
    t.eq({canvases, tools.heart.x}, {0, -10}, "idle")
  end},

  {name = "a held key stops at the end, a fresh one wraps, and going back finds its row", run = function(t, tools)
    addMenu(tools, "menu", {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, function() return "last" end})
    choose(t, "Own")
    t.tap("down", 70)
    t.eq({tools.current_selecting, tools.menu_y, tools.heart.y}, {14, -96, 387})
    t.tap("down")
    t.eq({tools.current_selecting, tools.menu_target_y}, {1, 0})
    t.tap("cancel")
    t.eq(names()[tools.current_selecting], "Own")
    DTMULT = 10
    tools:update()
    t.eq(tools.heart.y, tools.heart_target_y, "in fast-forward")
  end},

  {name = "a search ranks beginnings first, and takes its text as it stands", run = function(t, tools)
    addMenu(tools, "search", {"gamma", "mango", "Mars", "beta", "a.(b"})
    choose(t, "Own")
    t.eq(names(), {"Mars", "a.(b", "beta", "gamma", "mango"})
    debugging.answer(t, "MA")
    t.eq({names(), tools.current_selecting, TextInput.active}, {{"Mars", "mango", "gamma"}, 1, false})
    tap(t, "down*3")
    t.eq({tools.current_selecting, TextInput.active}, {0, true}, "around to the field")
    debugging.answer(t, ".(")
    t.eq(names(), {"a.(b"})
    t.tap("up")
    debugging.answer(t, "%")
    t.eq(tools.current_menu, "main", "nothing was found")
    choose(t, "Own")
    t.click(5, 5, 3)
    t.eq({tools.state, TextInput.active}, {"SELECTION", false})
  end},

  {name = "a mod adds to the menus at each load", run = function(t, tools)
    function Mod:registerDebugOptions(given) given:registerOption("select_map", "Moon") end
    Game:load()
    choose(t, "Select Map")
    t.ok(Utils.containsValue(names(), "Moon"))
  end},

  {name = "the engine's switches", run = function(t, tools)
    local settings = Vantora.Config
    for _, row in ipairs({{"objectSelectionSlowdown", "Object Selection Pausing"}, {"showFPS", "Engine Options", "Show FPS"},
      {"vSync", "Engine Options", "VSync"}, {"frameSkip", "Engine Options", "Frame Skip"}}) do
      local before = settings[row[1]]
      chooseAnew(t, table.unpack(row, 2))
      t.eq(settings[row[1]], not before, row[1])
      t.ok(tools:getValidOptions()[tools.current_selecting].description():find(before and "(OFF)" or "(ON)", 1, true))
      t.tap("confirm")
    end
    choose(t, "Print Performance", "Force GC")
    t.ok(table.concat(t.log()):find("PERFORMANCE"))
    t.fails(tools.menus.engine_options.options[7].func, "Debug crash!")

    choose(t, "Target FPS")
    for _, rate in ipairs({"Unlimited", 240, 165, 144, 120, 60, 30}) do
      choose(t, rate)
      t.eq({FRAMERATE, settings.fps}, {tonumber(rate) or 0, tonumber(rate) or 0})
    end
    for _, row in ipairs({{"fast", 30}, {" 25 ", 25}}) do
      choose(t, "Custom")
      debugging.answer(t, row[1])
      t.eq({FRAMERATE, tools.window}, {row[2], nil})
    end
    choose(t, "Back", "Back", "Debug Rendering", "Noclip", "Fast Forward")
    for _, speed in ipairs({0.05, 0.1, 0.2, 0.5, 10, 5, 2, 1.5}) do
      choose(t, "x" .. speed)
      t.eq(FAST_FORWARD_SPEED, speed)
    end
    choose(t, "[Toggle]", "Back", "Hotswap")
    t.eq({DEBUG_RENDER, NOCLIP, FAST_FORWARD}, {true, true, true})
  end},

  {name = "Reload keeps the running game", mod = "example", run = function(t)
    Game:setFlag("kept", true)
    local world = Game.world
    choose(t, "Reload")
    t.waitFor(function() return Game.world and Game.world ~= world end, "the new world")
    t.eq(Game:getFlag("kept"), true)
  end},

  {name = "Reload with shift goes back to the last save", mod = "example", run = function(t, tools)
    Game:setFlag("progress", "saved")
    Vantora.saveGame()
    Game:setFlag("progress", "unsaved")
    local world = Game.world
    tools:openMenu()
    tools.current_selecting = Utils.getIndex(names(), "Reload")
    t.press("lshift")  -- on any other row it would close the menu
    t.ticks()
    t.tap("confirm")
    t.release("lshift")
    t.waitFor(function() return Game.world and Game.world ~= world end, "the new world")
    Vantora.eraseData("file_" .. Game.save_id)
    t.eq(Game:getFlag("progress"), "saved")
  end},

  {name = "Reload restarts the program for a mod with hardReset, also with shift", run = function(t)
    local asked = {}
    Utils.hook(Vantora, "quit", function(_, how) table.insert(asked, how) end)
    Mod.info.hardReset = true
    choose(t, "Reload")
    t.press("lshift")
    choose(t, "Reload")
    t.eq(asked, {"restart", "restart"})
  end},

  {name = "Reload without a mod enters the main menu anew", state = "none", mod = false, minutes = 30, run = function(t)
    choose(t, "Reload")
    dofile("tests/helpers/mainmenu.lua").await(t, function() return Vantora.getState() == MainMenu end, "the menu")
    Vantora.setState({})
  end},

  {name = "items, sounds and borders can be tried", run = function(t, tools)
    choose(t, "Give Item")
    t.type("s")
    debugging.picture(t, "debug_search")
    t.tap("down")
    debugging.picture(t, "debug_items")
    tools.search = {""}
    for _, option in ipairs(tools:getValidOptions()) do option.func() end
    t.eq(Game.inventory:getItemCount("items", false), 12)
    t.ok(table.concat(names()):find(" (Light Item)", 1, true))

    choose(t)
    t.tap("cancel")
    choose(t, "Sound Test", "impact")
    local first = tools.playing_sound
    choose(t, "ui_move")
    t.eq({first:isPlaying(), Game.world.music.target_volume}, {false, 0.15})
    t.tap("cancel")
    t.eq(Game.world.music.target_volume, 1)
    choose(t, "Sound Test")  -- while the music is on its way back
    tap(t, "down cancel")
    t.eq(Game.world.music.target_volume, 1)

    t.ok(not Utils.containsValue(names(), "Border Test"))
    Vantora.Config.borders = "dynamic"
    choose(t, "Border Test")
    t.ok(names()[1])
    for _, id in ipairs(names()) do
      choose(t, id)
      t.eq(Game.border.id, id)
    end
  end},

  {name = "the party changes on the map too, down to nobody and back", run = function(t)
    choose(t, "Change Party", "tolan")
    t.eq({party(), Game.world.player.actor.id, #Game.world.followers}, {"marvi pellam", "marvi", 1})
    choose(t, "pellam", "marvi")
    t.eq({party(), Game.world.player, #Game.stage:getObjects(Character)}, {"", nil, 0})
    tap(t, "cancel*3 menu")
    t.eq({Vantora.DebugSystem.state, Game.world.menu}, {"IDLE", nil}, "a menu of nobody's things")
    choose(t, "Change Party", "pellam", "tolan")
    t.eq({party(), Game.world.player.party, Game.world.followers[1].party}, {"pellam tolan", "pellam", "tolan"})
  end},

  {name = "maps, cutscenes and shops of a mod", mod = "example", run = function(t, tools)
    local began = {}
    local function scene(name)
      return function(cutscene)
        table.insert(began, name)
        cutscene:fadeOut(0.1)
        cutscene:wait(60)
      end
    end
    Registry.world_cutscenes = {alone = scene("alone"), town = {intro = scene("intro")}}
    chooseAnew(t, "Play Cutscene")
    t.eq(names(), {"[Stop Current Cutscene]", "alone", "town.intro"})
    choose(t, "town.intro")
    choose(t, "alone")
    choose(t, "[Stop Current Cutscene]")
    choose(t, "alone")
    t.eq({began, tools.state}, {{"intro", "alone"}, "IDLE"})

    chooseAnew(t, "Select Map")
    for _, id in ipairs(names()) do
      choose(t, id)
      t.eq({Game.world.map.id, Game.world:hasCutscene(), Game.lock_movement}, {id, false, false})
    end
    t.ticks(10)
    t.eq(Game.world.fader.alpha, 0, "what the cutscene has faded out is seen again")
    chooseAnew(t, "Enter Shop", "mousehole")
    t.eq(Game.state, "SHOP")
  end},

  {name = "an id with blanks can be typed and chosen", mod = "pemblow", state = "none", run = function(t)
    local pemblow = dofile("tests/helpers/pemblow.lua")
    pemblow.begin(t)
    pemblow.reachTitle(t)
    chooseAnew(t, "Select Map")
    debugging.answer(t, "curly m")
    t.tap("confirm")
    t.eq(Game.world.map.id, "curly machine")
    chooseAnew(t, "Start Encounter", "two shadowmen")
    t.eq(Game.battle.encounter.id, "two shadowmen")
  end},

  {name = "a legend begins and is stopped", run = function(t)
    Registry.registerLegendCutscene("tale", function(cutscene) cutscene:wait(600) end)
    chooseAnew(t, "Play Legend", "[Stop Current Legend]")
    choose(t, "tale")
    t.waitFor(function() return Game.state == "LEGEND" end, "the legend")
    t.ticks(5)
    choose(t, "[Stop Current Legend]")
    t.waitFor(function() return Game.state == "OVERWORLD" end, "its end")
  end},

  {name = "a battle, a wave and their ends", mod = "example", run = function(t, tools)
    local function reach(state) t.waitFor(function() return Game.battle.state == state end, state) end
    choose(t, "Start Encounter")
    choose(t, names()[1])
    reach("ACTIONSELECT")
    tools:openMenu()
    t.ticks()
    t.eq(tools.current_menu, "main", "the list of encounters is the overworld's")
    choose(t, "Start Wave")
    for _, id in ipairs({table.unpack(names(), 2)}) do
      choose(t, id)
      reach("DEFENDING")
      t.eq(Game.battle.waves[1].id, id)
      choose(t, "[Stop Current Wave]")
      t.ok(Game.battle.state ~= "DEFENDING")
      reach("ACTIONSELECT")
    end
    chooseAnew(t, "End Battle")
    t.waitFor(function() return Game.state == "OVERWORLD" end, "the way back", "confirm")
  end},
})
