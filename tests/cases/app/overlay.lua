-- Holding Escape, by the ticks that it is held.
local function hold(t, ticks)
  local left, before = 0, Vantora.returnToMenu
  Vantora.returnToMenu = function() left = left + 1 end
  t.press("escape")
  t.ticks(ticks)
  local alpha = Vantora.Overlay.quit_alpha
  t.release("escape")
  t.ticks(10)
  Vantora.returnToMenu = before
  t.near(Vantora.Overlay.quit_alpha, 0, 1e-9, "the sign fades")
  return left, alpha
end

return {
  {name = "Escape leaves the mod once, after more than 1.2 s", run = function(t)
    local left, alpha = hold(t, 35)
    t.eq({left, alpha}, {0, 1})
    t.eq((hold(t, 38)), 1)
    t.eq((hold(t, 80)), 1, "not again until it is let go of")
  end},
  {name = "without waiting where the player wants that", run = function(t)
    Vantora.Config.instantQuit = true
    t.eq({hold(t, 1)}, {1, 0})
    Vantora.Config.instantQuit = false
  end},
  {name = "the loading sign shows while something loads", run = function(t)
    Vantora.Overlay.setLoading(true)
    t.ticks(8)
    t.eq(Vantora.Overlay.load_alpha, 1)
    Vantora.Overlay.setLoading(false)
    t.ticks(8)
    t.eq({Vantora.Overlay.load_alpha, Vantora.Overlay.load_timer}, {0, 0})
  end},
}
