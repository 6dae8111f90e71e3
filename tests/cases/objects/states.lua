-- Named states and their handlers.

-- A machine with the states A to D that logs every event; `answers` redirects: answers["leave A"] = "B".
local function machine(answers, master)
  local log = {}
  local manager = StateManager("A", master)
  for _, state in ipairs({"A", "B", "C", "D"}) do
    local events = {}
    for _, event in ipairs({"init", "enter", "leave", "pause", "resume", "update"}) do
      events[event] = function(...)
        local arguments = {...}
        if master then table.remove(arguments, 1) end
        local said = event .. " " .. state
        table.insert(log, table.concat({said, table.unpack(arguments)}, " "))
        if answers and answers[said] then return answers[said], {"redirected"} end
      end
    end
    manager:addState(state, events)
  end
  return manager, function()
    local text = table.concat(log, ", ")
    for i = #log, 1, -1 do log[i] = nil end
    return text
  end
end

return {
  { name = "changes run leave, init, enter and resume in order", run = function(t)
    local manager, log = machine()
    manager:setState("A") t.eq(log(), "")
    manager:setState("B", 1) t.eq(log(), "leave A B 1, init B, enter B A 1") t.eq(manager.args, {1})
    manager:pushState("C", 2) t.eq(log(), "pause B C 2, init C, enter C B 2")
    manager:popState(3) t.eq(log(), "leave C B 3, resume B C 3") t.eq(manager.args, {1})
    manager:popState() t.eq(log(), "leave B A, init A, enter A B")
    manager:removeState("B")
    manager:setState("B") t.eq(log(), "leave A B") t.ok(not manager:hasState("B") and manager:hasState("A"))
  end },

  { name = "handlers redirect a change", run = function(t)
    local manager, log = machine({["leave A"] = "B"})
    manager:setState("C")
    t.eq(log(), "leave A C, leave A B redirected, init B, enter B A redirected")

    local changes = {}
    manager, log = machine({["enter C"] = "D"})
    manager.on_state_change = function(from, to) table.insert(changes, from .. to) end
    manager:setState("C", 1)
    t.eq(log(), "leave A C 1, init C, enter C A 1, leave C D redirected, init D, enter D C redirected")
    t.eq(changes, {"AC", "CD"}) t.eq(manager.args, {"redirected"})
  end },

  { name = "a master may refuse, and lead by its own field", run = function(t)
    local master, refuse = {}, true
    function master:beforeStateChange(from, to) return refuse and to == "B" end
    local manager = StateManager("A", master, true)
    manager:addState("B", {update = function() master.updated = true end})
    t.eq(master.state, "A")
    manager:setState("B") t.ok(manager.state == "A" and master.state == "B")
    manager:update() t.eq(manager.state, "A")
    refuse = false
    manager:update() t.ok(manager.state == "B" and master.updated)
  end },

  { name = "a state's routine waits in game time, and its error is shown", run = function(t)
    local manager, steps = StateManager("A"), {}
    manager:addState("B", {coroutine = function(wait, name)
      table.insert(steps, name)
      wait(0.1)
      table.insert(steps, "later")
      wait()
      error("oh no")
    end})
    manager:setState("B", "hello")
    t.eq(steps, {})
    manager:update() t.eq(steps, {"hello"})
    manager:update() manager:update() t.eq(#steps, 1)
    manager:update() t.eq(steps, {"hello", "later"})
    manager:update()
    local said = table.concat(t.log(), "\n")
    t.ok(said:find("oh no", 1, true) and said:find("states.lua", 1, true), said)
    t.eq(manager.routine, nil)
  end },

  { name = "a handler object's methods become events", run = function(t)
    local Handler, seen = Class(StateClass), {}
    function Handler:registerEvents() self:registerEvent("enter") self:registerEvent("keypressed") end
    function Handler:enter(from) table.insert(seen, {self, from}) end
    local handler = Handler()
    handler.onKeyPressed = function(self, key) table.insert(seen, {self, key}) end
    local master = {}
    local manager = StateManager("A", master)
    manager:addState("B", handler)
    manager:setState("B")
    manager:call("keypressed", "z")
    t.ok(seen[1][1] == handler and seen[1][2] == "A" and seen[2][1] == handler and seen[2][2] == "z")
    t.ok(manager:getHandler("B") == handler)
    manager:hook("B", "keypressed", function(before, _, key) before(master, key .. "!") return 5 end)
    t.ok(manager:call("keypressed", "x") == 5 and seen[3][2] == "x!")
    local got
    manager:doIf("A", function() got = "A" end, "B", function(owner) got = owner end)
    t.ok(got == master)
  end },
}
