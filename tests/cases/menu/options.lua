local menu = dofile("tests/helpers/mainmenu.lua")

local function open(t, mods)
  menu.enter(t, mods)
  menu.tap(t, "down*2 confirm")
end

local hopper = {a = '"name": "Hopper", "keybinds": [{"id": "long_hop", "keys": ["h"], "gamepad": ["gamepad:y"]}]'}

return menu.cases({
  {name = "settings change at once, and are saved on the way out", run = function(t)
    local resets, quits, config = 0, 0, Vantora.Config
    menu.hook(Vantora, "resetWindow", function() resets = resets + 1 end)
    menu.hook(Vantora, "quit", function() quits = quits + 1 end)
    open(t)
    t.tap("confirm")
    t.tap("left", 5)
    menu.picture(t, "options")
    t.tap("confirm")
    t.eq(config.masterVolume, 0.5)
    Vantora.setVolume(0.6)

    local function steps(setting, keys, values)
      for _, value in ipairs(values) do
        menu.tap(t, keys)
        t.eq(config[setting], value, setting)
      end
    end
    menu.tap(t, "right down confirm")
    steps("windowScale", "right", {2})
    steps("windowScale", "left", {1, 0.5, 0.25, 0.125, 1})
    t.eq({resets, quits}, {5, 1})
    menu.tap(t, "cancel down confirm")
    steps("borders", "right", {"dynamic", "simple", "none", "none"})
    t.eq(resets, 6, "only when the margin comes")
    menu.tap(t, "cancel down*2 confirm")
    steps("fps", "right", {60, 120, 144, 240, 0})
    menu.picture(t, "options_graphics")
    steps("fps", "left", {240, 144})
    FRAMERATE = 25
    steps("fps", "left", {0})
    steps("fps", "right", {30})
    steps("vSync", "cancel down confirm", {true})
    t.eq(resets, 6, "the window stays where it is")
    menu.tap(t, "right up*2")
    steps("instantQuit", "confirm", {true, false, true})
    menu.tap(t, "down confirm")
    t.eq({MainMenu.state, Vantora.loadConfig().instantQuit}, {"TITLE", true})
    t.fails(function() MainMenu.options:registerOption("sound", "Loud") end, 'no page of options "sound"')
  end},

  {name = "the default name is kept by YES, and emptied by backing out", run = function(t)
    Vantora.Config.defaultName = "BO"
    open(t)
    menu.tap(t, "right*2 down*2")
    menu.picture(t, "options_engine")
    for _, row in ipairs({{"confirm", "BO"}, {"left confirm q*8 cancel*3 q", ""}}) do
      t.tap("confirm")
      t.ticks(12)
      menu.tap(t, row[1])
      t.eq({MainMenu.state, MainMenu.options.selected_option, Vantora.Config.defaultName}, {"OPTIONS", 3, row[2]})
    end
  end},

  {name = "keys, chords and lone modifiers are bound, also the console's key", run = function(t)
    open(t, hopper)
    menu.tap(t, "down confirm confirm")
    menu.picture(t, "controls_slots")
    local sounds = menu.listen()
    t.tap("menu")
    t.eq({sounds(), Input.key_bindings.down}, {"ui_cant_select", {"down"}}, "the last key of a needed action")

    menu.tap(t, "down*4 confirm right*2 confirm gamepad:a")
    t.press("lctrl")
    menu.picture(t, "controls")
    t.tap("k")
    t.release("lctrl")
    menu.tap(t, "confirm right*3 confirm lgui confirm right*4 confirm `")
    t.eq({Input.key_bindings.confirm, Vantora.Console.is_open}, {{"z", "return", {"ctrl", "k"}, "cmd", "`"}, false})

    menu.tap(t, "confirm right*3 menu")
    t.eq(Input.key_bindings.confirm, {"z", "return", {"ctrl", "k"}, "`"}, "one is removed")
    menu.tap(t, "confirm right*3 confirm escape")
    t.eq(Input.key_bindings.confirm, {"z", "return", {"ctrl", "k"}}, "Escape removes one, too")

    menu.tap(t, "left confirm")
    t.tap("confirm", 30)
    t.ok(MainMenu.controls.rebinding, "holding the key that began the wait doesn't bind it")
    t.tap("j")
    t.ok(menu.printed(t)["LONG HOP"])
    t.eq(Input.key_bindings.long_hop, {"j"})
    menu.tap(t, "down confirm cancel")
    t.eq({MainMenu.state, Input.readBinds().long_hop, #Input.readBinds().confirm}, {"OPTIONS", {"h", "gamepad:y"}, 4})
  end},

  {name = "a mod's own page follows the device in use", run = function(t)
    menu.enter(t, hopper)
    menu.tap(t, "confirm mod_rebind right up")
    local controls = MainMenu.controls
    t.eq({MainMenu.state, controls:getSelectedPage().title, controls.selected_option}, {"CONTROLS", "HOPPER", 3})
    t.tap("gamepad:dpleft")
    t.eq({controls.control_menu, controls.selected_option}, {"gamepad", 4})
    t.tap("gamepad:a")
    t.eq({MainMenu.state, MainMenu.mod_list.list.visible}, {"MODSELECT", true})
    MainMenu:pushState("CONTROLS", "keyboard", "m_other")
    t.eq(MainMenu.state, "MODSELECT")
  end},

  {name = "dead zones go by whole percents, and the sticks move nothing", run = function(t)
    open(t)
    menu.tap(t, "down*2 confirm")
    menu.picture(t, "controls_gamepad")
    menu.tap(t, "up*3 confirm right confirm left*3")
    t.tilt("leftx", 0.9)
    menu.picture(t, "deadzone")
    t.tilt("leftx", 0)
    t.tap("confirm")
    t.eq({Vantora.loadConfig().rightStickDeadzone, Vantora.Config.leftStickDeadzone}, {0.17, 0.2})
    menu.tap(t, "down confirm")
    t.eq({MainMenu.state, MainMenu.controls.selected_option}, {"CONTROLS", 13})
    menu.picture(t, "controls_bottom")
  end},
})
