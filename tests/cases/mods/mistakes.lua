-- What a running mod's mistakes tell its author.
local function here() return "mistakes.lua:" .. debug.getinfo(2, "l").currentline .. ": " end

local function count(t, text)
  return #Utils.filter(t.log(), function(line) return line:find(text, 1, true) end)
end

-- A case in which a tick fails. `prepare` answers a part of the message.
local function failingTick(name, prepare)
  local problem
  return {name = name, onError = function(message) problem = problem or message end, run = function(t)
    local wanted = prepare()
    t.ticks()
    t.ok(problem and problem:find(wanted, 1, true), tostring(problem))
  end}
end

local forgotten = "this Draw.pushCanvas has no Draw.popCanvas"

return {
  state = "game",
  failingTick("a canvas that an event leaves open", function()
    function Mod:postDraw() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  failingTick("a canvas that an update leaves open", function()
    function Mod:postUpdate() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  failingTick("a canvas that an object with an effect leaves open", function()
    local object = Game.stage:addChild(Object())
    object:addFX(AlphaFX(0.5))
    function object:draw() Draw.pushCanvas(10, 10) end return here() .. forgotten
  end),
  failingTick("a canvas that is closed twice", function()
    function Mod:postDraw() Draw.popCanvas() end return "more often than Draw.pushCanvas"
  end),

  {name = "what a dialogue lacks is told once, with the line that gave the text", run = function(t)
    local box = Game.stage:addChild(Textbox(56, 344, 529, 103))
    local line = here() box:setText({"[face:no/one]* A.", "* B[sound:ouhc][face:no/one][sound:ouhc]."})
    t.waitFor(function() return box.text.done end, "the end", "confirm")
    t.eq({count(t, line .. 'Texture not found: "face/no/one"'), count(t, line .. 'There is no sound "ouhc"')}, {1, 1})
    t.eq(count(t, "[WARNING]"), 2)
  end},

  {name = "tracebacks call methods by their names", run = function(t)
    local Lamp = Class(Object)
    function Lamp:update() Vantora.callEvent("postInit") end
    local trace
    function Mod:postInit() trace = debug.traceback("why") end
    Lamp():fullUpdate()
    t.ok(trace:find("^why\nstack traceback:\n[^\n]*in method 'postInit'\n.*in method 'update'\n"), trace)
    local function sink(depth) return depth > 0 and sink(depth - 1) or Vantora.callEvent("postInit") or true end
    function Mod:outermost() sink(40) end
    coroutine.wrap(function() Vantora.callEvent("outermost") end)()
    t.ok(trace:find("skipping.*in method 'outermost'"), trace)
  end},

  {name = "the game goes on when an object is refused as the child of its child", run = function(t)
    t.fails(function() Game.world.player:addChild(Game.world) end, "the child of one that it holds")
    t.fails(function() Game.world:setParent(Game.world.player) end, "the child of one that it holds")
    t.eq(Game.world.parent, Game.stage)
    t.ticks()
  end},
}
