-- A gamepad, and the prompts that follow the device in use.
return {
  {name = "sticks and triggers are keys once they are pushed far enough", run = function(t)
    local seen = {}
    Utils.hook(Input, "onKeyPressed", function(press, key, ...) table.insert(seen, "+" .. key:sub(9)) press(key, ...) end)
    Utils.hook(Input, "onKeyReleased", function(release, key) table.insert(seen, "-" .. key:sub(9)) release(key) end)
    t.tilt("leftx", -0.4)
    t.tilt("lefttrigger", 0.7)
    t.ticks()
    t.eq({seen, Input.usingGamepad()}, {{}, false})
    t.tilt("leftx", -0.6)
    t.tilt("leftx", -0.8)
    t.ticks()
    t.eq({seen, Input.usingGamepad(), Input.pressed("left")}, {{"+lsleft"}, true, true})
    Input.gamepad_locked = true
    t.eq({Input.down("left"), Input.up("left")}, {false, true})
    t.tilt("leftx", 0.7)
    t.ticks()
    Input.gamepad_locked = false
    t.tilt("leftx", 0)
    t.tilt("lefttrigger", 0.95)
    t.tilt("lefttrigger", 0.85)
    t.ticks()
    t.eq(seen, {"+lsleft", "-lsleft", "+lsright", "-lsright", "+lefttrigger", "-lefttrigger"})
    Vantora.Config.leftStickDeadzone = 0.6
    t.tilt("leftx", -0.55)
    t.ticks()
    t.eq(#seen, 6, "in the dead zone")
    Vantora.Config.leftStickDeadzone = 0.2
    t.tilt("leftx", 0)
    t.ticks()
  end},
  {name = "a stick or trigger whose key was let go has to come back before it counts again", run = function(t)
    for _, row in ipairs({{"leftx", 0.6, "right"}, {"lefttrigger", 0.95, "gamepad:lefttrigger"}}) do
      local axis, push, name = table.unpack(row)
      t.tilt(axis, push)
      t.ticks()
      t.ok(Input.pressed(name), name)
      Input.clear(name, true)
      t.tilt(axis, push + 0.01)
      t.ticks()
      t.eq({Input.pressed(name), Input.down(name)}, {false, false}, name)
      t.tilt(axis, 0)
      t.tilt(axis, push)
      t.ticks()
      t.ok(Input.pressed(name), name)
      t.tilt(axis, 0)
      t.ticks()
    end
  end},
  {name = "where a stick points", run = function(t)
    for _, place in ipairs({{0.1, 0.1, 0, 0}, {0.6, 0, 0.3, 0}, {1, 1, 0.7071, 0.7071}}) do
      Input.gamepad_left_x, Input.gamepad_left_y = place[1], place[2]
      local x, y = Input.getLeftThumbstick()
      t.near(x, place[3], 1e-4)
      t.near(y, place[4], 1e-4)
    end
    Input.gamepad_left_x, Input.gamepad_left_y = 0, 0
  end},
  {name = "prompts show the device in use", run = function(t)
    t.eq({Input.getText("confirm"), Input.getText("fast_forward"), Input.getText("console"), Input.getText("shift")},
      {"[Z]", "[CTRL+G]", "[`]", "[LSHIFT]"})
    t.press("gamepad:a")
    t.ticks()
    t.eq({Input.pressed("confirm"), Input.getText("confirm"), Input.getText("console"), Input.getText("confirm", false)},
      {true, "[button:a]", "[UNBOUND]", "[Z]"})
    local controller = Input.getControllerType
    Input.getControllerType = function() return "ps4" end
    t.eq({Input.getButtonSprite("gamepad:a"), Input.getButtonSprite("lsup"), Input.getButtonSprite("paddle1")},
      {"ps4/cross", "common/left_stick_up", "unknown"})
    t.eq(Assets.getTextureID(Input.getTexture("confirm")), "vantora/buttons/ps4/cross")
    Input.getControllerType = controller
    t.eq(Assets.getTextureID(Input.getTexture("console")), "vantora/buttons/unknown")
    t.tap("x")
    t.ok(not Input.usingGamepad())
  end},
  {name = "every button has its picture", run = function(t)
    for name, sprite in pairs(Input.button_sprites) do
      for _, path in pairs(type(sprite) == "table" and sprite or {sprite}) do
        t.ok(Assets.getTexture("vantora/buttons/" .. path), name .. ": " .. path)
      end
    end
  end},
}
