-- Colliders: shapes that lie in the spaces of their objects.

local function at(parent, x, y) return parent:addChild(Object(x, y, 10, 10)) end

-- Every kind at one place, 10 pixels wide or high where it has a size.
local kinds = {
  Hitbox = function(parent, x, y, mode) return Hitbox(parent, x - 5, y - 5, 10, 10, mode) end,
  CircleCollider = function(parent, x, y, mode) return CircleCollider(parent, x, y, 5, mode) end,
  LineCollider = function(parent, x, y, mode) return LineCollider(parent, x - 5, y + 1, x + 5, y - 1, mode) end,
  PointCollider = function(parent, x, y, mode) return PointCollider(parent, x, y, mode) end,
  PolygonCollider = function(parent, x, y, mode)
    return PolygonCollider(parent, {{x - 5, y - 4}, {x + 5, y - 5}, {x, y + 5}}, mode)
  end,
  ColliderGroup = function(parent, x, y, mode)
    return ColliderGroup(parent, {PointCollider(nil, x - 1000, y), CircleCollider(nil, x, y, 5)}, mode)
  end,
}

return {
  { name = "every kind meets every other, whatever lies between their spaces", run = function(t)
    local stage = Stage()
    local far = at(stage, 300, 40)
    far:setScale(2, 3)
    far.rotation = 1
    local a, b = at(stage, 50, 20), at(far, 7, 9)
    b.rotation = 2
    for first, make in pairs(kinds) do
      for second, makeOther in pairs(kinds) do
        local one = make(a, 12, 8)
        local screen_x, screen_y = a:localToScreenPos(12, 8)
        -- Rounding may part two points, and a line doesn't cross itself.
        local comparable = first ~= second or first ~= "PointCollider" and first ~= "LineCollider"
        for _, parent in ipairs({a, b, far, stage, false}) do
          local x, y = screen_x, screen_y
          if parent then x, y = parent:screenToLocalPos(x, y) end
          local what = first .. " and " .. second
          if comparable then
            t.ok(one:collidesWith(makeOther(parent or nil, x, y)), what)
            t.ok(makeOther(parent or nil, x, y):collidesWith(one), what)
          end
          t.ok(not one:collidesWith(makeOther(parent or nil, x + 60, y)), what .. " apart")
        end
      end
    end
  end },

  { name = "a shape turns and grows with its object", run = function(t)
    local stage = Stage()
    local box, other = at(stage, 100, 100), at(stage, 0, 0)
    box.collider = Hitbox(box, 0, 0, 10, 10)
    box.rotation = math.pi / 4  -- its corner reaches 7 pixels to the left, half-way down
    local function hits(x, y) return PointCollider(other, x, y):collidesWith(box) end
    t.ok(hits(94, 107) and not hits(97, 101))
    local circle = CircleCollider(box, 0, 0, 5)
    box.rotation, box.scale_x, box.scale_y = 0, 2, 7
    t.eq({circle:getShapeFor(PointCollider(other))}, {100, 100, 10}, "as wide as the x axis makes it")
    box.scale_x = 0
    t.ok(not box:collidesWith(Hitbox(other, 95, 95, 10, 10)), "nothing is inside a flat object")
  end },

  { name = "a hitbox has its left and top edges, but not the others", run = function(t)
    local box = Hitbox(nil, 10, 10, 20, 20)
    for _, case in ipairs({{10, 15, true}, {15, 10, true}, {30, 15, false}, {15, 30, false}}) do
      t.eq(box:collidesWith(PointCollider(nil, case[1], case[2])), case[3], Utils.dump(case))
    end
  end },

  { name = "inverted and containing colliders", run = function(t)
    local big = {invert = false, inside = false}
    local function ask(mode, other_mode, x)
      return CircleCollider(nil, 0, 0, 10, mode):collidesWith(CircleCollider(nil, x, 0, 4, other_mode))
    end
    local within, across, apart = 0, 10, 20
    local invert, inside, outside = {invert = true}, {inside = true}, {invert = true, inside = true}
    for _, case in ipairs({
      {big, big, true, true, false}, {invert, big, false, false, true}, {big, invert, false, false, true},
      {invert, invert, true, true, false}, {inside, big, true, false, false}, {outside, big, false, true, true},
      {inside, invert, false, true, true}, {inside, outside, false, false, false},
    }) do
      local got = {ask(case[1], case[2], within), ask(case[1], case[2], across), ask(case[1], case[2], apart)}
      t.eq(got, {case[3], case[4], case[5]}, Utils.dump(case))
    end
    t.ok(CircleCollider(nil, 0, 0, 4):collidesWith(Hitbox(nil, -5, -5, 10, 10, inside)), "the container answers")
    t.ok(Collider(nil, 0, 0, invert):collidesWith(Hitbox()) and not Hitbox():collidesWith(Collider()), "no shape")
  end },

  { name = "what isn't collidable never collides, inverted or not", run = function(t)
    local object = Object()
    local hitbox, all = Hitbox(object, 0, 0, 10, 10), Hitbox(nil, 0, 0, 10, 10, {invert = true})
    local there = PointCollider(nil, 5, 5)
    t.ok(hitbox:collidesWith(there) and all:collidesWith(PointCollider(nil, 50, 5)))
    object.collider = hitbox
    t.ok(there:collidesWith(object), "an object stands for its collider")
    object.collidable = false
    t.ok(not (hitbox:collidesWith(there) or there:collidesWith(object) or hitbox:collidesWith(all)))
    object.collidable, hitbox.collidable = true, false
    t.ok(not (hitbox:collidesWith(there) or there:collidesWith(hitbox) or all:collidesWith(hitbox)))
    for _, other in ipairs({false, 3, "wall", {}, Object()}) do t.ok(not there:collidesWith(other)) end
    t.ok(not there:collidesWith())
  end },

  { name = "a group collides where a member does", run = function(t)
    local parent = Object(100, 0)
    local owned, point = PointCollider(Object(), 1, 1), PointCollider(parent, 5, 5)
    local group = ColliderGroup(parent, {owned})
    local added = Hitbox(nil, 0, 0, 10, 10)
    t.ok(not group:collidesWith(point))
    group:addCollider(added)
    t.ok(owned.parent ~= parent and added.parent == parent)
    t.ok(group:collidesWith(point) and point:collidesWith(group) and group:collidesWith(ColliderGroup(parent, {point})))
    t.ok(not ColliderGroup():collidesWith(point) and ColliderGroup(nil, {}, {invert = true}):collidesWith(point))
    group:addCollider(group)
    t.fails(function() group:collidesWith(PointCollider(parent, -5, 0)) end, "without end")
  end },

  { name = "points go from one space into the other, alone or in a list", run = function(t)
    local stage = Stage()
    local a, b = Hitbox(at(stage, 100, 50)), Hitbox(at(stage, 10, 20), 1, 2)
    t.eq({a:getLocalPointsWith(b, 0, 0, 5, 5)}, {-90, -30, -85, -25})
    local points = {{0, 0}, {5, 5}}
    t.eq(a:getLocalPointsWith(b, points), {{-90, -30}, {-85, -25}})
    t.eq(points, {{0, 0}, {5, 5}}, "as it was")
    t.eq({a:getPointFor(b, 4, 3)}, {-85, -25}, "from where the other lies")
    t.eq({a:getPointFor(Hitbox(nil, 1, 2), 4, 3)}, {-95, -45})
    t.eq({Hitbox():getPointFor(b, 4, 3)}, {15, 25})
    t.eq(a:getLocalPoints(nil, nil, points), points)
  end },

  { name = "a clone's collider belongs to the clone", run = function(t)
    local object = Object(0, 0, 10, 10)
    object.collider = ColliderGroup(object, {Hitbox(object, 0, 0, 10, 10), CircleCollider(nil, 5, 5, 2)})
    local copy = object:clone()
    copy.x = 100
    t.ok(copy.collider ~= object.collider and copy.collider.parent == copy)
    t.ok(copy.collider.colliders[1].parent == copy and copy.collider.colliders[2].parent == copy)
    t.ok(not copy:collidesWith(object) and copy:collidesWith(PointCollider(nil, 105, 5)))
  end },

  { name = "the mouse clicks on a collider, with the first button that hits", run = function(t)
    local box = Hitbox(Object(100, 100), 0, 0, 10, 10)
    t.eq({box:clicked()}, {false, 0})
    t.mouseDown(0, 0, 1)
    t.ticks()
    t.eq({box:clicked()}, {false, 1})
    t.mouseDown(0, 0, 1)
    t.mouseDown(105, 105, 3)
    t.ticks()
    t.eq({box:clicked()}, {true, 3})
    t.eq({box:clicked(1)}, {false, 1})
    t.eq({box:clicked(2)}, {false, 0})
    t.mouseUp(1)
    t.mouseUp(3)
  end },

  { name = "mods replace shapes, spaces and tests", run = function(t)
    local point, box = PointCollider(nil, 50, 5), Hitbox(nil, 0, 0, 10, 10)
    local Ghost = Class(PointCollider)
    function Ghost:getShapeFor() return 5, 5 end
    t.ok(box:collidesWith(Ghost(nil, 50, 5)) and not box:collidesWith(point))
    function box:getLocalPointsWith() return {{5, 5}} end
    t.ok(box:collidesWith(point), "a space of its own")
    Utils.hook(CollisionUtil, "rectPoint", function() return false end)
    t.ok(not box:collidesWith(point), "a test of its own")
  end },

  { name = "a collider without its shape says what is missing", run = function(t)
    t.fails(function() CircleCollider(nil, 0, 0) end, "colliders.lua:")
    t.fails(function() PolygonCollider(nil) end, "must be a list")
    t.fails(function() PolygonCollider(nil, {1, 2, 3}) end, "a point {x, y}")
  end },
}
