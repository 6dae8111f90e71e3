-- Where a camera looks. Its state is "ATTACHED" (it follows its target), "PAN" (it travels) or "STATIC".

local function newLerper(camera)
  return {type = "speed", speed = camera.default_approach_speed, time = camera.default_approach_time, timer = 0}
end

function Camera:init(parent, x, y, width, height, keep_in_bounds)
  self.parent = parent
  self.x, self.y = x or 0, y or 0
  self.width, self.height = width or SCREEN_WIDTH, height or SCREEN_HEIGHT

  self.state_manager = StateManager("ATTACHED", self, true)
  self.state_manager:addState("STATIC")
  self.state_manager:addState("ATTACHED", {enter = self.beginAttached, update = self.updateAttached,
    leave = self.endAttached})
  self.state_manager:addState("PAN", {update = self.updatePanning})

  -- What moves the point that an attached camera follows: "IN" and "OUT" blend, "ACTIVE" holds.
  self.mods = {
    x = {value = 0, state = "INACTIVE", x = true, y = false},
    y = {value = 0, state = "INACTIVE", x = false, y = true},
    ox = {value = 0, state = "INACTIVE", x = true, y = false},
    oy = {value = 0, state = "INACTIVE", x = false, y = true},
    bounds = {state = "INACTIVE", x = true, y = true},
  }
  self.mod_order = {"x", "y", "ox", "oy", "bounds"}
  self.updated_mods = false
  self.default_approach_speed, self.default_approach_time = 16, 0.25
  self.lerper = newLerper(self)

  self.attached_x, self.attached_y = true, true
  self.shake_friction, self.shake_timer = 0, 0
  self.keep_in_bounds = keep_in_bounds ~= false
  self:keepInBounds()
end

function Camera:canDeepCopyKey(key) return key ~= "parent" end

function Camera:setState(state, ...) self.state_manager:setState(state, ...) end

-- --- position, zoom and bounds

function Camera:getPosition() return self.x, self.y end
function Camera:setPosition(x, y)
  self.x, self.y = x, y
  self:keepInBounds()
end

function Camera:getOffset() return self.ox, self.oy end
function Camera:setOffset(ox, oy) self.ox, self.oy = ox, oy end

function Camera:getZoom() return self.zoom_x, self.zoom_y end
function Camera:setZoom(x, y)
  self.zoom_x, self.zoom_y = x or 1, y or x or 1
  self:keepInBounds()
end

function Camera:getBounds()
  local bounds = self.bounds
  if bounds then return bounds.x, bounds.y, bounds.width, bounds.height end
  if self.parent then return 0, 0, self.parent.width, self.parent.height end
  return 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT
end
function Camera:setBounds(x, y, width, height)
  self.bounds = x and {x = x, y = y, width = width, height = height} or nil
end

-- The least and the greatest centre that keep the view inside a rectangle, or inside the bounds.
function Camera:getMinPosition(x, y)
  if not self.keep_in_bounds then return -math.huge, -math.huge end
  if not x then x, y = self:getBounds() end
  return x + self.width / self.zoom_x / 2, y + self.height / self.zoom_y / 2
end
function Camera:getMaxPosition(x, y, width, height)
  if not self.keep_in_bounds then return math.huge, math.huge end
  if not x then x, y, width, height = self:getBounds() end
  return x + width - self.width / self.zoom_x / 2, y + height - self.height / self.zoom_y / 2
end

-- A view that is larger than the rectangle shows its left and top edges.
local function clampInto(camera, x, y, ...)
  local min_x, min_y = camera:getMinPosition(...)
  local max_x, max_y = camera:getMaxPosition(...)
  return x and Utils.clamp(x, min_x, max_x), y and Utils.clamp(y, min_y, max_y)
end

function Camera:keepInBounds()
  if self.keep_in_bounds then self.x, self.y = clampInto(self, self.x, self.y) end
end

local function step(camera, x, y, amount_x, amount_y)
  camera.x, camera.y = Utils.approach(camera.x, x, amount_x), Utils.approach(camera.y, y, amount_y)
  camera:keepInBounds()
end

function Camera:approach(x, y, amount)  -- in a straight line
  local angle = Utils.angle(self.x, self.y, x, y)
  step(self, x, y, math.abs(math.cos(angle)) * amount, math.abs(math.sin(angle)) * amount)
