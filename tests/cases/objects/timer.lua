-- Timers and tweens. A tick is 1/30 s.

local function run(timer, ticks)
  for _ = 1, ticks do timer:fullUpdate() end
end

return {
  { name = "mistakes are found where a job begins", run = function(t)
    local timer = Timer()
    local function here() return "objects/timer.lua:" + debug.getinfo(2, "l").currentline end
    t.fails(function() timer:after(nil, print) end, here() + ": a time in seconds is needed, not nil")
    t.fails(function() timer:every(1) end, here() + ": a function is needed, not nil")
    t.fails(function() timer:tween(1, {a = {}}, {a = {b = 1}}) end, here() + ": a tween can't move b from nil to 1")
  end },

  { name = "after, every, during and conditions", run = function(t)
    local timer, calls = Timer(), {}
    local function note(what) return function() table.insert(calls, what) end end
    local function take() local text = table.concat(calls, " ") calls = {} return text end

    timer:after(0.1, note("after"))
    run(timer, 2) t.eq(take(), "")
    run(timer, 2) t.eq(take(), "after")

    timer:every(1 / 15, note("every"), 2)
    run(timer, 8) t.eq(take(), "every every")
    timer:every(0, function() note("stop")() return false end)
    run(timer, 3) t.eq(take(), "stop")
    timer:every(0.001, note("often"), 3)
    run(timer, 1) t.eq(take(), "often", "once an update at most")
    timer:clear()

    t.eq(timer:everyInstant(0.1, note("once"), 1), {}) t.eq(take(), "once")
    timer:everyInstant(1 / 30, function() note("at once")() return false end, 3)
    run(timer, 5) t.eq(take(), "at once at once", "false counts only later")

    timer:during(0.1, note("during"), note("over"))
    run(timer, 5) t.eq(take(), "during during during over")
    local left = 2
    timer:doWhile(function() left = left - 1 return left >= 0 end, note("while"), note("done"))
    run(timer, 5) t.eq(take(), "while while done")
    timer:afterCond(function() return left < 0 end, note("met"))
    run(timer, 2) t.eq(take(), "met")

    timer:cancel(timer:after(0, note("never")))
    timer:cancel({})
    local paused = timer:after(0, note("paused"))
    timer:pause(paused)
    run(timer, 2) t.eq(take(), "")
    timer:unpause(paused)
    run(timer, 1) t.eq(take(), "paused")
  end },

  { name = "a timer keeps its timescale, and stands still outside an active tree", run = function(t)
    local parent, calls = Object(), 0
    local timer = parent:addChild(Timer())
    parent.timescale = 2
    timer:after(0.1, function() calls = calls + 1 end)
    parent.active = false
    local stage = Stage()
    stage:addChild(parent)
    for _ = 1, 9 do stage:update() end
    parent.active = true
    stage:update()
    t.eq(calls, 0)
    stage:update()
    t.eq(calls, 1, "half the time")
    t.ok(not Timer(false).active)
  end },

  { name = "a timer's script begins at once and waits", run = function(t)
    local timer, steps = Timer(), {}
    local job = timer:script(function(wait)
      table.insert(steps, "first")
      wait(0.1)
      table.insert(steps, "second")
      while true do
        wait()
        table.insert(steps, "turn")
      end
    end)
    t.eq(steps, {"first"})
    run(timer, 3)
    t.eq(steps, {"first", "second"})
    run(timer, 2)
    t.eq(steps, {"first", "second", "turn", "turn"})
    timer:cancel(job)
    run(timer, 2)
    t.eq(#steps, 4)
    timer:script(function(wait) wait() error("broken") end)
    t.fails(function() run(timer, 1) end, "broken")
    t.ok(COROUTINE_TRACEBACK:find("timer.lua", 1, true), "where it happened is known")
    COROUTINE_TRACEBACK = nil
  end },

  { name = "a job that fails doesn't stop the others for good", run = function(t)
    local function fail() error("broken") end
    for name, begin in pairs({
      after = function(timer) timer:after(0, fail) end,
      during = function(timer) timer:during(1, fail) end,
      ["during's end"] = function(timer) timer:during(0, function() end, fail) end,
      ["a condition"] = function(timer) timer:afterCond(fail, fail) end,
      script = function(timer) timer:script(function(wait) wait() fail() end) end,
      ["a tween's end"] = function(timer) timer:tween(0, {x = 1}, {x = 2}, nil, fail) end,
      ["a tween of what is gone"] = function(timer)
        local record = {x = 1}
        timer:tween(1, record, {x = 2})
        record.x = nil
      end,
      every = function(timer) timer:every(0, fail) end,
    }) do
      local timer, calls = Timer(), 0
      begin(timer)
      timer:during(1, function() calls = calls + 1 end)
      t.fails(function() run(timer, 1) end, nil, name)
      run(timer, 3)
      t.eq(calls, 3, name)
    end
    local timer = Timer()
    timer:every(0.1, fail)
    for _ = 1, 2 do t.fails(function() run(timer, 3) end, "broken", "one that comes again later stays") end
    COROUTINE_TRACEBACK = nil
  end },

  { name = "tweens move fields of any object and record, and add to what else moves them", run = function(t)
    local timer, object, record = Timer(), Object(10, 0), {size = 1, inner = {deep = 0}, list = {0, 0, 0, 1}}
    local ended = 0
    timer:tween(0.1, object, {x = 40, color = {0, 0.5}}, "linear", function() ended = ended + 1 end)
    timer:tween(0.1, record, {size = 4, inner = {deep = 3}, list = {3}}, "in-quad")
    run(timer, 1)
    t.near(object.x, 20, 1e-9) t.near(object.color[1], 2 / 3, 1e-9)
    t.near(record.size, 1 + 3 / 9, 1e-9)
    object.x = object.x + 100
    run(timer, 2)
    t.near(object.x, 140, 1e-9)
    t.eq(object.color, {0, 0.5, 1})
    t.eq(record, {size = 4, inner = {deep = 3}, list = {3, 0, 0, 1}})
    t.eq(ended, 1)
    t.fails(function() timer:tween(1, object, {nothing = 1}) end, "can't move nothing")
    t.fails(function() timer:tween(1, object, {x = 1}, "bumpy") end, '"bumpy" is not a valid easing method')
  end },

  { name = "approach passes values, the last exactly", run = function(t)
    local timer, values = Timer(), {}
    timer:approach(0.1, 0, 9, function(value) table.insert(values, math.floor(value + 0.5)) end, nil,
      function() table.insert(values, "end") end)
    run(timer, 5)
    t.eq(values, {0, 3, 6, 9, "end"})
  end },
}
