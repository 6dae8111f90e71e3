-- How an action is shown to the player: by the text or the picture of its first entry, on the device in use.

-- Below "vantora/buttons/". One picture for all gamepads, or one for each type.
local function button(switch, ps4, xbox) return {switch = "switch/" .. switch, ps4 = "ps4/" .. ps4, xbox = "xbox/" .. xbox} end
Input.button_sprites = {
  lsleft = "common/left_stick_left",
  lsright = "common/left_stick_right",
  lsup = "common/left_stick_up",
  lsdown = "common/left_stick_down",
  rsleft = "common/right_stick_left",
  rsright = "common/right_stick_right",
  rsup = "common/right_stick_up",
  rsdown = "common/right_stick_down",
  dpleft = button("left", "dpad_left", "left"),
  dpright = button("right", "dpad_right", "right"),
  dpup = button("up", "dpad_up", "up"),
  dpdown = button("down", "dpad_down", "down"),
  a = button("a", "cross", "a"),
  b = button("b", "circle", "b"),
  x = button("x", "square", "x"),
  y = button("y", "triangle", "y"),
  start = button("plus", "options", "menu"),
  back = button("minus", "share", "view"),
  guide = button("home", "ps", "xbox"),
  leftshoulder = button("l", "l1", "left_bumper"),
  rightshoulder = button("r", "r1", "right_bumper"),
  lefttrigger = button("zl", "l2", "left_trigger"),
  righttrigger = button("zr", "r2", "right_trigger"),
  leftstick = button("lStickClick", "l3", "left_stick"),
  rightstick = button("rStickClick", "r3", "right_stick"),
}

function Input.getButtonSprite(key)
  local _, name = Input.isGamepad(key)
  local sprite = Input.button_sprites[name]
  if type(sprite) == "table" then sprite = sprite[Input.getControllerType() or "xbox"] end
  return sprite or "unknown"
end

function Input.getButtonTexture(key) return Assets.getTexture("vantora/buttons/" .. Input.getButtonSprite(key)) end

local function shownEntry(alias, gamepad)
  local group = Input.key_groups[alias]
  return group and group[1] or Input.getPrimaryBind(alias, gamepad) or "unbound"
end

-- "[Z]", "[CTRL+G]", or the markup of a button's picture: "[button:a]".
function Input.getText(alias, gamepad)
  local entry = shownEntry(alias, gamepad)
  if type(entry) == "table" then return "[" .. table.concat(entry, "+"):upper() .. "]" end
  local is_button, name = Input.isGamepad(entry)
  return is_button and "[button:" .. name .. "]" or "[" .. entry:upper() .. "]"
end

function Input.getTexture(alias, gamepad)
  local entry = shownEntry(alias, gamepad)
  if type(entry) == "string" and Input.isGamepad(entry) then return Input.getButtonTexture(entry) end
  return Assets.getTexture("vantora/buttons/unknown")
end
