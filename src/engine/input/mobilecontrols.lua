-- The stick and the three buttons that phones show above the game. A touch on them is a press of a key, which takes the
-- way of every key.
--
-- Positions are in the window's pixels divided by the game's scale, from the window's corner: the controls may lie beside
-- the game's picture.

local Controls = MobileControls
MobileControls = Controls()

local config = {
  btn_size = 90,
  stick_radius = 108,  -- also how far the handle goes
  stick_handle = 45,   -- its radius
  threshold = 0.3,     -- of the radius, on one axis: from there on a direction is held
  safe_margin = 10,    -- to the window's edges
  opacity = 0.5,
  enabled = false,
}
MobileControls.CONFIG = config

MobileControls.joystick = {base_x = 0, base_y = 0, handle_x = 0, handle_y = 0, active = false, dx = 0, dy = 0}
MobileControls.buttons = {}
MobileControls.active_buttons = {}  -- the key that each touch holds
MobileControls.active_dirs = {}     -- where the stick points
MobileControls.last_dirs = {}       -- the directions whose keys it holds

function Controls:has_value(list, value) return list ~= nil and Utils.containsValue(list, value) end

-- --- the start

local function readImage(name) return Assets.readTexture("src/engine/mobilecontrols/spr_" .. name .. ".png") end

function Controls:load_images()
  self.images = {base = readImage("joybase_1"), handle = readImage("joystick_1")}
  for _, key in ipairs({"z", "x", "c"}) do
    self.images[key] = {readImage(key .. "_button_0"), readImage(key .. "_button_1")}
  end
end

-- The stick at the lower left; the buttons at the lower right, one above the other, each further right.
local function place(self)
  local size, radius, margin = config.btn_size, config.stick_radius, config.safe_margin
  local stick = self.joystick
  stick.base_x, stick.base_y = margin + radius, config.screen_h - margin - 1.7 * radius

  local x, y = config.screen_w - margin - 2.2 * size, config.screen_h - margin - 1.7 * size
  local function button(name, key, left, up)
    return {name = name, key = key, x = x - left * size, y = y - up * size, size = size, img = self.images[key]}
  end
  self.buttons = {button("confirm", "z", 1.6, 0), button("cancel", "x", 0.8, 0.8), button("menu", "c", 0, 1.6)}
  self:validate_button_positions()
end

-- A small window keeps all of them in sight.
function Controls:validate_button_positions()
  local radius, margin = config.stick_radius, config.safe_margin
  local right, bottom = config.screen_w - margin, config.screen_h - margin
  for _, button in ipairs(self.buttons) do
    button.x = Utils.clamp(button.x, margin, right - button.size)
    button.y = Utils.clamp(button.y, margin, bottom - button.size)
  end
  local stick = self.joystick
  stick.base_x = Utils.clamp(stick.base_x, margin + radius, right - radius)
  stick.base_y = Utils.clamp(stick.base_y, margin + radius, bottom - radius)
  stick.handle_x, stick.handle_y = stick.base_x, stick.base_y
end

function Controls:load()
  if not self:isPhone() then return end
  config.enabled = true
  self:load_images()
  local scale = Vantora.getGameScale()
  config.screen_w, config.screen_h = Graphics.getWidth() / scale, Graphics.getHeight() / scale
  place(self)
  self.active_buttons, self.active_dirs, self.last_dirs = {}, {}, {}
  self:register_touch_callbacks()
end

-- --- keys

local directions = {left = "left", right = "right", up = "up", down = "down"}
function Controls:dir_to_key(direction) return directions[direction] end

-- What handles the press may clear the key; it counts as pressed all the same.
function Controls:simulate_keypress(key)
  if not key then return end
  Input.handlers.keypressed(key)
  Input.key_down[key], Input.key_pressed[key] = true, true
end

function Controls:simulate_keyrelease(key)
  if not key then return end
  Input.handlers.keyreleased(key)
  Input.key_down[key], Input.key_released[key] = false, true
end

-- --- the stick

function Controls:is_in_stick_area(x, y)
  return (x - self.joystick.base_x) ^ 2 + (y - self.joystick.base_y) ^ 2 <= config.stick_radius ^ 2
