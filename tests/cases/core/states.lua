return {
  {name = "a state is entered once, updated and drawn each tick, and left", run = function(t)
    local seen = {}
    local function note(name) return function(_, previous) table.insert(seen, name) seen.previous = previous end end
    local first = {init = note("init"), enter = note("enter"), leave = note("leave"), update = note("update"), draw = note("draw")}
    Vantora.States.First = first
    Vantora.setState("First", "extra")
    t.ticks(1)
    Vantora.setState({})
    Vantora.setState(first)
    t.eq(seen[1] .. seen[2] .. seen[3] .. seen[4] .. seen[5] .. seen[6], "initenterupdatedrawleaveenter")
    t.ok(Vantora.getState() == first)
    t.fails(function() Vantora.setState("Nowhere") end, 'no state "Nowhere"')
    Vantora.setState({})
  end},
  {name = "fast-forward lengthens the tick", run = function(t)
    t.ticks(1)
    t.near(DT, 1 / 30, 1e-9)
    local before = Vantora.getTime()
    FAST_FORWARD = true
    t.ticks(1)
    t.near(BASE_DT, 1 / 30, 1e-9)
    t.near(DTMULT, 5, 1e-9)
    t.near(Vantora.getTime() - before, 5 / 30, 1e-9)
    FAST_FORWARD = false
  end},
}
