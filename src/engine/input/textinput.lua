-- The line editor. Whoever attaches it owns `input`, a list of lines that it edits in place, and sets callbacks:
--
--   TextInput.attachInput(self.lines, {multiline = false, enter_submits = true})
--   TextInput.submit_callback = function() self:finish() end
--
-- Columns count characters, from 0 before the first one of a line.

TextInput.active = false
TextInput.input = {""}
TextInput.cursor_x, TextInput.cursor_y = 0, 1
TextInput.cursor_x_tallest = 0  -- the column that Up and Down aim at
TextInput.selecting = false     -- from the anchor to the caret
TextInput.cursor_select_x, TextInput.cursor_select_y = 0, 0
TextInput.flash_timer = 0         -- the caret shows in the first half of each second
TextInput.return_grace_timer = 2  -- frames in which Return may still be the press that opened the editor

TextInput.text_restriction = nil  -- (character): nil drops it, a text takes its place
local defaults = {multiline = true, enter_submits = false, clear_after_submit = true}
for option, value in pairs(defaults) do TextInput[option] = value end

local callbacks = {"submit_callback", "text_callback", "pressed_callback", "up_limit_callback", "down_limit_callback"}

-- --- texts and places

local length = utf8.len

-- The characters between two columns.
local function part(text, from, to)
  return text:sub(utf8.offset(text, from + 1), to and utf8.offset(text, to + 1) - 1 or -1)
end

local function line(number) return TextInput.input[number or TextInput.cursor_y] end

local function moveTo(column, number)
  TextInput.cursor_x, TextInput.cursor_y = column, number or TextInput.cursor_y
  TextInput.cursor_x_tallest = column
end

local function moveToAnchor() moveTo(TextInput.cursor_select_x, TextInput.cursor_select_y) end

-- Whether the caret lies behind the anchor, by so many lines or, within a line, columns.
local function distance()
  local lines = TextInput.cursor_y - TextInput.cursor_select_y
  return lines ~= 0 and lines or TextInput.cursor_x - TextInput.cursor_select_x
end

-- The selection from front to back: column, line, column, line.
local function selection()
  local x, y, anchor_x, anchor_y = TextInput.cursor_x, TextInput.cursor_y, TextInput.cursor_select_x, TextInput.cursor_select_y
  if distance() >= 0 then return anchor_x, anchor_y, x, y end
  return x, y, anchor_x, anchor_y
end

