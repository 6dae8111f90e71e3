-- What scripts draw, by the pixels that it leaves.

-- One letter for each pixel: a dot where nothing was drawn.
local names = {["0,0,0,0"] = ".", ["0,0,0,1"] = "k", ["1,1,1,1"] = "w", ["1,0,0,1"] = "r", ["0,1,0,1"] = "g", ["0,0,1,1"] = "b"}
local function rows(canvas)
  local data, result = canvas:getData(), {}
  for y = 0, data:getHeight() - 1 do
    local row = ""
    for x = 0, data:getWidth() - 1 do row = row + (names[table.concat({data:getPixel(x, y)}, ",")] or "?") end
    table.insert(result, row)
  end
  return result
end

-- What `draw` leaves on a canvas of that size.
local function drawn(width, height, draw)
  local canvas = Draw.pushCanvas(width, height)
  draw(canvas)
  Draw.popCanvas()
  return rows(canvas)
end

return {
  {name = "shapes", run = function(t)
    local cases = {
      {"rectangle", {"fill", 1, 1, 2, 1}, {"....", ".ww.", "....", "...."}},
      {"rectangle", {"line", 0, 0, 3, 2}, {"wwww", "w..w", "wwww", "...."}},
      {"polygon", {"fill", 0, 0, 4, 0, 4, 4}, {"wwww", ".www", "..ww", "...w"}},
      {"polygon", {"fill", {{0, 0}, {4, 0}, {4, 2}, {0, 2}}}, {"wwww", "wwww", "....", "...."}},
      {"line", {0, 1, 4, 1}, {"....", "wwww", "....", "...."}},
      {"line", {{0, 0, 0, 4}}, {"w...", "w...", "w...", "w..."}},
      {"points", {0, 0, 3, 3}, {"w...", "....", "....", "...w"}},
      {"circle", {"fill", 2, 2, 2}, {".ww.", "wwww", "wwww", ".ww."}},
      {"arc", {"fill", "pie", 0, 0, 10, 0, math.pi / 2}, {"wwww", "wwww", "wwww", "wwww"}},
    }
    for _, case in ipairs(cases) do
      local got = drawn(4, 4, function() Draw.setColor() Graphics[case[1]](table.unpack(case[2])) end)
      t.eq(got, case[3], case[1])
    end
    t.fails(function() Graphics.rectangle("filled", 0, 0, 1, 1) end, '"fill", "line"')
    t.fails(function() Graphics.line(1, 2, 3) end, "no y")
  end},
}
