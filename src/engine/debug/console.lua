-- A line of the log is a list of texts and of colours {r, g, b, a} for the texts behind them.
local super = Console.__super

local most_lines = 2000   -- that the log keeps; half of them go at once
local longest_line = 1000  -- the screen shows 79 characters, and a dumped table may have millions

local white = {1, 1, 1, 1}
local colors = {
  cyan = {0.5, 1, 1, 1},
  white = white,
  yellow = {1, 1, 0.5, 1},
  red = {1, 0.5, 0.5, 1},
  gray = {0.8, 0.8, 0.8, 1},
}

function Console:init()
  super.init(self, 0, 0)
  self.layer = 10000000 - 1
  self.height = 12
  self.font_name, self.font_size = "main_mono", 16
  self.font = Assets.getFont(self.font_name, self.font_size)
  self.history = {}
  self:push("Welcome to [color:cyan]VANTORA[color:reset]! This is the debug console.")
  self:push("Type Lua code to run it. Use [color:gray]clear()[color:reset] to clear the console.")
  self:push("")
  self.command_history = {}
  self.input = {""}
  self.is_open = false
  self.history_index = 0
  self:close()
  self.env = self:makeScope()
end

-- --- the log

local function colorOf(name)
  local digits = name:match("^#%x%x%x%x%x%x")
  return digits and Utils.hexToRgb(digits, 1) or colors[name] or white
end

-- "plain [color:red]red" -> {"plain ", {1, 0.5, 0.5, 1}, "red"}. Other brackets are text.
local function parse(line)
  local pieces, from = {}, 1
  for start, tag, stop in line:gmatch("()%[color%f[:%]]:?([^%[%]]*)%]()") do
    table.insert(pieces, line:sub(from, start - 1))
    table.insert(pieces, colorOf(tag:match("^[^:]*")))
    from = stop
  end
  table.insert(pieces, line:sub(from))
  return pieces
end

