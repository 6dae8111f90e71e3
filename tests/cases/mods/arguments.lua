-- Arguments that are left out, as scripts leave them out.
return {
  {name = "nil before a later argument is the default", run = function(t)
    local music = Music()
    music:fade(nil, nil, print)
    t.eq({music.target_volume, music.fade_speed}, {0, 10 / 30})
    t.eq({FakeClone(Object(), nil, nil, false).x, EasingSoul(nil, nil, 5, 5).target_x}, {0, 5})
    Vantora.hideBorder(nil, true)
    t.eq(BORDER_FADE_TIME, 0.5)
    Vantora.DebugSystem:enterMenu("main", nil, true)
    t.eq(Vantora.DebugSystem.current_selecting, 1)
  end},

  {name = "also in the running game", state = "battle", run = function(t)
    t.eq({Explosion(nil, 3).y, Anchor(nil, 1):getAnchor()}, {3, 0, 1})
    t.eq({Transform(nil, nil, nil, 2):transformPoint(1, 1)}, {2, 2})
    t.eq(DarkStorageMenu(nil, "weapons").storages, {"items", "weapons"})
    local wave = Wave()
    wave:setArenaOffset(nil, 10)
    t.eq({wave.arena_x, wave.arena_y}, {320, 182.5})
    Game:gameOver(nil, 100)
    t.eq(Game.state, "GAMEOVER")
  end},

  {name = "false is as good as nil where it means nothing else", run = function(t)
    local object = Object(false, 7)
    object:slideTo(1, 1, false, false)
    t.eq({object.x, object.y, object.physics.move_target.time}, {0, 7, 1})
    t.eq(Timer():every(1, print, false).count, math.huge)
    t.eq(Text(false).text, "")
    t.eq(Camera(nil, 0, 0, 10, 10, false).keep_in_bounds, false)
    t.fails(function() object:addChild(false) end, "not false")
    t.fails(function() object:setPosition(true) end, "not true")
  end},

  {name = "whatever an action is bound to can be asked whether it is a button", run = function(t)
    for _, action in ipairs({"confirm", "fast_forward", "unheard_of"}) do
      t.eq(Input.isGamepad(Input.getPrimaryBind(action, false)), false, action)
    end
    t.eq({Input.isGamepad(Input.getPrimaryBind("confirm", true))}, {true, "a"})
  end},
}
