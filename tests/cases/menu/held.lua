-- The main menu under fingers that stay on their keys, that are quick, or that have one device alone.
local menu = dofile("tests/helpers/mainmenu.lua")

local hopper = {'"name": "Hopper", "useSaves": false, "keybinds": [{"id": "long_hop", "keys": ["h"], "gamepad": ["gamepad:y"]}]'}
local to_options, to_wizard = "down*2 confirm ", "confirm up confirm "

-- Counts the calls of what would leave the case. A function that answers them since it was last asked.
local function watch()
  local calls = {}
  for _, name in ipairs({"quit", "openDocumentation", "resetWindow", "loadMod"}) do
    menu.hook(Vantora, name, function()
      table.insert(calls, name)
      return true
    end)
  end
  return function()
    local heard = table.concat(calls, " ")
    calls = {}
    return heard
  end
end

-- From the title, whatever showed before.
local function start(t, road)
  if TextInput.active then TextInput.endInput() end
  MainMenu:setState("TITLE")
  MainMenu.title_screen:selectOption("play")
  MainMenu.mod_list.list:select(1, true)
  menu.tap(t, road)
end

return menu.cases({
  {name = "a key that is held for a second begins and ends things once", run = function(t)
    menu.enter(t, {a = hopper})
    local calls = watch()
    menu.hook(MainMenuModCreate, "createMod", function() return true end)
    local held = {"confirm", "return", "gamepad:a"}
    -- the road there, the held keys, the screen that shows then, what the engine was asked for
    for _, row in ipairs({
      {"up*2", held, "TITLE", "openDocumentation"},
      {"up", held, "TITLE", "quit"},
      {"", held, "MODSELECT", ""},
      {"confirm", held, "MODSELECT", "loadMod"},
      {"confirm", {"cancel", "lshift", "gamepad:b"}, "TITLE", ""},
      {to_options .. "down", held, "CONTROLS", ""},
      {to_options .. "down confirm up", held, "OPTIONS", ""},
      {to_options .. "down*6 confirm", {"left", "gamepad:dpleft"}, "OPTIONS", "resetWindow"},
      {to_wizard .. "down*3", held, "MODCONFIG", ""},
      {to_wizard .. "down*3 confirm", {"cancel", "gamepad:b"}, "MODCREATE", ""},
    }) do
      for _, key in ipairs(row[2]) do
        Vantora.Config.windowScale = 1
        start(t, row[1])
        calls()
        t.tap(key, 30)
        t.eq({MainMenu.state, calls()}, {row[3], row[4]}, row[1] .. ", then " .. key)
        t.ok(not (MainMenu.controls.selecting_key or MainMenu.controls.rebinding), "its rows have the keys")
      end
    end

    local auto_run = Vantora.Config.autoRun
    start(t, to_options .. "down*3")
    t.tap("confirm", 30)
    t.eq(Vantora.Config.autoRun, not auto_run)
    start(t, to_options)
    t.tap("down", 30)
    t.ok(MainMenu.options.selected_option > 5, "moving goes on")
    start(t, to_options .. "down confirm*3")
    t.tap("k", 30)
    t.eq({Input.key_bindings.down, MainMenu.controls.selected_option}, {{"k"}, 1}, "a new key isn't used with the press that binds it")
    start(t, to_options .. "down*2")
    menu.tap(t, "confirm down*4 confirm right confirm")
    for _, pull in ipairs({1, 0.98, 1, 0}) do
      t.tilt("righttrigger", pull)
      t.ticks()
    end
    t.eq({Input.gamepad_bindings.confirm, MainMenu.controls.selecting_key}, {{"gamepad:a", "gamepad:righttrigger"}, false}, "nor is a trigger")
  end},

  {name = "the key that opens a field writes nothing into it, however long it is held", run = function(t)
    menu.enter(t)
    for _, key in ipairs({"z", "return"}) do
      start(t, to_wizard)
      t.press(key)
      t.ticks(15)
      for _ = 1, 10 do  -- as the system does while somebody types
        Cases.happen("keypressed", {text = key, on = true})
        if key == "z" then Cases.happen("textinput", {text = "z"}) end
        t.ticks()
      end
      t.eq({MainMenu.mod_create.state, MainMenu.mod_create.options.name[1]}, {"NAME", ""}, key)
      t.release(key)
      t.ticks()
      t.type("zz")
      Cases.happen("keypressed", {text = "z", on = true})
      Cases.happen("textinput", {text = "z"})
      t.ticks()
      t.eq(MainMenu.mod_create.options.name[1], "zzz", key)
    end
  end},

  {name = "Escape that ends something doesn't end the program too", run = function(t)
    menu.enter(t)
    local calls = watch()
    for _, instant in ipairs({true, false}) do
      Vantora.Config.instantQuit = instant
      for road, state in pairs({[to_wizard .. "confirm"] = "MODCREATE", [to_options .. "down confirm*3"] = "CONTROLS"}) do
        start(t, road)
        t.ticks(3)
        t.tap("escape", 60)
        t.eq({MainMenu.state, TextInput.active, MainMenu.controls.rebinding, calls()}, {state, false, false, ""}, road)
      end
    end
    t.tap("escape", 60)
    t.eq(calls():sub(1, 4), "quit", "by itself it does")
    t.eq(Input.key_bindings.down, {"down"})
  end},

  {name = "whoever waits for a key gets out of it without one, and changes nothing", run = function(t)
    menu.enter(t)
    local controls = MainMenu.controls
    for _, row in ipairs({{"down", "gamepad:b"}, {"down*2", "x"}, {"down"}, {"down*2"}}) do
      start(t, to_options .. row[1])
      menu.tap(t, "confirm down*4 confirm right confirm")
      t.ok(controls.rebinding)
      if row[2] then t.tap(row[2]) end
      local waited = t.waitFor(function() return not controls.rebinding end)
      t.ok(waited <= 5 * t.rate, "after some seconds")
      t.eq({MainMenu.state, controls.selecting_key, controls.selected_option}, {"CONTROLS", false, 5}, row[1])
      t.eq({Input.key_bindings.confirm, Input.gamepad_bindings.confirm}, {{"z", "return"}, {"gamepad:a"}}, row[1])
    end
  end},

  {name = "the chord that restores the keys works on the page that names it", run = function(t)
    menu.enter(t)
    local chord = {"lshift", "lctrl", "lalt", "t"}
    for _, road in ipairs({"down confirm", "down confirm*2", "down confirm*3"}) do
      start(t, to_options .. road)
      Input.setBind("menu", 1, "m")
      for _, key in ipairs(chord) do
        t.press(key)
        t.ticks()
      end
      for _, key in ipairs(chord) do
        t.release(key)
        t.ticks()
      end
      t.eq({MainMenu.state, MainMenu.controls.rebinding, Input.key_bindings.menu, Input.key_bindings.down},
        {"CONTROLS", false, {"c", "ctrl"}, {"down"}}, road)
    end
    t.tap("lshift")
    t.eq(MainMenu.state, "OPTIONS", "alone it is a key for cancel")
  end},

  {name = "a folder that nothing can show is named", run = function(t)
    menu.enter(t)
    menu.tap(t, "down confirm")
    local shown = table.concat(Utils.getKeys(menu.printed(t)), " ")
    t.ok(shown:find("The folder is /", 1, true), shown)
    menu.picture(t, "title_folder")
    menu.tap(t, "down*3 confirm")
    t.ok(menu.logged(t, "Nothing can show the documentation: /"))
  end},
})
