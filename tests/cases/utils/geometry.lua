-- Colours, polygons and paths.
local common = dofile("tests/helpers/common.lua")

local function near(t, got, want, eps, what)
  if type(want) == "table" and type(got) == "table" then
    t.eq(#got, #want, what .. " length")
    for i, part in ipairs(want) do near(t, got[i], part, eps, what) end
  elseif type(want) == "number" then t.near(got, want, eps, what)
  else t.eq(got, want, what) end
end
local function play(t, eps, rows)
  common.calls(t, rows, function(got, want, what) near(t, got, want, eps, what) end)
end

return {
  {name = "colours cross between their models", run = function(t)
    play(t, 1e-9, {
      {"hslToRgb", {0, 1, 0.5}, 1, 0, 0.00006}, {"hslToRgb", {0.25, 0, 0.3}, 0.3, 0.3, 0.3}, {"rgbToHsl", {1, 0, 0}, 0, 1, 0.5},
      {"rgbToHsl", {0, 0, 1}, 0.66668, 1, 0.5}, {"rgbToHsl", {1, 1, 0}, 0.16667, 1, 0.5}, {"rgbToHsl", {0.2, 0.2, 0.2}, 0, 0, 0.2},
      {"hsvToRgb", {0, 1, 1}, 1, 0, 0}, {"hsvToRgb", {1, 1, 1}, 1, 0, 0}, {"hsvToRgb", {0.5, 0, 0.7}, 0.7, 0.7, 0.7}, {"hsvToRgb", {0.5, 1, 1}, 0, 1, 1},
      {"hsvToRgb", {-0.1, 1, 1}, 1, 0.6, 0},
    })
    play(t, 1e-5, {{"rgbToHsl", {0.2, 0.4, 0.8}, 0.61112, 0.6, 0.5}})
  end},
  {name = "colours as texts and lists", run = function(t)
    play(t, 0, {
      {"hexToRgb", {"#ff8000"}, {1, 128 / 255, 0, 1}}, {"hexToRgb", {"#FF8000", 0.5}, {1, 128 / 255, 0, 0.5}}, {"rgbToHex", {{1, 0.5, 0}}, "#FF7F00"},
      {"rgbToHex", {{0, 0, 0, 0.2}}, "#000000"}, {"parseColorProperty", {"#80ff0000"}, {1, 0, 0, 128 / 255}}, {"parseColorProperty", {}, nil},
      {"mergeColor", {{1, 0, 0}, {0, 0, 1, 0.5}, 0.5}, {0.5, 0, 0.5, 0.75}}, {"mergeColor", {{1, 0, 0}, {0, 0, 1, 0.5}, 2}, {0, 0, 1, 0.5}},
      {"unpackColor", {{0.1, 0.2, 0.3}}, 0.1, 0.2, 0.3, 1},
    })
    for _, text in ipairs({"#ff80", "#gg0000", "", "#+1+1+1"}) do
      t.fails(function() Utils.hexToRgb(text) end, '"' .. text .. '" is no colour')
    end
  end},

  {name = "polygons", run = function(t)
    local left_first, right_first = {{0, 0}, {0, 10}, {10, 10}, {10, 0}}, {{0, 0}, {10, 0}, {10, 10}, {0, 10}}
    play(t, 1e-9, {
      {"isPolygonClockwise", {right_first}, false}, {"isPolygonClockwise", {left_first}, true}, {"isPolygonClockwise", {{{0, 0}, {1, 1}, {2, 2}}}, false},
      {"getPolygonOffset", {left_first, 1}, {{-1, -1}, {-1, 11}, {11, 11}, {11, -1}}}, {"getPolygonOffset", {right_first, 1}, {{-1, -1}, {11, -1}, {11, 11}, {-1, 11}}},
      {"getPolygonOffset", {left_first, -1}, {{1, 1}, {1, 9}, {9, 9}, {9, 1}}}, {"getPolygonOffset", {left_first, 0}, left_first},
      {"getPolygonOffset", {{{0, 0}, {0, 5}, {0, 10}, {10, 10}, {10, 0}}, 1}, {{-1, -1}, {-1, 11}, {11, 11}, {11, -1}}},
      {"getPolygonBounds", {{{3, 4}, {-1, 9}, {5, 0}}}, -1, 0, 6, 9}, {"unpackPolygon", {{{1, 2}, {3, 4}, {5, 6}}}, 1, 2, 3, 4, 5, 6, 1, 2},
    })
    local slanted = {{0, 0}, {1, 3}, {2, 6}, {10, 0}}
    t.eq(#Utils.getPolygonOffset(slanted, 0.7), 3, "the corner on a slanted side goes")
    t.eq(#Utils.getPolygonOffset({{0, 0}, {0, 10}, {0, 10}, {10, 10}}, 1), 3, "a repeated point is one corner")
    local edges = Utils.getPolygonEdges(left_first)
    t.ok(#edges == 4 and edges[4][1] == left_first[4] and edges[4][2] == left_first[1], "edges share the polygon's points")
    t.near(edges[1].angle, math.pi / 2, 1e-12)
    local circle = {}
    for i = 1, 5000 do circle[i] = {math.cos(i / 5000 * 2 * math.pi), math.sin(i / 5000 * 2 * math.pi)} end
    t.eq(select("#", Utils.unpackPolygon(circle)), 10002)
    t.eq(#Graphics.triangulate(Utils.unpackPolygon(left_first)), 2)
    t.fails(function() Graphics.triangulate(0, 0, 9, 9, 9, 0, 0, 9) end, "can't be filled: its edges 1 and 3 cross")
    t.fails(function() Utils.getPolygonBounds({{1}}) end, "a point's y must be a number, not nil")
  end},

  {name = "where lines meet", run = function(t)
    play(t, 1e-9, {
      {"getLineIntersect", {0, 0, 10, 0, 5, -5, 5, 5}, 5, 0}, {"getLineIntersect", {0, 0, 10, 0, 5, 1, 5, 5}, 5, 0},
      {"getLineIntersect", {0, 0, 10, 0, 5, 1, 5, 5, false, true}, false, "The lines don't intersect."},
      {"getLineIntersect", {0, 0, 10, 0, 0, 1, 10, 1}, false, "The lines are parallel."},
    })
    for i = 1, 500 do  -- a level line has no height that rounding could miss
      local y = i / 7
      t.ok(Utils.getLineIntersect(0.1, y, 9.7, y, i / 99, -3.3, 4.4, 99.9, true, true), "height " .. y)
    end
  end},

  {name = "a place along a path", run = function(t)
    local path, records = {{0, 0}, {10, 0}, {10, 10}}, {{x = 0, y = 0}, {x = 10, y = 0}, {x = 10, y = 10}}
    for distance, place in pairs({[15] = {10, 5}, [10] = {10, 0}, [20] = {10, 10}, [25] = {10, 10}, [-3] = {0, 0}}) do
      t.eq({Utils.getPointOnPath(path, distance)}, place, distance)
      t.eq({Utils.getPointOnPath(records, distance)}, place, distance)
    end
    t.eq({Utils.getPointOnPath({{4, 7}}, 3)}, {4, 7})
    t.eq({Utils.getPointOnPath({{4, 7}, {4, 7}, {9, 7}}, -1)}, {4, 7})
    t.eq({Utils.getPointOnPath({}, 3)}, {0, 0})
  end},
}