end
function Camera:approachDirect(x, y, amount) step(self, x, y, amount, amount) end

-- --- following a target

function Camera:getTarget()
  if self.target and self.target.stage then return self.target end
  local target = self.target_getter and self.target_getter()
  if target and target.stage then return target end
end

function Camera:getTargetPosition()
  local x, y = self.x, self.y
  local target = self:getTarget()
  if target and target:isCameraAttachable() then
    local origin_x, origin_y = target:getCameraOriginExact()
    x, y = target:getRelativePos(origin_x, origin_y, self.parent)
  end
  return clampInto(self, x, y)
end

function Camera:setAttached(attached_x, attached_y)
  if attached_y == nil then attached_y = attached_x end
  attached_x, attached_y = not not attached_x, not not attached_y
  if attached_x or attached_y then self:setState("ATTACHED", attached_x, attached_y)
  elseif self.state == "ATTACHED" then self:setState("STATIC") end
  self.attached_x, self.attached_y = attached_x, attached_y
end

function Camera:beginAttached(last_state, attached_x, attached_y)
  self.attached_x, self.attached_y = attached_x ~= false, attached_y ~= false
end
function Camera:endAttached() self.attached_x, self.attached_y = false, false end

function Camera:updateAttached()
  local x, y = self:getTargetPosition()
  self:moveTo(self.attached_x and x or self.x, self.attached_y and y or self.y)
end

function Camera:moveTo(x, y)
  x, y = clampInto(self, x, y)
  self.updated_mods = true
  local blend_x, blend_y = false, false
  for _, name in ipairs(self.mod_order) do
    local mod = self.mods[name]
    if mod.state == "IN" or mod.state == "ACTIVE" then x, y = self:processMod(name, mod, x, y) end
    if mod.state == "IN" or mod.state == "OUT" then blend_x, blend_y = blend_x or mod.x, blend_y or mod.y end
  end
  x, y = clampInto(self, x, y)
  self:blendTo(x, y, blend_x, blend_y)
  for _, mod in pairs(self.mods) do
    if (not mod.x or self.x == x) and (not mod.y or self.y == y) then
      if mod.state == "IN" then mod.state = "ACTIVE" elseif mod.state == "OUT" then mod.state = "INACTIVE" end
    end
  end
end

function Camera:processMod(name, mod, x, y)
  if name == "x" then return mod.value, y end
  if name == "y" then return x, mod.value end
  if name == "ox" then return x + mod.value, y end
  if name == "oy" then return x, y + mod.value end
  if not self.keep_in_bounds then return x, y end
  local left, top, width, height = self:getBounds()
  local mod_left, mod_top, mod_width, mod_height = table.unpack(mod.value)
  local right, bottom = math.min(left + width, mod_left + mod_width), math.min(top + height, mod_top + mod_height)
  left, top = math.max(left, mod_left), math.max(top, mod_top)
  return clampInto(self, x, y, left, top, right - left, bottom - top)
end

-- Moves to the point, on each axis at once or as the latest modifier asked.
function Camera:blendTo(x, y, blend_x, blend_y)
  local lerper = self.lerper
  local to_x, to_y = x, y
  if lerper.type == "time" then
    lerper.start_x, lerper.start_y = lerper.start_x or self.x, lerper.start_y or self.y
    lerper.timer = Utils.approach(lerper.timer, lerper.time, DT)
    to_x, to_y = Utils.lerpPoint(lerper.start_x, lerper.start_y, x, y, lerper.time > 0 and lerper.timer / lerper.time or 1)
  elseif lerper.type == "speed" then
    if blend_x and blend_y then return self:approach(x, y, lerper.speed * DTMULT) end
    to_x = Utils.approach(self.x, x, lerper.speed * DTMULT)
    to_y = Utils.approach(self.y, y, lerper.speed * DTMULT)
  elseif lerper.type ~= "instant" then return end
  self.x, self.y = blend_x and to_x or x, blend_y and to_y or y
end

-- --- modifiers

