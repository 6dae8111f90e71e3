-- The line editor, through the keyboard.
local function edit(t, lines, options)
  TextInput.attachInput(lines, options)
  t.ticks(3)  -- the press that opened it is over
  return lines
end

-- "ctrl+left"
local function tap(t, keys)
  keys = Utils.split(keys, "+")
  for _, key in ipairs(keys) do t.press(key) end
  t.ticks()
  for _, key in ipairs(keys) do t.release(key) end
  t.ticks()
end

return {
  {name = "where the keys take the caret", run = function(t)
    -- lines, where it starts (column, line), keys, where it ends
    local ways = {
      {{"a long long line", "abc", "a long long line"}, 10, 1, "down", 3, 2},
      {{"a long long line", "abc", "a long long line"}, 10, 1, "down down", 10, 3},
      {{"abc"}, 1, 1, "up", 1, 1},
      {{"abc"}, 1, 1, "down", 3, 1},
      {{"    if x"}, 8, 1, "home", 4, 1},
      {{"    if x"}, 8, 1, "home home", 0, 1},
      {{"    if x"}, 8, 1, "home home home", 0, 1},
      {{"hello world"}, 6, 1, "ctrl+left", 5, 1},
      {{"hello world"}, 6, 1, "ctrl+left ctrl+left", 0, 1},
      {{"hello world"}, 5, 1, "ctrl+right ctrl+right", 11, 1},
      {{"naïve"}, 0, 1, "ctrl+right", 2, 1},
      {{"ab", "cd"}, 0, 2, "left", 2, 1},
      {{"ab", "cd"}, 2, 1, "ctrl+right", 2, 2},
      {{"ab", "cd"}, 1, 2, "ctrl+home", 0, 1},
      {{"ab", "cd"}, 1, 1, "ctrl+end", 2, 2},
      {{"abcd"}, 1, 1, "shift+right shift+right left", 1, 1},
      {{"abcd"}, 1, 1, "shift+right shift+right right", 3, 1},
      {{"abcdefghij", "abc"}, 2, 2, "shift+up", 2, 1},
    }
    for _, way in ipairs(ways) do
      local lines, x, y, keys, to_x, to_y = table.unpack(way)
      edit(t, lines)
      TextInput.cursor_x, TextInput.cursor_y, TextInput.cursor_x_tallest = x, y, x
      for _, key in ipairs(Utils.split(keys, " ")) do tap(t, key) end
      t.eq({TextInput.cursor_x, TextInput.cursor_y}, {to_x, to_y}, lines[1] .. ": " .. keys)
    end
  end},
  {name = "what the keys do to the text", run = function(t)
    local edits = {
      {{"ab", "cd"}, 0, 1, "backspace", {"ab", "cd"}},
      {{"ab", "cd"}, 2, 2, "delete", {"ab", "cd"}},
      {{"ab", "cd"}, 0, 2, "backspace", {"abcd"}},
      {{"ab", "cd"}, 2, 1, "delete", {"abcd"}},
      {{"hello world"}, 6, 1, "ctrl+backspace ctrl+backspace", {"world"}},
      {{"hello world"}, 5, 1, "ctrl+delete ctrl+delete", {"hello"}},
      {{"かな漢字"}, 3, 1, "backspace", {"かな字"}},
      {{"ab", "cd", "ef"}, 1, 1, "shift+down shift+down delete", {"af"}},
      {{"ab"}, 2, 1, "shift+right backspace backspace", {"a"}},
      {{"ab"}, 1, 1, "return", {"a", "b"}},
      {{"ab"}, 1, 1, "tab", {"a    b"}},
      {{"ab", "cd"}, 1, 1, "ctrl+a x", {"x"}},
      {{"ab", "cd"}, 1, 1, "shift+down ctrl+x end ctrl+v", {"adb", "c"}},
    }
    for _, case in ipairs(edits) do
      local lines, x, y, keys, want = table.unpack(case)
      local what = lines[1] .. ": " .. keys
      edit(t, lines)
      TextInput.cursor_x, TextInput.cursor_y, TextInput.cursor_x_tallest = x, y, x
      for _, key in ipairs(Utils.split(keys, " ")) do
        if key == "x" then t.type("x") t.ticks() else tap(t, key) end
      end
      t.ok(TextInput.input == lines, "the owner's own list")
      t.eq(lines, want, what)
    end
  end},
  {name = "Return submits, but not with the press that opened the editor", run = function(t)
    local submitted, lines = 0, {"first"}
    t.press("return")
    TextInput.attachInput(lines, {enter_submits = true})
    TextInput.submit_callback = function() submitted = submitted + 1 end
    t.ticks()
    t.eq({submitted, Input.pressed("confirm"), Input.down("return")}, {0, false, false})
    t.release("return")
    t.ticks(3)
    tap(t, "shift+return")
    t.eq(lines, {"first", ""})
    tap(t, "return")
    t.eq({submitted, lines}, {1, {""}})
  end},
  {name = "the owner chooses what may be typed", run = function(t)
    local heard, lines = "", edit(t, {""}, {text_restriction = function(letter)
      return letter == " " and "_" or letter ~= "/"
    end})
    TextInput.text_callback = function(text) heard = heard .. text end
    t.type("a b/c")
    t.ticks()
    tap(t, "tab")
    t.eq({lines, heard}, {{"a_bc____"}, "a b/c"})
    TextInput.pressed_callback = function(key) return key == "backspace" end
    tap(t, "backspace")
    t.eq(lines, {"a_bc____"})
  end},
  {name = "pasted lines stay lines", run = function(t)
    local lines = edit(t, {""}, {multiline = false})
    TextInput.setClipboard("a\r\nb")
    tap(t, "ctrl+v")
    t.eq({lines, TextInput.cursor_x, TextInput.cursor_y}, {{"a", "b"}, 1, 2})
    tap(t, "ctrl+c")
    t.eq(TextInput.getClipboard(), "")
  end},
  {name = "what is typed stays with the editor", run = function(t)
    local heard = 0
    Vantora.setState({onKeyPressed = function() heard = heard + 1 end})
    edit(t, {""})
    t.type("z`")
    t.ticks()
    t.eq({heard, TextInput.input}, {0, {"z`"}})
    TextInput.endInput()
    t.tap("z")
    t.eq(heard, 1)
  end},
}