local function removeLines(first, last)
  local lines = TextInput.input
  table.move(lines, last + 1, #lines + last - first + 1, first)
end

-- --- the owner

function TextInput.attachInput(lines, options)
  Vantora.showCursor()
  TextInput.active = true
  TextInput.listen(true)
  TextInput.updateInput(lines)
  TextInput.reset(options)
  for _, callback in ipairs(callbacks) do TextInput[callback] = nil end
end

function TextInput.updateInput(lines)
  lines[1] = lines[1] or ""
  TextInput.input = lines
end

function TextInput.endInput()
  if not (Vantora.DebugSystem and Vantora.DebugSystem:selectionOpen()) then Vantora.hideCursor() end
  TextInput.active = false
  TextInput.listen(false)
end

local function setOptions(options)
  for option, default in pairs(defaults) do
    if options[option] == nil then TextInput[option] = default else TextInput[option] = options[option] end
  end
  TextInput.text_restriction = options.text_restriction
end

-- Options that are missing are as by default; `false` keeps all of them.
function TextInput.reset(options)
  if options ~= false then setOptions(options or {}) end
  TextInput.selecting = false
  TextInput.flash_timer = 0
  TextInput.return_grace_timer = 2
  TextInput.cursor_select_x, TextInput.cursor_select_y = 0, 0
  TextInput.sendCursorToEnd()
end

function TextInput.clear()
  removeLines(2, #TextInput.input)
  TextInput.input[1] = ""
  TextInput.reset(false)
end

function TextInput.submit()
  if TextInput.submit_callback then TextInput.submit_callback() else warn("No submit callback set!") end
  if TextInput.clear_after_submit then TextInput.clear() end
end

function TextInput.update()
  TextInput.flash_timer = TextInput.flash_timer + DT
  if TextInput.flash_timer > 1 then TextInput.flash_timer = TextInput.flash_timer - 1 end
  TextInput.return_grace_timer = math.max(0, TextInput.return_grace_timer - DTMULT)
end

-- --- moving the caret

function TextInput.sendCursorToEnd() moveTo(length(line(#TextInput.input)), #TextInput.input) end
function TextInput.sendCursorToEndOfLine() moveTo(length(line())) end
function TextInput.sendCursorToStart() moveTo(0, 1) end

-- With `special_indenting` it stops behind the spaces that the line begins with, then before them.
function TextInput.sendCursorToStartOfLine(special_indenting)
  local indent = #line():match("^ *")
  local stops = special_indenting and TextInput.cursor_x > 0 and TextInput.cursor_x ~= indent
  moveTo(stops and indent or 0)
end

function TextInput.isPartOfWord(character) return character:find("^[A-Za-z0-9_-]$") ~= nil end

-- How far characters of one kind reach from the caret, backwards or forwards.
local function reach(step)
  local characters = {}
  for _, code in utf8.codes(line()) do characters[#characters + 1] = utf8.char(code) end
  local next = TextInput.cursor_x + (step > 0 and 1 or 0)
  local kind = characters[next] and TextInput.isPartOfWord(characters[next])
  local column = TextInput.cursor_x
  while characters[next] and TextInput.isPartOfWord(characters[next]) == kind do
    next, column = next + step, column + step
  end
  return column
end

function TextInput.ctrlLeft() return reach(-1), TextInput.cursor_x end
function TextInput.ctrlRight() return TextInput.cursor_x, reach(1) end
local function startOfWord() return (TextInput.ctrlLeft()) end
local function endOfWord() return select(2, TextInput.ctrlRight()) end

-- --- the selection

-- Before the caret moves: Shift begins or continues a selection, without it a selection ends.
function TextInput.checkSelecting()
  if Input.shift() then
    if not TextInput.selecting then
      TextInput.cursor_select_x, TextInput.cursor_select_y = TextInput.cursor_x, TextInput.cursor_y
      TextInput.selecting = true
    end
    return "selecting"
  end
  local stopped = TextInput.selecting
  TextInput.selecting = false
  return stopped and "stopped" or "not_selecting"
end

function TextInput.selectAll()
  local lines = TextInput.input
  TextInput.cursor_x, TextInput.cursor_y = 0, 1
  TextInput.cursor_select_x, TextInput.cursor_select_y = length(lines[#lines]), #lines
  TextInput.selecting = true
end

function TextInput.removeSelection()
  if not TextInput.selecting then return end
  local x1, y1, x2, y2 = selection()
  TextInput.input[y1] = part(line(y1), 0, x1) .. part(line(y2), x2)
  removeLines(y1 + 1, y2)
  moveTo(x1, y1)
  TextInput.cursor_select_x, TextInput.cursor_select_y = x1, y1
  TextInput.selecting = false
end

function TextInput.getSelectedText()
  if not TextInput.selecting then return "" end
  local x1, y1, x2, y2 = selection()
  if y1 == y2 then return part(line(y1), x1, x2) end
  local lines = table.move(TextInput.input, y1, y2, 1, {})
  lines[1], lines[#lines] = part(line(y1), x1), part(line(y2), 0, x2)
  return table.concat(lines, "\n")
end

-- --- typing

-- What the owner lets through, character by character: it may drop one or put a text in its place.
local function restrict(text)
  if not TextInput.text_restriction then return text end
  local allowed = {}
  for _, code in utf8.codes(text) do
    local character = utf8.char(code)
    local result = TextInput.text_restriction(character)
    if result then allowed[#allowed + 1] = type(result) == "string" and result or character end
  end
  return table.concat(allowed)
end

function TextInput.insertString(text)
  text = restrict(text)
  if text == "" then return end
  TextInput.removeSelection()
  TextInput.flash_timer = 0
  local lines, y = TextInput.input, TextInput.cursor_y
  local tail = part(line(), TextInput.cursor_x)
  local pieces = {}
  for piece in (part(line(), 0, TextInput.cursor_x) .. text:gsub("\r", "") .. "\n"):gmatch("(.-)\n") do
    pieces[#pieces + 1] = piece
  end
  local last = y + #pieces - 1
  table.move(lines, y + 1, #lines, last + 1)
  table.move(pieces, 1, #pieces, y, lines)
  moveTo(length(pieces[#pieces]), last)
  lines[last] = lines[last] .. tail
end

function TextInput.onTextInput(text)
  if not TextInput.active then return end
  TextInput.insertString(text)
  if TextInput.text_callback then TextInput.text_callback(text) end
end

-- --- keys

local with_ctrl, keys = {}, {}

function with_ctrl.c() TextInput.setClipboard(TextInput.getSelectedText()) end
function with_ctrl.x()
  TextInput.setClipboard(TextInput.getSelectedText())
  TextInput.removeSelection()
end
function with_ctrl.v() TextInput.insertString(TextInput.getClipboard()) end
function with_ctrl.a() TextInput.selectAll() end

keys["return"] = function()
  if TextInput.multiline and (not TextInput.enter_submits or Input.shift()) then return TextInput.insertString("\n") end
  if not TextInput.enter_submits then return end
  if TextInput.return_grace_timer <= 0 then return TextInput.submit() end
  Input.clear("return", true)
end

function keys.tab() TextInput.insertString("    ") end

local function joinWithNext(number)
  TextInput.input[number] = line(number) .. line(number + 1)
  removeLines(number + 1, number + 1)
end

local function removePart(from, to) TextInput.input[TextInput.cursor_y] = part(line(), 0, from) .. part(line(), to) end

function keys.backspace()
  local x, y = TextInput.cursor_x, TextInput.cursor_y
  if TextInput.selecting then return TextInput.removeSelection() end
  if x > 0 then
    local from = Input.ctrl() and startOfWord() or x - 1
    removePart(from, x)
    moveTo(from)
  elseif y > 1 then
    moveTo(length(line(y - 1)), y - 1)
    joinWithNext(y - 1)
  end
end

function keys.delete()
  local x, y = TextInput.cursor_x, TextInput.cursor_y
  if TextInput.selecting then return TextInput.removeSelection() end
  if x < length(line()) then
    removePart(x, Input.ctrl() and endOfWord() or x + 1)
  elseif y < #TextInput.input then joinWithNext(y) end
end

-- To the column that it had before shorter lines, as far as this line reaches.
local function stepLine(step)
  TextInput.cursor_y = TextInput.cursor_y + step
  TextInput.cursor_x = math.min(TextInput.cursor_x_tallest, length(line()))
end

local function call(callback)
  if callback then callback() end
end

function keys.up()
  if TextInput.checkSelecting() == "stopped" and TextInput.cursor_y > TextInput.cursor_select_y then moveToAnchor() end
  if TextInput.cursor_y > 1 then return stepLine(-1) end
  call(TextInput.up_limit_callback)
end

function keys.down()
  if TextInput.checkSelecting() == "stopped" and TextInput.cursor_y < TextInput.cursor_select_y then moveToAnchor() end
  if TextInput.cursor_y < #TextInput.input then return stepLine(1) end
  TextInput.sendCursorToEndOfLine()
  call(TextInput.down_limit_callback)
end

-- Without Shift, the arrow that ends a selection only goes to its end on that side.
function keys.left()
  if TextInput.checkSelecting() == "stopped" then
    if distance() > 0 then moveToAnchor() end
    return
  end
  local x, y, ctrl = TextInput.cursor_x, TextInput.cursor_y, Input.ctrl()
  if x > 0 then moveTo(ctrl and startOfWord() or x - 1)
  elseif y > 1 then
    moveTo(length(line(y - 1)), y - 1)
    if ctrl then moveTo(startOfWord()) end
  elseif not ctrl then moveTo(x) end
end

function keys.right()
  if TextInput.checkSelecting() == "stopped" then
    if distance() < 0 then moveToAnchor() end
    return
  end
  local x, y, ctrl = TextInput.cursor_x, TextInput.cursor_y, Input.ctrl()
  if x < length(line()) then moveTo(ctrl and endOfWord() or x + 1)
  elseif y < #TextInput.input then
    moveTo(0, y + 1)
    if ctrl then moveTo(endOfWord()) end
  elseif not ctrl then moveTo(x) end
end

function keys.home()
  TextInput.checkSelecting()
  if Input.ctrl() then TextInput.sendCursorToStart() else TextInput.sendCursorToStartOfLine(true) end
end

keys["end"] = function()
  TextInput.checkSelecting()
  if Input.ctrl() then TextInput.sendCursorToEnd() else TextInput.sendCursorToEndOfLine() end
end

function TextInput.onKeyPressed(key)
  if not TextInput.active then return end
  TextInput.flash_timer = 0
  if TextInput.pressed_callback and TextInput.pressed_callback(key) then return end
  call(Input.ctrl() and with_ctrl[key] or keys[key])
end

-- --- drawing

-- Where a line stands among others.
function TextInput.getPlace(number, count)
  if count == 1 then return "single" end
  return number == 1 and "start" or number == count and "end" or "middle"
end

-- The owner sets the font that `print` uses, and its own colour afterwards.
function TextInput.draw(options)
  options = options or {}
  local font = options.font or Assets.getFont("main_mono", 16)
  local print = options.print or Graphics.print
  local x, y, height = options.x or 0, options.y or 0, font:getHeight()
  local text_x = x + (options.prefix_width or 0)
  local lines = TextInput.input
  local function topOf(number) return y + (number - 1) * height end
  local function leftOf(column, number) return text_x + font:getWidth(part(lines[number], 0, column)) end

  if TextInput.selecting then
    Draw.setColor(0, 0.5, 0.5, 1)
    local x1, y1, x2, y2 = selection()
    for number = y1, y2 do
      local from = number == y1 and leftOf(x1, number) or text_x
      local to = number == y2 and leftOf(x2, number) or math.max(leftOf(length(lines[number]), number), from + 1)
      Graphics.rectangle("fill", from, topOf(number), to - from, height)
    end
  end

  Draw.setColor(1, 1, 1, 1)
  for number, text in ipairs(lines) do
    if options.get_prefix then print(options.get_prefix(TextInput.getPlace(number, #lines)), x, topOf(number)) end
    print(text, text_x, topOf(number))
  end

  Draw.setColor(1, 0, 1, 1)
  if TextInput.active and TextInput.flash_timer < 0.5 then
    local caret_x, caret_y = TextInput.cursor_x, TextInput.cursor_y
    print(caret_x == length(lines[caret_y]) and "_" or "|", leftOf(caret_x, caret_y), topOf(caret_y))
  end
end
