-- How objects move, fade and shake by themselves. A tick is one frame: DTMULT is 1.

local function place(object) return {math.floor(object.x * 1000 + 0.5) / 1000, math.floor(object.y * 1000 + 0.5) / 1000} end

-- The places of an object after each tick.
local function follow(object, ticks)
  local places = {}
  for _ = 1, ticks do
    object:update()
    table.insert(places, place(object))
  end
  return places, object
end

local function path(physics, ticks)
  local object = Object()
  object:setPhysics(physics)
  return follow(object, ticks)
end

return {
  { name = "speeds, friction, gravity and headings", run = function(t)
    for _, case in ipairs({
      {"friction acts before the move", {speed_x = 3, speed_y = 4, friction = 1}, {{2, 3}, {3, 5}}},
      {"along a heading", {speed = 5, friction = 1}, {{4, 0}, {7, 0}}},
      {"a fall", {gravity = 1}, {{0, 1}, {0, 3}, {0, 6}}},
      {"gravity bends a heading one tick late", {speed = 2, gravity = 1}, {{2.236, 0}}},
      {"spin turns the heading", {speed = 1, spin = math.pi / 2}, {{1, 0}, {1, 1}, {0, 1}}},
    }) do t.eq(path(case[2], #case[3]), case[3], case[1]) end
    local _, falling = path({speed = 2, gravity = 1}, 1)
    t.near(falling.physics.direction, math.atan(1, 2), 1e-12)
  end },

  { name = "with match_rotation the heading is the object's rotation", run = function(t)
    local _, object = path({speed = 1, spin = math.pi / 2, match_rotation = true}, 2)
    t.eq(place(object), {1, 1})
    t.near(object.rotation, math.pi, 1e-12)
  end },

  { name = "automatic motion goes through move", run = function(t)
    local Walker, super = Class(Object)
    function Walker:move(x, y, speed) super.move(self, x, 0, speed) end
    local walker = Walker()
    walker:setSpeed(3, 4)
    walker:update()
    t.eq(place(walker), {3, 0})
    t.eq({walker:getSpeedXY()}, {3, 4}) t.eq((walker:getSpeedDir()), 5)
  end },

  { name = "the records of an object are plain tables to scripts", run = function(t)
    local object = Object()
    object:setPhysics({speed_x = 2, note = {"mine"}})
    object:slideTo(5, 5, 1)
    t.ok(not isClass(object.physics) and isClass(object))
    local text = Utils.dump(object.physics)
    for _, part in ipairs({"speed_x = 2", 'note = {"mine"}', "move_target = {x = 5", 'ease = "linear"'}) do
      t.ok(text:find(part, 1, true), text)
    end
    Vantora.saveData("motion", {object.physics, object.graphics})
    local physics, graphics = table.unpack(Vantora.loadData("motion"))
    t.eq({physics.speed_x, physics.note, physics.move_target.y, graphics.shake_delay}, {2, {"mine"}, 5, 2 / 30})
    object:slideTo(9, 9, 1, nil, print)
    t.fails(function() Vantora.saveData("motion", object.physics) end, "move_target.after can't be written as JSON: it is a function")
    t.fails(function() Vantora.saveData("motion", {object}) end, "it is an object (an object of Object)")
  end },

  { name = "a plain table becomes the record that it is given for", run = function(t)
    local object, physics = Object(), {speed_x = 2}
    object.physics = physics
    t.ok(object.physics == physics and physics.friction == nil)
    object:update()
    physics.speed_x = 3
    object:update()
    t.eq(object.x, 5)
    object.physics = nil
    object:update()
    t.ok(object.physics == nil and object.x == 5)
    t.fails(function() object.physics = 5 end, "Object.physics must be a table or nil, not a number")
    t.fails(function() object:setSpeed(1) end, "there is no PhysicsRecord here")
  end },

  { name = "slides arrive exactly, call back in that tick, and may start the next", run = function(t)
    local object, calls = Object(), {}
    t.ok(object:slideToSpeed(3, 4, 4, function()
      table.insert(calls, object.physics.move_target == nil)
      object:slideTo(13, 4, 0.1, "linear", function() table.insert(calls, place(object)) end)
    end))
    object:update()
    t.eq(place(object), {2.4, 3.2})
    object:update()
    t.eq(place(object), {3, 4})
    t.eq(calls, {true})
    for _ = 1, 3 do object:update() end
    t.eq(calls, {true, {13, 4}})
    t.ok(not object:slideTo(13, 4, 1, "linear", function() table.insert(calls, "here") end))
    t.eq(calls[3], "here", "at once, when it is there already")
    object:slideTo(50, 0, 0)
    object:update()
    t.eq(place(object), {50, 0}, "a slide that takes no time")
  end },

  { name = "a slide may move the object instead of placing it", run = function(t)
    local object, steps = Object(), 0
    object:slideTo(30, 0, 0.1)
    object.physics.move_target.move_func = function(moved, dx) moved.x, steps = moved.x + dx / 2, steps + 1 end
    for _ = 1, 5 do object:update() end
    t.ok(steps == 3 and object.x < 30, "it ends with its time")
  end },

  { name = "slides along paths", run = function(t)
    local function slide(path, options, ticks, x)
      local object = Object(x or 0, 0)
      object:slidePath(path, options)
      return follow(object, ticks)
    end
    local corner = function() return {{0, 0}, {10, 0}, {10, 10}} end
    local places, object = slide(corner(), {speed = 5}, 4)
    t.eq(places, {{5, 0}, {10, 0}, {10, 5}, {10, 10}})
    t.ok(object.physics.move_path == nil)
    t.eq(slide(corner(), {speed = 15, loop = true}, 3), {{10, 5}, {10, 0}, {5, 0}}, "a loop")
    t.eq(slide(corner(), {speed = 5, reverse = true, snap = true}, 1), {{10, 5}})
    t.eq(slide(corner(), {time = 0.1, skip = 1}, 3, 10), {{10, 3.333}, {10, 6.667}, {10, 10}})
    t.eq(slide(corner(), {speed = 5}, 1, -10), {{-5, 0}}, "from where it is")
    local list, ended = {{0, 0}, {10, 0}}, false
    t.eq(slide(list, {speed = 20, relative = true, after = function() ended = true end}, 1, 5), {{15, 0}})
    t.eq(list, {{5, 0}, {15, 0}})
    t.ok(ended)
    t.eq(slide({{7, 7}}, {time = 1, snap = true}, 1), {{7, 7}}, "a path without length")
  end },

  { name = "markers of the map stand for places", run = function(t)
    local object, camera = Object(), Camera(nil, 0, 0, 10, 10, false)
    t.fails(function() object:slideTo("door", 1) end, 'there is no map now, and so no marker "door"')
    t.fails(function() camera:panTo("door", 1) end, 'there is no map now, and so no marker "door"')
    Game.world = World()
    Game.world.map.markers.door = {center_x = 4, center_y = 6}
    object:slideTo("door", 0.1, "in-quad")
    camera:panToSpeed("door", 100)
    Game.world = nil
    for _ = 1, 3 do object:update() camera:update() end
    t.eq({place(object), {camera:getPosition()}}, {{4, 6}, {4, 6}})
  end },

  { name = "fades end on their target and then call back, once", run = function(t)
    local object, calls = Object(), 0
    object:fadeTo(0.5, 0.1, function(faded) calls = calls + (faded == object and 1 or 100) end)
    for _ = 1, 6 do object:update() end
    t.ok(object.alpha == 0.5 and calls == 1)
    object:fadeTo(0.5, 1, function() calls = 100 end)
    for _ = 1, 3 do object:update() end
    t.eq(calls, 1, "there was nothing to fade")
    local parent = Object()
    parent:addChild(object)
    object:fadeOutAndRemove(0)
    parent:update()
    t.ok(object.parent == nil and object.alpha == 0)
  end },

  { name = "growing, shrinking away and shaking", run = function(t)
    local parent, object = Object(), Object()
    parent:addChild(object)
    object:setGraphics({grow = -0.25, grow_x = 0.05, remove_shrunk = true, spin = 1})
    object:update()
    t.near(object.scale_x, 0.8, 1e-9) t.near(object.scale_y, 0.75, 1e-9) t.eq(object.rotation, 1)
    for _ = 1, 3 do object:update() end
    t.ok(object.scale_x == 0 and object.parent == nil)

    local shakes = {}
    object:shake()
    for _ = 1, 5 do
      object:update()
      table.insert(shakes, object.graphics.shake_x)
    end
    t.eq(shakes, {-3, 2, -1, 0, 0})
    object:shake(4, 0, 0, 0)
    object:update()
    object:update()
    t.eq(object.graphics.shake_x, 4, "without a delay it turns round every tick")
  end },
}
