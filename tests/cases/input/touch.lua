-- The controls that phones show, under fingers.
local onPhone = dofile("tests/helpers/phone.lua")

local function held()
  local keys = {}
  for _, key in ipairs({"left", "right", "up", "down", "z", "x", "c"}) do
    if Input.down(key) then table.insert(keys, key) end
  end
  return table.concat(keys, " ")
end

return {
  {name = "only phones have them", run = function(t)
    t.eq({MobileControls.CONFIG.enabled, Input.handlers.touchpressed}, {false, nil})
  end},
  {name = "the stick holds the keys that it points to", run = onPhone(function(t)
    local stick = MobileControls.joystick
    t.near(stick.base_y, 286.4, 1e-9)
    local x, y, r = stick.base_x, stick.base_y, 108
    for _, move in ipairs({
      {-r, 0, "left"}, {0.29 * r, 0, ""}, {0.31 * r, 0, "right"}, {0.45 * r, 0.45 * r, "right down"}, {-5 * r, 0, "left"},
      {0, -0.5 * r, "up"},
    }) do
      t.touch(1, x + move[1], y + move[2])
      t.ticks()
      t.eq(held(), move[3], move[1] .. ", " .. move[2])
    end
    t.touch(2, 300, 330)
    t.ticks()
    t.eq({held(), Input.pressed("confirm")}, {"up z", true})
    t.lift(2)
    t.ticks()
    t.eq(held(), "up")
    t.lift(1)
    t.ticks()
    t.eq({held(), Input.released("up"), stick.handle_x}, {"", true, x})
    t.touch(3, 250, 200)
    t.ticks()
    t.eq(held(), "", "beside it")
    t.lift(3)
  end)},
  {name = "a finger holds a button until it is lifted", run = onPhone(function(t)
    local presses = 0
    Vantora.setState({onKeyPressed = function(_, key)
      presses = presses + 1
      Input.clear(key)
    end})
    t.touch(1, 370, 325)  -- also on the second button
    t.ticks()
    t.eq({held(), presses, Input.pressed("z")}, {"z", 1, false}, "the state has taken the press")
    t.touch(1, 10, 10)
    t.touch(2, 300, 330)
    t.ticks()
    t.eq({held(), presses}, {"z", 2})
    t.lift(1)
    t.ticks()
    t.ok(Input.released("z"))
    t.ok(Utils.containsValue(MobileControls.active_buttons, "z"), "the other finger shows on it")
    t.lift(2)
    t.ticks()
    t.eq(held(), "")
  end)},
  {name = "whoever types gets out with the buttons, which write nothing", run = onPhone(function(t)
    local heard = {}
    for _, button in ipairs(MobileControls.buttons) do
      TextInput.attachInput({"ab"}, {multiline = false, enter_submits = true, clear_after_submit = false})
      TextInput.submit_callback = function() table.insert(heard, "submit") end
      TextInput.cancel_callback = function() table.insert(heard, "cancel") end
      t.ticks(3)
      t.touch(1, button.x + button.size - 5, button.y + 5)
      t.ticks()
      t.lift(1)
      t.ticks()
      t.eq(TextInput.input, {"ab"})
    end
    t.eq({heard, held()}, {{"submit", "cancel"}, ""})
  end)},
}
