-- Keys as a player presses them, and what they mean.
return {
  {name = "a press acts once, a release too", run = function(t)
    t.press("z")
    t.ticks()
    t.eq({Input.pressed("confirm"), Input.down("confirm"), Input.released("confirm")}, {true, true, false})
    t.ticks()
    t.eq({Input.pressed("confirm"), Input.down("confirm")}, {false, true})
    t.release("z")
    t.ticks()
    t.eq({Input.released("confirm"), Input.up("confirm")}, {true, true})
    t.press("z")
    t.release("z")
    t.ticks()
    t.eq({Input.pressed("confirm"), Input.released("confirm"), Input.down("confirm")}, {true, true, false}, "in one tick")
  end},
  {name = "held keys repeat in real time", run = function(t)
    for _, fast in ipairs({false, true}) do
      FAST_FORWARD = fast
      local repeats = {}
      t.press("c")
      t.ticks()
      for tick = 1, 24 do
        t.ticks()
        if Input.pressed("menu", true) then table.insert(repeats, tick) end
        t.ok(not Input.pressed("menu"))
      end
      t.eq(repeats, {13, 15, 17, 19, 22, 24})
      t.release("c")
      t.ticks()
    end
    FAST_FORWARD = false
  end},
  {name = "who acts on a press clears it", run = function(t)
    t.press("lshift")
    t.ticks()
    t.ok(Input.pressed("cancel"))
    Input.clear("cancel")
    t.eq({Input.pressed("cancel"), Input.down("cancel")}, {false, true})
    Input.clear("shift", true)
    t.ok(not Input.down("cancel"))
    t.ticks(20)
    t.ok(not Input.pressed("cancel", true), "no repeat")
    t.release("lshift")
    t.ticks()
    t.ok(Input.released("cancel"))
  end},
  {name = "keys that belong together", run = function(t)
    t.press("rctrl")
    t.ticks()
    t.ok(not Input.pressed("fast_forward"))
    t.eq({Input.is("fast_forward", "g"), Input.is("fast_forward", "rctrl"), Input.is("fast_forward", "z")}, {true, false, false})
    local fast = FAST_FORWARD
    t.press("g")
    t.ticks()
    t.eq({Input.pressed("fast_forward"), Input.down("fast_forward")}, {true, true})
    t.eq(FAST_FORWARD, not fast)
    FAST_FORWARD = fast
    t.release("g")
    t.ticks()
    t.eq({Input.released("fast_forward"), Input.down("fast_forward")}, {true, false})
    t.eq({Input.is("escape", "escape"), Input.is("confirm", "return"), Input.down("rctrl"), Input.ctrl()}, {false, true, true, true})
  end},
}
