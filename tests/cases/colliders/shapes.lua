-- CollisionUtil: two shapes in one space.
local square = {{0, 0}, {10, 0}, {10, 10}, {0, 10}}
local inner = {{2, 2}, {8, 2}, {8, 8}, {2, 8}}
local corner = {{0, 0}, {10, 0}, {10, 10}, {5, 10}, {5, 5}, {0, 5}}  -- without its lower left quarter
local spot, nothing = {{5, 5}}, {}

-- A test, its arguments, and what it answers.
local overlaps = {
  {"pointPoint", {1, 2, 1, 2}, true}, {"pointPoint", {1, 2, 1, 2.001}, false},
  {"pointCircle", {5, 0, 0, 0, 5}, true}, {"pointCircle", {5.01, 0, 0, 0, 5}, false},
  {"pointRect", {0, 5, 0, 0, 10, 10}, true}, {"pointRect", {10, 5, 0, 0, 10, 10}, false},
  {"pointRect", {5, 10, 0, 0, 10, 10}, false}, {"pointRect", {-1, 0, 0, 0, -10, 10}, false},
  {"pointPolygon", {0, 5, square}, true}, {"pointPolygon", {5, 0, square}, true},
  {"pointPolygon", {10, 5, square}, false}, {"pointPolygon", {5, 10, square}, false},
  {"pointPolygon", {2, 8, corner}, false}, {"pointPolygon", {8, 8, corner}, true},
  {"pointPolygon", {5, 5, spot}, false}, {"pointPolygon", {0, 0, nothing}, false},
  {"circleCircle", {0, 0, 5, 10, 0, 5}, true}, {"circleCircle", {0, 0, 5, 10.1, 0, 5}, false},
  {"circleRect", {13, 14, 5, 0, 0, 10, 10}, true}, {"circleRect", {14, 14, 5, 0, 0, 10, 10}, false},
  {"circleRect", {5, 5, 1, 0, 0, 10, 10}, true}, {"circleRect", {-5, 5, 1, 0, 0, -10, 10}, false},
  {"circlePolygon", {5, 5, 1, square}, true}, {"circlePolygon", {-3, 5, 3, square}, true},
  {"circlePolygon", {-3, 5, 2.9, square}, false}, {"circlePolygon", {2, 8, 1, corner}, false},
  {"circlePolygon", {5, 5, 1, spot}, true}, {"circlePolygon", {5, 5, 1, nothing}, false},
  {"rectRect", {0, 0, 10, 10, 10, 0, 5, 5}, true}, {"rectRect", {0, 0, 10, 10, 10.1, 0, 5, 5}, false},
  {"rectPolygon", {2, 2, 2, 2, square}, true}, {"rectPolygon", {-5, -5, 30, 30, square}, true},
  {"rectPolygon", {11, 0, 5, 5, square}, false}, {"rectPolygon", {1, 7, 2, 2, corner}, false},
  {"rectPolygon", {-5, 2, 30, 2, square}, true}, {"rectPolygon", {0, 0, 10, 10, spot}, true},
  {"linePoint", {0, 0, 10, 0, 10.004, 0}, true}, {"linePoint", {0, 0, 10, 0, 10.006, 0}, false},
  {"linePoint", {0, 0, 10, 0, 10.4, 0, 1}, true}, {"pointLine", {10.4, 0, 0, 0, 10, 0, 1}, true},
  {"lineCircle", {5, 0, 5, 0, 0, 0, 5}, true}, {"lineCircle", {6, 0, 6, 0, 0, 0, 5}, false},
  {"lineCircle", {-10, 5, 10, 5, 0, 0, 5}, true}, {"lineCircle", {6, 0, 10, 0, 0, 0, 5}, false},
  {"lineRect", {-5, 5, 15, 5, 0, 0, 10, 10}, true}, {"lineRect", {2, 2, 3, 3, 0, 0, 10, 10}, true},
  {"lineRect", {-5, 5, -1, 5, 0, 0, 10, 10}, false}, {"lineRect", {2, 2, 2, 2, 0, 0, 10, 10}, true},
  {"lineLine", {0, 0, 10, 0, 10, 0, 10, 10}, true}, {"lineLine", {0, 0, 10, 0, 5, 0, 15, 0}, false},
  {"lineLine", {0, 0, 10, 0, 5, 0, 5, 0}, false}, {"lineLine", {0, 0, 10, 10, 0, 10, 4, 6}, false},
  {"linePolygon", {2, 2, 3, 3, square}, true}, {"linePolygon", {0, 6, 4, 10, corner}, false},
  {"polygonPolygon", {square, inner}, true}, {"polygonPolygon", {inner, square}, true},
  {"polygonPolygon", {corner, {{1, 6}, {4, 6}, {4, 9}}}, false}, {"polygonPolygon", {square, nothing}, false},
}

