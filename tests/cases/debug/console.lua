-- The console's log, and what typed code sees and leaves.
local function console()
  local made = Console()
  made.history = {}
  return made
end

-- The log as texts, with the markup's colours by their names.
local names = {["0.5,1,1"] = "cyan", ["1,1,1"] = "white", ["1,1,0.5"] = "yellow", ["1,0.5,0.5"] = "red", ["0.8,0.8,0.8"] = "gray"}
local function lines(made)
  local result = {}
  for i, line in ipairs(made.history) do
    local text = ""
    for _, piece in ipairs(line) do
      if type(piece) == "table" then
        local rgb = ("%g,%g,%g"):format(piece[1], piece[2], piece[3])
        piece = "<" .. (names[rgb] or rgb) .. ">"
      end
      text = text .. piece
    end
    result[i] = text
  end
  return result
end

return {
  {name = "stays open while a mod is left", run = function(t)
    local made = Vantora.Console
    made:open()
    Vantora.setState({})
    Vantora.clearModState()
    made.input[1] = "=20+3"
    TextInput.submit_callback()
    local shown = lines(made)
    t.eq(shown[#shown], "23")
    made:close()
  end},

  {name = "a hook of every tick that fails is gone, and one that works stays", run = function(t)
    local made, calls = console(), 0
    function count() calls = calls + 1 end
    made:run({"function update() count() if not Game.world then error('no world') end end"})
    Game.world = World()
    made:update()
    made:update()
    Game.world = nil
    t.fails(function() made:update() end, "no world")
    made:update()
    t.eq(calls, 3)
  end},

  {name = "the log reads its markup", run = function(t)
    local made = console()
    for text, want in pairs({
      ["a [color:red]x[color:reset] y"] = "a <red>x<white> y",
      ["[color:#00ff00]x"] = "<0,1,0>x",
      ["[color:#00ff]x"] = "<white>x",
      ["[color:nonsense]x"] = "<white>x",
      ["[color]x"] = "<white>x",
      ["[colorful] [1] x]"] = "[colorful] [1] x]",
      ["left [open"] = "left [open",
      ["[a[color:cyan]b"] = "[a<cyan>b",
    }) do
      made.history = {}
      made:push(text)
      t.eq(lines(made), {want})
    end
  end},
  {name = "a warning is one write and a yellow first line", run = function(t)
    local made = console()
    made:warn("it\nhurts")
    made:error(12)
    t.eq(lines(made), {"<yellow>[WARNING] it", "hurts", "<red>[ERROR] 12"})
    t.eq(t.log(), {"[WARNING] it\nhurts", "[ERROR] 12"})
  end},
  {name = "the log keeps the newest lines", run = function(t)
    local made = console()
    for i = 1, 5000 do made:push(i) end
    t.ok(#made.history <= 2000)
    t.eq(lines(made)[#made.history], "5000")
  end},
  {name = "typed code runs in the engine", run = function(t)
    local made = console()
    local function run(...)
      made.history = {}
      made:run({...})
      return lines(made)
    end
    t.eq(run("=1+1"), {"<gray>> =1+1", "2"})
    t.eq(run("=1, nil -- both"), {"<gray>> =1, nil -- both", "1    nil"})
    t.eq(run("local a = 1", "return a"), {"<gray>┌ local a = 1", "<gray>└ return a", "1"})
    t.eq(run("return {1, x = '[color:red]'}")[2]:sub(1, 1), "{")
    run("console_case = 5")
    t.eq(console_case, 5)
    t.eq(run("=console_case")[2], "5")
    t.eq(run("x ="), {"<gray>> x =", "<red>[ERROR] unexpected symbol near <eof>"})
    t.eq(run("error('a place: 12')"), {"<gray>> error('a place: 12')", "<red>[ERROR] a place: 12"})
    t.eq(run("error({msg = 'half'})")[2], "<red>[ERROR] half")
    t.eq(run("clear()"), {})
    run("print = 3")
    t.eq(type(print), "function")
  end},
  {name = "the scope's update runs each tick, also while the console is closed", run = function(t)
    local made = Vantora.Stage:addChild(console())
    made:run({"ticks = 0", "update = function() ticks = ticks + 1 end"})
    t.ticks(3)
    made:remove()
    t.ok(ticks >= 2, "it runs")
  end},
  {name = "earlier entries come back with Up and Down", run = function(t)
    local made = console()
    made:open()
    made:onUpLimit()
    t.eq(made.input, {""})
    for _, text in ipairs({"a = 1", "b = 2", "b = 2", "a = 1"}) do made:run({text}) end
    t.eq(made.command_history, {{"a = 1"}, {"b = 2"}, {"a = 1"}})
    made:onUpLimit()
    made:onUpLimit()
    t.eq(made.input, {"b = 2"})
    made.input[1] = "changed"
    t.eq(made.command_history[2], {"b = 2"})
    for _ = 1, 3 do made:onDownLimit() end
    t.eq(made.input, {""})
    made:close()
  end},
  {name = "the console's key opens and closes it", run = function(t)
    local made = Vantora.Stage:addChild(console())
    local before = Vantora.Console
    Vantora.Console = made
    local function press(...)
      local keys = {...}
      for _, key in ipairs(keys) do t.press(key) end
      t.ticks(1)
      for _, key in ipairs(keys) do t.release(key) end
      t.ticks(1)
    end
    press("`")
    t.eq({made.is_open, OVERLAY_OPEN, TextInput.active}, {true, true, true})
    press("lshift", "`")
    t.ok(made.is_open, "with Shift it only types")
    press("`")
    t.eq({made.is_open, OVERLAY_OPEN, TextInput.active}, {false, false, false})
    Vantora.Console = before
    made:remove()
  end},
  {name = "every piece of a line passes printOutlined, in its colour", run = function(t)
    local made, pieces = console(), {}
    function made:printOutlined(text) table.insert(pieces, {text, (Graphics.getColor())}) end
    made:print({"white", {0, 1, 0, 1}, "green"}, 0, 0)
    t.eq(pieces, {{"white", 1}, {"green", 0}})
  end},
  {name = "a long line goes on in the next rows", run = function(t)
    local made, long = console(), ("a warning that is long, "):rep(12)
    made:push(long)
    made:open()
    local rows = {}
    function made:print(line, x, y)
      local text = Utils.getCombinedText(line)
      t.ok(x + self.font:getWidth(text) <= SCREEN_WIDTH, text)
      if y < self.height * self.font_size then table.insert(rows, text) end
    end
    made:draw()
    made:close()
    t.ok(#rows > 1)
    t.eq(table.concat(rows), long)
  end},
}
