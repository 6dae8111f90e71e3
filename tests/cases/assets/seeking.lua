return {
  {name = "a sound that is sent to no place in time plays from one that it has", run = function(t)
    local sound = Assets.newSound("ui_select")
    for _, seconds in ipairs({1 / 0, -1 / 0, 0 / 0, 1e300}) do
      sound:stop()
      sound:seek(seconds)
      t.ok(sound:tell() >= 0 and sound:tell() < 1 / 0, "before it plays")
      sound:play()
      t.ok(sound:tell() >= 0 and sound:tell() <= sound:getDuration(), "as it plays")
    end
  end},
}
