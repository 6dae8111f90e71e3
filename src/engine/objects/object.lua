-- The part of Object that is written in the scripts' language: what takes its arguments in several forms, and the
-- entries of the developer tools' menu.

-- --- slides

local function mapWith(what, name)
  local map = Game.world and Game.world.map
  return map or error(('there is no map now, and so no %s "%s"'):format(what, name), 4)
end

-- A text in the place of x and y names a marker of the current map; what follows moves up.
function Object._goal(x, y, ...)
  if type(x) ~= "string" then return x, y, ... end
  local marker_x, marker_y = mapWith("marker", x):getMarker(x)
  return marker_x, marker_y, y, ...
end

local function slide(object, record, after)
  if type(record.x) ~= "number" or type(record.y) ~= "number" then
    error("a slide needs a place to go to: x and y, or the name of a marker", 2)
  end
  object.physics.move_path = nil
  if object.x == record.x and object.y == record.y then
    if after then after() end
    return false
  end
  record.after = after
  object.physics.move_target = record
  return true
end

function Object:slideTo(...)
  local x, y, time, ease, after = Object._goal(...)
  return slide(self, {x = x, y = y, time = time or 1, timer = 0, start_x = self.x, start_y = self.y,
    ease = ease or "linear"}, after)
end

function Object:slideToSpeed(...)
  local x, y, speed, after = Object._goal(...)
  return slide(self, {x = x, y = y, speed = speed or 4}, after)
end

local function pathOfMap(name, options)
  local path = mapWith("path", name):getPath(name)
  if not path then error("No path found for slidePath: " .. name, 3) end
  if path.shape == "ellipse" then error("slidePath not compatible with ellipse paths", 3) end
  if path.closed and options.loop == nil then options.loop = true end
  local points, first = {}, options.relative and path.points[1] or {x = 0, y = 0}
  for i, point in ipairs(path.points) do points[i] = {point.x - first.x, point.y - first.y} end
  return points
end

-- Options: time or speed, ease, after, move_func, relative, loop, reverse, skip, snap. The list of points is changed.
function Object:slidePath(path, options)
  options = options or {}
  path = type(path) == "string" and pathOfMap(path, options) or path or {}
  if options.reverse and not options.relative then path = Utils.reverse(path) end
  for _ = 1, options.skip or 0 do table.remove(path, 1) end
  if type(path[1]) ~= "table" then error("slidePath needs points {x, y}, or the name of a path", 2) end

  if options.relative then
    for _, point in ipairs(path) do point[1], point[2] = point[1] + self.x, point[2] + self.y end
  elseif options.snap or options.loop then
    self:setPosition(path[1][1], path[1][2])
  elseif self.x ~= path[1][1] or self.y ~= path[1][2] then
    table.insert(path, 1, {self.x, self.y})
  end

  local length = 0
  for i = 2, #path do length = length + Utils.dist(path[i - 1][1], path[i - 1][2], path[i][1], path[i][2]) end
  self.physics.move_target = nil
  self.physics.move_path = {path = path, length = length, progress = 0, timer = 0, time = options.time,
    speed = options.speed, loop = options.loop or false, ease = options.ease or "linear", after = options.after,
    move_func = options.move_func}
end

-- --- the mouse

local function clickedWith(object, button)
  local pressed, x, y = Input.mousePressed(button)
  if not pressed then return false, 0 end
  if object.collider then return object.collider:collidesWith(PointCollider(nil, x, y)), button end
  local px, py = object:screenToLocalPos(x, y)
  local left, top, width, height = table.unpack(object:getDebugRectangle() or {0, 0, object.width, object.height})
  return px >= left and px < left + width and py >= top and py < top + height, button
end

-- Whether the mouse was pressed on the object in this tick, and with which button.
function Object:clicked(button)
  if button then return clickedWith(self, button) end
  local missed = 0
  for i = 1, Input.mouse_button_max do
    local hit, pressed = clickedWith(self, i)
    if hit then return true, i end
    missed = math.max(missed, pressed)
  end
  return false, missed
end

-- --- for fun, and for the developer tools

function Object:explode(x, y, dont_remove, options)
  if not self.parent then return end
  local explosion = Explosion(self:getRelativePos(self.width / 2 + (x or 0), self.height / 2 + (y or 0)))
  explosion.layer = self.layer + 0.001
  explosion.play_sound = not options or options.play_sound ~= false  -- it sounds when it is added
  self.parent:addChild(explosion)
  if not dont_remove then self:remove() end
  return explosion
end

-- Adds the object's entries to a context menu, and answers it. Subclasses add theirs.
function Object:getDebugOptions(context)
  local tools = Vantora.DebugSystem
  context:addMenuItem("Delete", "Delete this object", function()
    self:remove()
    if tools then tools:unselectObject() end
  end)
  context:addMenuItem("Clone", "Clone this object", function()
    local copy = self:clone()
    copy:removeFX("debug_flash")
    self.parent:addChild(copy)
    copy:setScreenPos(Input.getMousePosition())
    tools:selectObject(copy)
  end)
  context:addMenuItem("Copy", "Copy this object to paste it later", function() tools:copyObject(self) end)
  context:addMenuItem("Cut", "Cut this object to paste it later", function() tools:cutObject(self) end)
  if tools and tools.copied_object then
    context:addMenuItem("Paste Into", "Paste the copied object into this one", function() tools:pasteObject(self) end)
  end
  if self.visible then
    context:addMenuItem("Hide", "Hide this object.", function() self.visible = false end)
  else
    context:addMenuItem("Show", "Show this object.", function() self.visible = true end)
  end
  context:addMenuItem("Explode", "'cuz it's funny", function() self:explode() end)
  return context
end
