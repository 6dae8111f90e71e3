return {
  {name = "a click is there for a tick, a held button as long as it is held", run = function(t)
    t.mouseDown(100, 50, 2)
    t.ticks()
    t.eq({Input.mousePressed()}, {true, 100, 50, 1})
    t.eq({Input.mouseDown(2)}, {true, 100, 50, 0, 0, 1})
    t.eq({Input.mousePressed(1)}, {false, 0, 0, 0})
    t.ticks()
    t.eq({Input.mousePressed()}, {false, 0, 0, 0})
    t.eq({Input.mouseDown()}, {true, 100, 50, 0, 0, 1})
    t.point(120, 60)
    t.mouseUp(2)
    t.ticks()
    t.eq({Input.mouseReleased()}, {true, 120, 60, 1})
    t.eq({Input.mouseDown()}, {false, 0, 0, 0, 0, 0})
    t.eq({Input.getMousePosition()}, {120, 60})
    t.mouseDown(1, 1, 5)
    t.ticks(2)
    t.eq({Input.mouse_button_max, Input.mouse_pressed[5].presses, Input.mouse_pressed[4].presses}, {5, 0, 0})
  end},
  {name = "the game's pixels", run = function(t)
    local scale = Vantora.getGameScale
    Vantora.getGameScale = function() return 2 end
    local offsets = Vantora.getSideOffsets
    Vantora.getSideOffsets = function() return 10, 0 end
    t.eq({Input.getMousePosition(651, 3)}, {320, 1})
    t.eq({Input.getMousePosition(3, -3, true)}, {2, -1})
    Vantora.getGameScale, Vantora.getSideOffsets = scale, offsets
  end},
}
