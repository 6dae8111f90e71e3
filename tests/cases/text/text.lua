-- What the markup of a text does to its letters, and where the lines end.
local common = dofile("tests/helpers/common.lua")
local written = common.written

local stage

-- The letters on show: "a" with the fields of its state that are asked for.
local function letters(text)
  local list = {}
  for _, letter in ipairs(text.nodes_to_draw) do
    list[#list + 1] = {character = letter[1].character, state = letter[2]}
  end
  return list
end

-- Its lines, as they are on show.
local function lines(text)
  local result, y = {}, nil
  for _, letter in ipairs(letters(text)) do
    if letter.state.current_y ~= y then result[#result + 1], y = "", letter.state.current_y end
    result[#result] = result[#result] .. letter.character
  end
  return result
end

local function show(source, width, options, prepare)
  local text = Text("", 0, 0, width or 600, 400, options)
  if prepare then prepare(text) end
  text:setText(source)
  stage:addChild(text)
  return text
end

local function case(name, run)
  return {name = name, run = function(t)
    stage = Stage()
    run(t)
  end}
end

return {
  case("what is no command shows as it stands", function(t)
    local cases = {
      {"[color:red]A[color:reset]B", "AB"},
      {"[nosuch:1]", "[nosuch:1]"},
      {"按 [确认键] 跳过...", "按 [确认键] 跳过..."},
      {"[wait:5]", "[wait:5]"},
      {"open [ only", "open [ only"},
      {"[][:]", "[][:]"},
      {"\\[color:red] \\\\ \\n", "[color:red] \\ "},
      {"[:shake:]A", "A"},
      {"bad \xff byte", "bad \u{FFFD} byte"},
    }
    for _, each in ipairs(cases) do t.eq(written(show(each[1])), each[2], each[1]) end
  end),

  case("arguments end at the second colon, and commas part them", function(t)
    local cases = {
      {"[x:a:b]", {"a"}}, {"[x]", {}}, {"[x:a\\,b,c]", {"a,b", "c"}}, {"[x:a,]", {"a"}}, {"[x:,a]", {"", "a"}},
      {"[x:a\\\\]", {"a\\"}}, {"[x: 1 ]", {" 1 "}},
    }
    for _, each in ipairs(cases) do
      local got
      show(each[1], 600, nil, function(text)
        text:registerCommand("x", function(_, node) got = node.arguments end)
      end)
      t.eq(got, each[2], each[1])
    end
  end),

  case("colours by name and by number", function(t)
    local cases = {
      red = {1, 0, 0, 1}, FF0000 = {1, 0, 0, 1}, ["#00ff00"] = {0, 1, 0, 1}, green = {0, 1, 0, 1},
      gray = {0, 0, 1, 1}, zzzzzz = {0, 0, 1, 1}, reset = {0.5, 0.5, 0.5}, pink = {1, 0.5, 1},
    }
    for name, want in pairs(cases) do
      local text = show("[color:blue]A[color:" .. name .. "]B", 600, {color = {0.5, 0.5, 0.5}})
      t.eq(letters(text)[2].state.color, want, name)
    end
  end),

  case("lines end at spaces, and between the characters of Chinese and Japanese", function(t)
    local function wide(source) return Assets.getFont("main"):getWidth(source) end
    t.eq(lines(show("aaa bbb", wide("aaa bb"))), {"aaa", "bbb"})
    t.eq(lines(show("aaa bbb", wide("aaa bbb"))), {"aaa bbb"})
    t.eq(lines(show("aaa bbb", wide("aaa bb"), {wrap = false})), {"aaa bbb"})
    t.eq(lines(show("aaaaaa", wide("aaaa"))), {"aaaa", "aa"}, "a long word")
    t.eq(lines(show("漢字漢字漢", 3 * (wide("漢") + 4))), {"漢字漢", "字漢"})
    local three = 3 * (wide("漢") + 4)
    t.eq(lines(show("* 漢字漢字漢", wide("* ") * 1.5 + three)), {"* 漢字漢", "字漢"}, "a marker isn't left alone")
    t.eq(lines(show("漢字漢、字漢", three)), {"漢字", "漢、字", "漢"}, "no line begins with a comma")
    t.eq(lines(show("aa [color:red]bb[color:reset] cc", wide("aa b"))), {"aa", "bb", "cc"})
    local red = letters(show("aa [color:red]bb", wide("aa b")))[3].state
    t.eq({red.current_x, red.color[2]}, {0, 0}, "the command stays before its word")
  end),

  case("later lines start behind the marker, and a marker at the edge", function(t)
    local font = Assets.getFont("main")
    local marker = font:getWidth("* ") + font:getWidth(" ") / 2
    local function places(source, character, width)
      local found = {}
      for _, letter in ipairs(letters(show(source, width))) do
        if letter.character == character then table.insert(found, letter.state.current_x) end
      end
      return found
    end
    t.eq(places("* H\nH\n* H", "H"), {marker, marker, marker}, "all lines stand under each other")
    t.eq(places("* Hello Hello", "H", marker + font:getWidth("Hello H")), {marker, marker}, "wrapped ones too")
    t.eq(places("[spacing:3]* H\nH\n* H", "H"), {marker + 6, marker + 6, marker + 6})
    t.eq(lines(show("* HHHH", marker + font:getWidth("HH"))), {"* HH", "HH"}, "a long word stays behind its marker")
    t.eq(places("* Hi\n* Bye", "*"), {0, 0})
    t.eq(places("H\nH", "H"), {0, 0})
    t.eq(places("* 2\n3 * 4", "4"), {marker + font:getWidth("3 * ")}, "a star that is no marker stays in its line")
  end),

  case("size and alignment", function(t)
    local font = Assets.getFont("main")
    local text = show("abc", 200, {align = "center"})
    t.eq(letters(text)[1].state.current_x, 100 - font:getWidth("abc") / 2)
    t.eq({text:getSize()}, {font:getWidth("abc"), font:getHeight()})
    t.eq({text.width, text.height}, {200, 400}, "the box stays")
    t.eq(letters(show("abc\na", 200, {align = "right"}))[4].state.current_x, 200 - font:getWidth("a"))
    text = show("", 200, {auto_size = true})
    t.eq({text.width, text.height}, {1, 1})
    text:setText("abc\nabc")
    t.eq({text.width, text.canvas:getWidth()}, {font:getWidth("abc"), font:getWidth("abc")})
  end),

  case("pictures and buttons stand in the line", function(t)
    local heart = Assets.getTexture("player/heart_menu")
    local text = show("[image:player/heart_menu,4,0,2]A[image:nosuch]B[button:a]C[bind:confirm]")
    local found = letters(text)
    local a = Assets.getFont("main"):getWidth("A")
    t.eq(found[1].state.current_x, heart:getWidth() * 2)
    t.eq(found[2].state.current_x, heart:getWidth() * 2 + a, "a missing picture takes no room")
    t.eq(#text.sprites, 2)
    t.eq(text.sprites[1].x, 4)
    t.eq(written(text), "ABC" .. Input.getText("confirm"))
    text:setText("")
    t.ok(text.sprites[1] == nil and #text.children == 0 or text.update_child_list, "the pictures go with their text")
  end),

  case("moving letters are drawn every frame, each at its own place", function(t)
    local text = show("[shake:2]ab[shake:0][wave]c[wave:0]d")
    t.ok(text.draw_every_frame)
    local moved = 0
    for _ = 1, 20 do
      stage:fullUpdate()
      stage:fullDraw()
      local a, _, c, d = table.unpack(letters(text))
      t.ok(math.abs(a.state.offset_x) <= 2 and a.state.offset_x % 1 == 0)
      if a.state.offset_x ~= 0 then moved = moved + 1 end
      t.near(math.sqrt((c.state.offset_x - 10) ^ 2 + c.state.offset_y ^ 2), 1.4, 0.01, "a circle")
      t.eq(d.state.offset_x, 0)
    end
    t.ok(moved > 5)
    text:setText("still")
    t.ok(text.draw_every_frame, "for the rest of its life")
  end),

  case("a mod's commands keep fields in the state, and its style draws the letters", function(t)
    local drawn = {}
    function Mod:onDrawText(text, node, state, x, y, scale, font)
      if state.style == "nosuch" then return end
      table.insert(drawn, node.character .. (state.rainbow and "!" or "") .. x)
      return true
    end
    local text = show("a[rainbow]b[style:nosuch]c", 600, nil, function(text)
      text:registerCommand("rainbow", function(text) text.state.rainbow = true end)
    end)
    local b = Assets.getFont("main"):getWidth("a")
    t.eq(drawn, {"a0", "b!" .. b})
    t.eq(letters(text)[2].state.rainbow, true)
    text.draw_every_frame, drawn = true, {}
    stage:fullDraw()
    t.eq(drawn, {"a0", "b!" .. b})
    Mod.onDrawText = nil
  end),

  case("a style that pops too much or too little leaves the drawing as it was", function(t)
    local canvas = Graphics.getCanvas()
    for _, slip in ipairs({Graphics.pop, Draw.popScissor, Draw.popCanvas, Graphics.push, Draw.pushCanvas}) do
      function Mod:onDrawText() slip() end
      pcall(show, "abc")
      t.eq(Graphics.getCanvas(), canvas)
      t.fails(Graphics.pop, "without a push")
    end
    Mod.onDrawText = nil
  end),

  case("a text looks the same from its canvas, and letter by letter", function(t)
    local function picture(text)
      local canvas = Draw.pushCanvas(120, 40)
      Graphics.clear(0, 0, 1, 1)
      stage:fullDraw()
      Draw.popCanvas(true)
      local data, pixels = canvas:getData(), {}
      for i = 0, 120 * 40 - 1 do
        for _, part in ipairs({data:getPixel(i % 120, i // 120)}) do pixels[#pixels + 1] = part end
      end
      return pixels
    end
    for style, alpha in pairs({none = 0.5, menu = 1, dark_menu = 1, dark = 1}) do
      local text = show("A[color:yellow]b", 120, {style = style})
      text:setColor(1, 0.5, 1, alpha)
      local kept = picture(text)
      text.draw_every_frame = true
      local drawn, most = picture(text), 0
      for i, part in ipairs(kept) do most = math.max(most, math.abs(part - drawn[i])) end
      t.near(most, 0, 0.01, style)
      text:remove()
    end
  end),

  case("a dark letter goes from white at its top to its colour", function(t)
    local data = show("[color:yellow]|", 100, {style = "dark"}).canvas:getData()
    local shades = {}
    for i = 0, 32 * 8 - 1 do
      local r, _, b, a = data:getPixel(i % 8, i // 8)
      if r == 1 and a == 1 then shades[#shades + 1] = b end
    end
    t.ok(shades[1] - shades[#shades] > 0.3, "its blue fades: " .. Utils.dump(shades))
  end),

  case("scripts draw into the canvas, beside the letters", function(t)
    local text = show("ab", 100)
    text:drawToCanvas(function() Graphics.rectangle("fill", 90, 200, 5, 5) end)
    local data = text.canvas:getData()
    t.eq({data:getPixel(92, 202)}, {1, 1, 1, 1})
    local kept = 0
    for i = 0, 32 * 32 - 1 do kept = kept + select(4, data:getPixel(i % 32, i // 32)) end
    t.ok(kept > 10, "the letters stay")

    function Mod:onDrawText(_, _, _, x, y) Graphics.rectangle("fill", x, y + 200, 5, 5) return true end
    t.eq({show("ab", 100).canvas:getData():getPixel(2, 202)}, {1, 1, 1, 1}, "far below its letter")
    Mod.onDrawText = nil
  end),

  case("a still text is cut off at its box alone, whatever moves its letters", function(t)
    local Low, High = Class(Text), Class(Text)
    function Low:drawChar(node, state, use_color)
      state.current_y = state.current_y + 200
      Text.drawChar(self, node, state, use_color)
      state.current_y = state.current_y - 200
    end
    function High:processStyle() Graphics.rectangle("fill", self.state.current_x, 200, 5, 20) return true end
    local function changed(change)
      return function()
        local text = Text("a\na", 0, 0, 100, 400)
        change(text)
        return text
      end
    end
    for what, make in pairs({
      ["line_offset"] = changed(function(text) text.line_offset = 170 end),
      ["the pen"] = changed(function(text) text.state.current_y = 200 end),
      ["drawChar"] = function() return Low("a", 0, 0, 100, 400) end,
      ["processStyle"] = function() return High("a", 0, 0, 100, 400) end,
    }) do
      local data, ink = stage:addChild(make()).canvas:getData(), 0
      for i = 0, 32 * 50 - 1 do ink = ink + (200 + i // 32 < data:getHeight() and select(4, data:getPixel(i % 32, 200 + i // 32)) or 0) end
      t.ok(ink > 10, what)
    end
    for _, align in ipairs({"left", "center", "right"}) do
      t.ok(show("abc", 50, {align = align}).canvas:getHeight() < 100, "a text that nobody touched has a small canvas")
    end
  end),

  case("a script's drawToCanvas stands around the letters", function(t)
    local Framed, calls = Class(Text), 0
    function Framed:drawToCanvas(draw, clear)
      calls = calls + 1
      Text.drawToCanvas(self, function() draw() Graphics.rectangle("fill", 90, 200, 5, 5) end, clear)
    end
    local text = stage:addChild(Framed("ab", 0, 0, 100, 400))
    t.eq({calls, written(text), text.canvas:getData():getPixel(92, 202)}, {1, "ab", 1, 1, 1, 1})
    function text:drawToCanvas() end
    text:setText("cd")
    t.eq(written(text), "")
  end),

  case("a copy is a text of its own", function(t)
    local text = show("a[image:player/heart_menu]b")
    local copy = stage:addChild(text:clone())
    stage:fullUpdate()
    t.eq({written(copy), #copy.children, copy.canvas == text.canvas}, {"ab", 1, false})
    copy:setText("other")
    t.eq({written(text), #text.sprites}, {"ab", 1})
  end),

  case("a wrong font or size is told, and the text is there all the same", function(t)
    for _, source in ipairs({"[font:mian]a", "[font]a", "[font:main,0]a", "[font:main,-5]a", "[font:main,1e9]a"}) do
      local text = show(source)
      t.eq(written(text), "a", source)
      t.ok(text:getFont())
    end
    t.ok(table.concat(t.log(), "\n"):find('There is no font "mian"', 1, true))
  end),
}
