-- Where things are: transforms, points in other spaces, and what is remembered of them.

local function rounded(...)
  local list = {...}
  for i, value in ipairs(list) do list[i] = math.floor(value * 1000 + 0.5) / 1000 end
  return list
end

-- An object of 16 x 32 at 100, 50 with these fields.
local function object(fields)
  local made = Object(100, 50, 16, 32)
  for name, value in pairs(fields) do made[name] = value end
  return made
end

return {
  { name = "where a point of an object lies: steps act in their order, each about its own origin", run = function(t)
    local quarter = math.pi / 2
    for _, case in ipairs({
      {"the origin lies on the position", {origin_x = 0.5, origin_y = 0.25}, {8, 8}, {100, 50}},
      {"mirrored without an origin, it fills the same box", {flip_x = true}, {0, 0}, {116, 50}},
      {"mirrored with one, it lies twice as far away", {flip_x = true, origin_x = 8, origin_exact = true}, {0, 0}, {124, 50}},
      {"turned about the origin", {origin_x = 0.5, rotation = quarter}, {8, 10}, {90, 50}},
      {"turned about another point", {rotation = quarter, rotation_origin_x = 16}, {0, 0}, {116, 34}, "exact"},
      {"scaled about the origin", {origin_x = 0.5, scale_x = 3}, {9, 1}, {103, 51}},
      {"scaled about another point", {origin_x = 0.5, scale_x = 3, scale_origin_x = 0}, {1, 0}, {95, 50}},
      {"scaled first, then turned", {scale_x = 2, rotation = quarter}, {5, 0}, {100, 60}},
      {"a shake is rounded up", {graphics = {shake_x = 2.3, shake_y = -2.3}}, {0, 0}, {103, 48}},
    }) do
      local made = object(case[2])
      made.rotation_origin_exact = case[5] == "exact"
      t.eq(rounded(made:localToScreenPos(table.unpack(case[3]))), case[4], case[1])
    end
  end },

  { name = "origins in parts and in pixels", run = function(t)
    local made = object({})
    made:setOriginExact(8)
    t.eq({made:getOrigin()}, {0.5, 0.25})
    made:setOrigin(0.5)
    t.eq({made:getOriginExact()}, {8, 16}) t.eq({made:getScaleOriginExact()}, {8, 16}, "without one of its own")
    made:setScaleOrigin()
    t.eq({made:getScaleOriginExact()}, {0, 0}) t.eq({made:getRotationOrigin()}, {0.5, 0.5})
    t.eq({made:getCameraOriginExact()}, {8, 16})
    made.scale_x, made.rotation = 2, 1
    made.scale_origin_x, made.scale_origin_y = nil, nil
    local before = rounded(made:localToScreenPos(3, 4))
    made:shiftOrigin(1, 0)
    t.eq(rounded(made:localToScreenPos(3, 4)), before, "the picture stays where it was")
  end },

  { name = "points pass from one space to another", run = function(t)
    local parent, child, other = object({scale_x = 2}), Object(5, 5), Object(1, 1)
    parent:addChild(child) parent:addChild(other)
    t.eq({child:getScreenPos()}, {110, 55}) t.eq({child:getRelativePos(1, 1)}, {6, 6})
    t.eq(rounded(child:getRelativePos(0, 0, other)), {4, 4}) t.eq(rounded(child:getRelativePosFor(other)), {4, 4})
    t.eq({child:getRelativePos(7, 8, child)}, {7, 8}) t.eq({parent:getSortPosition()}, {116, 82})
    child:setScreenPos(100, 50)
    t.eq({child.x, child.y}, {0, 0}) t.eq({child:getFullScale()}, {2, 1})
    t.eq({child:getFullTransform(1):transformPoint(1, 1)}, {102, 51})
    t.eq({parent:getFullTransform(1):transformPoint(1, 1)}, {1, 1})
  end },

  { name = "a hooked applyTransformTo moves the object for every question", run = function(t)
    Utils.hook(Object, "applyTransformTo", function(apply, self, transform, ...)
      apply(self, transform, ...)
      if self.lifted then transform:translate(0, -10) end
    end)
    local parent, child = object({lifted = true}), Object(1, 1)
    parent:addChild(child)
    t.eq({parent:localToScreenPos()}, {100, 40}) t.eq({child:localToScreenPos()}, {101, 41})
    parent:setHitbox(0, 0, 5, 5)
    t.ok(parent:collidesWith(PointCollider(nil, 102, 42)) and not parent:collidesWith(PointCollider(nil, 102, 52)))
  end },

  { name = "between startCache and endCache a transform stays as it was, until it is uncached", run = function(t)
    local parent, child = Object(10, 0), Object(5, 0)
    parent:addChild(child)
    Object.startCache()
    Object:startCache()
    t.eq({child:localToScreenPos()}, {15, 0})
    parent.x = 20
    t.eq({child:localToScreenPos()}, {15, 0})
    Object.uncache(parent)
    t.eq({child:localToScreenPos()}, {25, 0})
    parent.x = 30
    Object.endCache()
    t.eq({child:localToScreenPos()}, {25, 0}, "the inner bracket")
    Object:uncache(parent)
    t.eq({child:localToScreenPos()}, {35, 0})
    Object:endCache()
    parent.x = 40
    t.eq({child:localToScreenPos()}, {45, 0})
    t.fails(function() Object.uncache() end, "which object?")
    Object.startCache()
    Object._clearCache()
    t.eq({child:localToScreenPos()}, {45, 0})
    parent.x = 0
    t.eq({child:localToScreenPos()}, {5, 0})
  end },
}