function Console:push(text)
  if text == nil then return end
  for line in (tostring(text) .. "\n"):gmatch("(.-)\n") do
    table.insert(self.history, parse(line:sub(1, longest_line)))
  end
  local count = #self.history
  if count <= most_lines then return end
  self.history = table.move(self.history, count - most_lines // 2 + 1, count, 1, {})
end

function Console:log(text)
  print("[CONSOLE] " .. tostring(text))
  self:push(tostring(text))
end

function Console:warn(text)
  text = "[WARNING] " .. tostring(text)
  print(text)
  self:push("[color:yellow]" .. text)
end

function Console:error(text)
  text = "[ERROR] " .. tostring(text)
  print(text)
  self:push("[color:red]" .. text)
end

-- --- running what was typed

-- What typed code sees: its own entries, and behind them the engine's globals, which it can also assign.
function Console:makeScope()
  local scope = setmetatable({}, {__index = _G, __newindex = _G})
  local function add(name, entry) rawset(scope, name, entry) end
  add("update", function() end)  -- runs every tick
  add("print", function(...)
    local texts = {}
    for i = 1, select("#", ...) do
      local value = select(i, ...)
      texts[i] = type(value) == "table" and Utils.dump(value) or tostring(value)
    end
    self:log(table.concat(texts, "    "))
  end)
  add("clear", function() self.history = {} end)
  add("stack", function() self:warn(debug.traceback("", 2):sub(2)) end)
  add("giveItem", function(id)
    if Game.inventory:tryGiveItem(id) then self:log("Item has been added")
    else self:warn("Unable to add item (inventory full?)") end
  end)
  return scope
end

-- "mods/abc/mod.lua:3: it broke" -> "it broke"
function Console:stripError(message)
  if type(message) == "table" and message.msg then message = message.msg end
  if type(message) ~= "string" then return tostring(message) end
  return message:match("^.*:%d+: (.+)$") or message
end

function Console:showResult(...)
  if select("#", ...) == 0 then return end
  local result = (...)
  self:push(type(result) == "table" and Utils.dump(result) or tostring(result))
end

function Console:unsafeRun(text)
  local chunk, problem = load(text, "=console", "t", self.env)
  if not chunk then return self:error(self:stripError(problem)) end
  local selected = Vantora.DebugSystem and Vantora.DebugSystem.object
  rawset(self.env, "selected", selected)
  rawset(self.env, "_", selected)
  self:showResult(chunk())
end

-- In front of a line, by its place among those that are typed together.
local prefixes = {single = "> ", start = "┌ ", middle = "│ ", ["end"] = "└ "}

function Console:run(lines)
  if not Utils.equal(lines, self.command_history[#self.command_history]) then
    table.insert(self.command_history, Utils.copy(lines))
  end
  self.history_index = #self.command_history + 1
  for number, line in ipairs(lines) do
    self:push("[color:gray]" .. prefixes[TextInput.getPlace(number, #lines)] .. line)
  end

  local text = table.concat(lines, "\n")
  if text:sub(1, 1) == "=" then text = "print(" .. text:sub(2) .. "\n)" end
  local fine, problem = pcall(self.unsafeRun, self, text)
  if fine then return end
  self:error(self:stripError(problem))
  print(type(problem) == "table" and problem.msg or tostring(problem))
end

-- --- typing

function Console:open()
  self.is_open, OVERLAY_OPEN = true, true
  self.history_index = #self.command_history + 1
  TextInput.attachInput(self.input, {multiline = true, enter_submits = true})
  TextInput.submit_callback = function() self:onSubmit() end
  TextInput.up_limit_callback = function() self:onUpLimit() end
  TextInput.down_limit_callback = function() self:onDownLimit() end
  TextInput.pressed_callback = function(key) return self:onConsoleKeyPressed(key) end
end

function Console:close()
  self.is_open, OVERLAY_OPEN = false, false
  TextInput.endInput()
end

function Console:onRemoveFromStage(stage)
  super.onRemoveFromStage(self, stage)
  TextInput.endInput()
end

function Console:onSubmit() self:run(self.input) end

-- Puts an earlier entry, or an empty one behind the newest, in place of what is being typed.
function Console:recall(index)
  self.history_index = index
  self.input = Utils.copy(self.command_history[index] or {""})
  TextInput.updateInput(self.input)
  TextInput.selecting = false
  TextInput.sendCursorToEnd()
end

function Console:onUpLimit()
  if self.history_index > 1 then self:recall(self.history_index - 1) end
end

function Console:onDownLimit()
  if self.history_index <= #self.command_history then self:recall(self.history_index + 1) end
end

-- With Shift, the console's key types its character.
function Console:onConsoleKeyPressed(key)
  if not Input.shouldProcess(key) or not Input.is("console", key) or Input.shift() then return end
  Input.clear("console")
  if self.is_open then self:close() end
  return true
end

-- --- each tick

function Console:update()
  super.update(self)
  local hook = rawget(self.env, "update")
  if type(hook) == "function" then hook(self.env) end
end

function Console:printOutlined(text, x, y)
  if y < 0 then return end
  local r, g, b, a = Graphics.getColor()
  Draw.setColor(r / 2, g / 2, b / 2, a / 2)
  Graphics.print(text, x + 1, y)
  Graphics.print(text, x - 1, y)
  Graphics.print(text, x, y + 1)
  Graphics.print(text, x, y - 1)
  Draw.setColor(r, g, b, a)
  Graphics.print(text, x, y)
end

function Console:print(line, x, y)
  Draw.setColor(1, 1, 1, 1)
  for _, piece in ipairs(line) do
    if type(piece) == "table" then
      Draw.setColor(piece)
    else
      self:printOutlined(piece, x, y)
      x = x + self.font:getWidth(piece)
    end
  end
end

function Console:draw()
  if not self.is_open then return end
  local row = self.font_size
  Graphics.setFont(self.font)
  Draw.setColor(0, 0, 0, 0.4)
  Draw.rectangle("fill", 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
  Draw.setColor(0, 0, 0, 0.6)
  Draw.rectangle("fill", 0, 0, SCREEN_WIDTH, self.height * row)
  for number = 1, self.height do
    local line = self.history[#self.history - self.height + number]
    if line then self:print(line, 8, (number - 1) * row) end
  end

  local input_y = (self.height + 1) * row
  Draw.setColor(0, 0, 0, 0.6)
  Draw.rectangle("fill", 0, input_y, SCREEN_WIDTH, #self.input * row)
  TextInput.draw({
    x = 8, y = input_y, font = self.font,
    prefix_width = self.font:getWidth("> "),
    get_prefix = function(place) return prefixes[place] end,
    print = function(text, x, y) self:print({text}, x, y) end,
  })
  super.draw(self)
end
