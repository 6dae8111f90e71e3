-- Who sees a key, and the keys that work everywhere.
local function replace(table, name, value)
  local before = table[name]
  table[name] = value
  return function() table[name] = before end
end

return {
  {name = "the state first, unless something lies above it", run = function(t)
    local heard = {}
    local state = {}
    for _, name in ipairs({"onKeyPressed", "onKeyReleased", "onWheelMoved"}) do
      state[name] = function(_, what) table.insert(heard, what) end
    end
    Vantora.setState(state)
    t.tap("q")
    t.scroll(0, 1)
    t.ticks()
    t.eq(heard, {"q", "q", 0})
    OVERLAY_OPEN = true
    t.tap("q")
    t.scroll(0, 1)
    t.tap("f6")
    t.eq({#heard, DEBUG_RENDER}, {3, true})
    OVERLAY_OPEN = false
    t.tap("f6")
    state.onKeyPressed = function(_, key) Input.clear(key) end
    t.tap("f6")
    t.eq(DEBUG_RENDER, false, "the state took it")
  end},
  {name = "holding a hotkey acts once", run = function(t)
    t.tap("f2", 20)
    t.eq(FAST_FORWARD, true)
    t.tap("f2")
    t.eq(FAST_FORWARD, false)
  end},
  {name = "to whoever types, a letter is only a letter", run = function(t)
    Input.key_bindings.fast_forward, Input.key_bindings.object_selector = {"f"}, {"o"}
    TextInput.attachInput({""})
    t.type("fo")
    t.ticks()
    t.eq({TextInput.input, FAST_FORWARD, Vantora.DebugSystem.state}, {{"fo"}, false, "IDLE"})
    TextInput.endInput()
    t.tap("f")
    t.eq(FAST_FORWARD, true)
    FAST_FORWARD = false
    Input.resetBinds()
  end},
  {name = "what Ctrl+R loads", run = function(t)
    local calls = {}
    local back = {
      replace(Vantora, "quickReload", function(mode) table.insert(calls, mode) end),
      replace(Vantora, "returnToMenu", function() table.insert(calls, "menu") end),
      replace(Vantora, "quit", function(how) table.insert(calls, how) end),
    }
    for _, held in ipairs({{}, {"lalt"}, {"rshift"}, {"lalt", "lshift"}}) do
      for _, key in ipairs({"lctrl", table.unpack(held)}) do t.press(key) end
      t.tap("r")
      for _, key in ipairs({"lctrl", table.unpack(held)}) do t.release(key) end
      t.ticks()
    end
    t.eq(calls, {"temp", "none", "save", "restart"})

    local mod = Mod
    t.press("lctrl")
    Mod, MOD_LOADING = nil, true
    t.tap("r")
    t.eq(#calls, 4, "while it loads")
    MOD_LOADING = false
    t.tap("r")
    t.eq(calls[5], "menu")
    Mod = mod
    for _, restore in ipairs(back) do restore() end
  end},
  {name = "Ctrl+Shift+Alt+T brings the keys back, also while somebody types", run = function(t)
    local heard = 0
    Vantora.setState({onKeyPressed = function(_, key) heard = heard + (key == "t" and 1 or 0) end})
    Input.key_bindings.confirm = {"q"}
    TextInput.attachInput({""})
    for _, key in ipairs({"lctrl", "lshift", "lalt", "t"}) do t.press(key) end
    t.ticks()
    t.eq({Input.key_bindings.confirm, heard}, {{"z", "return"}, 0})
  end},
  {name = "the developer's keys", run = function(t)
    local menu_open, console = true, {is_open = false}
    function console:open() self.is_open = true end
    local back = {replace(Vantora, "Console", console), replace(Vantora, "DebugSystem", {
      isMenuOpen = function() return menu_open end, closeMenu = function() menu_open = false end,
      selectionOpen = function() return false end, refresh = function() end,
      onKeyPressed = function() end, onKeyReleased = function() end,
    })}
    t.tap("`")
    t.eq({menu_open, console.is_open}, {false, false}, "the menu closes first")
    t.press("lshift")
    t.tap("`")
    t.eq(console.is_open, false, "another action")
    t.release("lshift")
    t.tap("`")
    t.eq(console.is_open, true)
    for _, restore in ipairs(back) do restore() end
  end},
  {name = "a screenshot", run = function(t)
    t.tap("f9")
    t.ok(TAKING_SCREENSHOT == false and SCREENSHOT_DISPLAY < 1)
    t.ticks(10)
    t.eq(SCREENSHOT_DISPLAY, 1)
  end},
  {name = "Alt+Return changes the window and confirms nothing", state = "game", run = function(t)
    local text = Game.stage:addChild(DialogueText({"[instant]a", "b"}))
    local heard = 0
    function Mod:onKeyPressed(key) heard = heard + (key == "return" and 1 or 0) end
    Utils.hook(Vantora, "resetWindow", function() end)
    t.ticks(2)
    t.press("lalt")
    t.tap("return", 30)
    t.release("lalt")
    t.eq({Vantora.Config.fullscreen, text.line_index, heard}, {true, 1, 0}, "held for a second")
    Vantora.Config.fullscreen = false
    t.tap("return")
    t.eq({text.line_index, heard}, {2, 1})

    local submitted = false
    TextInput.attachInput({""}, {enter_submits = true})
    TextInput.submit_callback = function() submitted = true end
    t.ticks(3)
    t.press("lalt")
    t.tap("return")
    t.release("lalt")
    t.eq({Vantora.Config.fullscreen, submitted}, {true, false}, "while somebody types")
    Vantora.Config.fullscreen = false
  end},
}