end

function Controls:update_stick(x, y)
  local stick, radius = self.joystick, config.stick_radius
  local dx, dy = x - stick.base_x, y - stick.base_y
  local length = math.sqrt(dx * dx + dy * dy)
  if length > radius then dx, dy = dx / length * radius, dy / length * radius end
  stick.handle_x, stick.handle_y = stick.base_x + dx, stick.base_y + dy
  stick.dx, stick.dy = dx / radius, dy / radius

  self.active_dirs = {}
  local function point(direction, share)
    if share > config.threshold then table.insert(self.active_dirs, direction) end
  end
  point("left", -stick.dx)
  point("right", stick.dx)
  point("up", -stick.dy)
  point("down", stick.dy)
end

-- Lets go of the old directions before it presses the new ones.
function Controls:sync_directions()
  local old, new = self.last_dirs, self.active_dirs
  self.last_dirs = Utils.copy(new)
  for _, direction in ipairs(old) do
    if not self:has_value(new, direction) then self:simulate_keyrelease(self:dir_to_key(direction)) end
  end
  for _, direction in ipairs(new) do
    if not self:has_value(old, direction) then self:simulate_keypress(self:dir_to_key(direction)) end
  end
end

function Controls:reset_stick()
  local stick, held = self.joystick, self.active_dirs
  stick.handle_x, stick.handle_y = stick.base_x, stick.base_y
  stick.dx, stick.dy = 0, 0
  stick.active, stick.touch_id = false, nil
  self.active_dirs, self.last_dirs = {}, {}
  for _, direction in ipairs(held) do self:simulate_keyrelease(self:dir_to_key(direction)) end
end

-- --- touches

function Controls:is_in_button_area(x, y, button)
  return x >= button.x and x <= button.x + button.size and y >= button.y and y <= button.y + button.size
end

local touches = {}

function touches.touchpressed(self, id, x, y)
  local stick = self.joystick
  if not stick.active and self:is_in_stick_area(x, y) then
    stick.active, stick.touch_id = true, id
    self:update_stick(x, y)
    self:sync_directions()
  end
  for _, button in ipairs(self.buttons) do
    if self:is_in_button_area(x, y, button) then
      self.active_buttons[id] = button.key
      return self:simulate_keypress(button.key)
    end
  end
end

function touches.touchmoved(self, id, x, y)
  if not self.joystick.active or self.joystick.touch_id ~= id then return end
  self:update_stick(x, y)
  self:sync_directions()
end

function touches.touchreleased(self, id)
  if self.joystick.active and self.joystick.touch_id == id then self:reset_stick() end
  local key = self.active_buttons[id]
  self.active_buttons[id] = nil
  self:simulate_keyrelease(key)
end

-- Whoever handled touches before hears of them afterwards.
function Controls:register_touch_callbacks()
  for name, touch in pairs(touches) do
    local earlier = Input.handlers[name]
    Input.handlers[name] = function(id, x, y, ...)
      local scale = Vantora.getGameScale()
      touch(self, id, x / scale, y / scale)
      if earlier then earlier(id, x, y, ...) end
    end
  end
end

-- --- each frame

-- Forgets what was pressed and released. Input.update does so by itself.
function Controls:update()
  if not config.enabled then return end
  Utils.clear(Input.key_pressed)
  Utils.clear(Input.key_released)
end

local function drawImage(image, x, y, size)
  Draw.draw(image, x, y, 0, size / image:getWidth(), size / image:getHeight())
end

function Controls:draw()
  if not config.enabled then return end
  local stick, radius, handle = self.joystick, config.stick_radius, config.stick_handle
  Draw.setColor(1, 1, 1, config.opacity)
  drawImage(self.images.base, stick.base_x - radius, stick.base_y - radius, 2 * radius)
  drawImage(self.images.handle, stick.handle_x - handle, stick.handle_y - handle, 2 * handle)
  for _, button in ipairs(self.buttons) do
    local pressed = Utils.containsValue(self.active_buttons, button.key)
    drawImage(button.img[pressed and 2 or 1], button.x, button.y, button.size)
  end
  Draw.setColor(1, 1, 1, 1)
end