-- Names: "x" and "y" hold an axis at a value, "ox" and "oy" add to it, "bounds" narrows the bounds to {x, y, width,
-- height}. No value removes the modifier. It blends at a speed, or over a "time"; or it is "instant".
function Camera:setModifier(name, value, approach_speed, approach_type)
  if not self.mods[name] then
    error(('"%s" is no modifier of a camera: there are %s'):format(name, table.concat(self.mod_order, ", ")), 2)
  end
  if approach_speed == true or approach_speed == "instant" then approach_type = "instant" end
  local instant = approach_type == "instant"
  if not instant then
    local lerper = self.lerper
    lerper.type = approach_type or "speed"
    if lerper.type == "speed" then lerper.speed = approach_speed or self.default_approach_speed
    elseif lerper.type == "time" then
      lerper.time, lerper.timer = approach_speed or self.default_approach_time, 0
      lerper.start_x, lerper.start_y = self.x, self.y
    end
  end
  local mod = self.mods[name]
  mod.value = value
  if value ~= nil then mod.state = instant and "ACTIVE" or "IN"
  elseif mod.state ~= "INACTIVE" then mod.state = instant and "INACTIVE" or "OUT" end
end

function Camera:resetModifiers(immediate)
  for _, mod in pairs(self.mods) do
    mod.value = nil
    if mod.state ~= "INACTIVE" then mod.state = immediate and "INACTIVE" or "OUT" end
  end
  self.lerper = newLerper(self)
end

-- --- travelling

-- Where it shall go, and whether that is elsewhere; then the further arguments.
local function goal(camera, x, y, ...)
  x, y = clampInto(camera, x, y)
  return x, y, x and x ~= camera.x or y and y ~= camera.y, ...
end

function Camera:panTo(...)
  local x, y, away, time, ease, after = goal(self, Object._goal(...))
  if not time then error("panTo needs a time in seconds", 2) end
  if away and time > 0 then
    self.pan_target = {x = x, y = y, time = time, timer = 0, start_x = self.x, start_y = self.y,
      ease = ease or "linear", after = after}
    self:setState("PAN")
    return true
  end
  self:setPosition(x or self.x, y or self.y)
  self:setState("STATIC")
  if after then after() end
  return false
end

function Camera:panToSpeed(...)
  local x, y, away, speed, after = goal(self, Object._goal(...))
  if not speed then error("panToSpeed needs a speed in pixels a frame", 2) end
  if away then
    self:setState("PAN")
    self.pan_target = {x = x, y = y, speed = speed, after = after}
  elseif after then after() end
  return away or false
end

function Camera:updatePanning()
  local pan = self.pan_target
  if not pan then return self:setState("STATIC") end
  local x, y = clampInto(self, pan.x, pan.y)
  if pan.time then
    pan.timer = Utils.approach(pan.timer, pan.time, DT)
    if x then self.x = Utils.ease(pan.start_x, x, pan.timer / pan.time, pan.ease) end
    if y then self.y = Utils.ease(pan.start_y, y, pan.timer / pan.time, pan.ease) end
  else self:approach(x or self.x, y or self.y, pan.speed * DTMULT) end
  if x and self.x ~= x or y and self.y ~= y then return end
  self.pan_target = nil
  self:setState("STATIC")
  if pan.after then pan.after() end
end

-- --- every tick

function Camera:shake(x, y, friction)
  self.shake_x, self.shake_y = x or 4, y or x or 4
  self.shake_friction, self.shake_timer = friction or 1, 0
end
function Camera:stopShake() self.shake_x, self.shake_y = 0, 0 end

local function updateShake(camera)
  if camera.shake_x == 0 and camera.shake_y == 0 then return end
  camera.shake_timer = camera.shake_timer + DTMULT
  if camera.shake_timer >= 1 then
    camera.shake_x, camera.shake_y, camera.shake_timer = -camera.shake_x, -camera.shake_y, camera.shake_timer - 1
  end
  camera.shake_x = Utils.approach(camera.shake_x, 0, camera.shake_friction * DTMULT)
  camera.shake_y = Utils.approach(camera.shake_y, 0, camera.shake_friction * DTMULT)
end

function Camera:update()
  updateShake(self)
  self.updated_mods = false
  self.state_manager:update()
  if not self.updated_mods then  -- once it follows again, it blends in again
    for _, mod in pairs(self.mods) do
      if mod.state == "ACTIVE" then mod.state = "IN" end
    end
    self.lerper.timer, self.lerper.start_x, self.lerper.start_y = 0, nil, nil
  end
  self:keepInBounds()
end