local insides = {
  {"pointPoint", {1, 2, 1, 2}, true}, {"pointCircle", {0, 0, 0, 0, 0}, false}, {"pointRect", {0, 0, 0, 0, 1, 1}, false},
  {"pointLine", {0, 0, 0, 0, 0, 0}, false}, {"pointPolygon", {5, 5, square}, false},
  {"circlePoint", {0, 0, 5, 3, 4}, true},
  {"circleCircle", {0, 0, 5, 3, 0, 2}, true}, {"circleCircle", {0, 0, 5, 3, 0, 2.1}, false},
  {"circleRect", {0, 0, 5, -3, -4, 6, 8}, true}, {"circleRect", {0, 0, 5, -3, -4, 7, 8}, false},
  {"circleLine", {0, 0, 5, -5, 0, 5, 0}, true}, {"circleLine", {0, 0, 5, 0, 0, 6, 0}, false},
  {"circlePolygon", {5, 5, 8, square}, true}, {"circlePolygon", {5, 5, 7, square}, false},
  {"circlePolygon", {0, 0, 1, nothing}, true},
  {"rectPoint", {0, 0, 10, 10, 10, 0}, false},
  {"rectCircle", {0, 0, 10, 10, 3, 3, 3}, true}, {"rectCircle", {0, 0, 10, 10, 7, 7, 3}, false},
  {"rectRect", {0, 0, 10, 10, 0, 0, 10, 10}, true}, {"rectRect", {0, 0, 10, 10, 5, 5, 6, 1}, false},
  {"rectLine", {0, 0, 10, 10, 0, 0, 9, 9}, true}, {"rectLine", {0, 0, 10, 10, 0, 0, 10, 9}, false},
  {"rectPolygon", {0, 0, 10, 10, inner}, true}, {"rectPolygon", {0, 0, 10, 10, square}, false},
  {"rectPolygon", {0, 0, 0, 0, nothing}, true},
  {"linePoint", {0, 0, 10, 0, 5, 0}, true}, {"lineCircle", {0, 0, 10, 0, 5, 0, 0}, false},
  {"lineRect", {0, 0, 10, 0, 5, 0, 0, 0}, false}, {"linePolygon", {0, 0, 10, 0, spot}, false},
  {"lineLine", {0, 0, 10, 5, 10, 5, 0, 0}, true}, {"lineLine", {0, 0, 10, 0, 2, 0, 8, 0}, false},
  {"polygonPoint", {square, 5, 5}, true},
  {"polygonCircle", {square, 5, 5, 4}, true}, {"polygonCircle", {square, 5, 5, 5}, false},
  {"polygonRect", {square, 2, 2, 6, 6}, true}, {"polygonRect", {square, 5, 5, 6, 2}, false},
  {"polygonRect", {square, 20, 2, 6, 6}, false},
  {"polygonLine", {square, 2, 2, 8, 8}, true}, {"polygonLine", {corner, 1, 4, 6, 9}, false},
  {"polygonPolygon", {square, inner}, true}, {"polygonPolygon", {inner, square}, false},
  {"polygonPolygon", {square, square}, false}, {"polygonPolygon", {square, nothing}, false},
}

-- What the mirrored test is called, and how many arguments the first shape takes.
local sizes = {point = 2, circle = 3, rect = 4, line = 4, polygon = 1}
local function mirror(name, arguments)
  local first, second = name:match("^(%l+)(%u%l+)$")
  local swapped = table.move(arguments, sizes[first] + 1, sizes[first] + sizes[second:lower()], 1, {})
  table.move(arguments, 1, sizes[first], #swapped + 1, swapped)
  table.move(arguments, #swapped + 1, #arguments, #swapped + 1, swapped)  -- a precision
  return second:lower() .. first:sub(1, 1):upper() .. first:sub(2), swapped
end

return {
  { name = "shapes overlap alike from either side", run = function(t)
    for _, case in ipairs(overlaps) do
      local name, arguments, want = table.unpack(case)
      local what = name .. " " .. Utils.dump(arguments)
      t.eq(CollisionUtil[name](table.unpack(arguments)), want, what)
      local mirrored, swapped = mirror(name, arguments)
      t.eq(CollisionUtil[mirrored](table.unpack(swapped)), want, mirrored .. " " .. Utils.dump(swapped))
    end
  end },

  { name = "a shape contains what lies wholly inside it", run = function(t)
    for _, case in ipairs(insides) do
      local name, arguments, want = table.unpack(case)
      t.eq(CollisionUtil[name .. "Inside"](table.unpack(arguments)), want, name .. "Inside " .. Utils.dump(arguments))
    end
  end },
}
