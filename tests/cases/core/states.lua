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
  {name = "the testing state shows what is held", mod = false, run = function(t)
    local bright = {}
    Vantora.setState("Testing")
    t.ticks(1)
    t.picture("testing")
    Vantora.getState().state = "GAMEPAD"
    local print = Graphics.print
    function Graphics.print(text, ...)
      if Graphics.getColor() == 1 then bright[text] = true end
      print(text, ...)
    end
    t.press("left")
    t.ticks(1)
    Graphics.print = print
    t.picture("testing_gamepad")
    Vantora.setState({})
    t.eq(bright, {["[<]"] = true})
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
