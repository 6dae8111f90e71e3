return {
  {name = "a handler plays one track, and asking for it again changes nothing but its volume", run = function(t)
    local silent = Music()
    silent:play(nil, 0.2)
    t.eq({silent.volume, silent.started}, {1, false}, "without a track there is nothing to go on with")
    silent:remove()

    local music = Music("battle")
    t.near(music:getVolume(), 0.49, 1e-6, "all music, and this track")
    t.eq({music.current, music.started, music:isPlaying(), music:canResume()}, {"battle", true, true, false})
    local source = music.source
    t.ticks(3)
    music:play("battle", 0.5)
    t.ok(music.source == source and music:tell() > 0)
    t.near(source:getVolume(), 0.245, 1e-6)

    music:play("mod_menu", nil, 2)
    t.eq({music.current, music.volume, music.pitch, source:isPlaying()}, {"mod_menu", 0.5, 2, false})
    music:play("determination")
    t.eq(music.pitch, 1, "each track begins at its own pitch")

    music:pause()
    t.eq({music.started, music:canResume()}, {false, true})
    local place = music:tell()
    music:play()
    t.ok(music:isPlaying() and music:tell() >= place, "it goes on")
    music:play("nowhere")
    t.eq({music.current, music:isPlaying()}, {"determination", true})

    music:remove()
    music:play("battle")
    t.eq({music.removed, music.source, music.started}, {true, nil, false})
    t.eq(#Music.getAll(), 0)
  end},

  {name = "a fade lasts as long as it is told, and calls back once", run = function(t)
    local music, calls = Music("battle"), 0
    music:fade(0, 1, function(who) calls = calls + (who == music and 1 or 100) end)
    t.ticks(15)
    t.near(music.volume, 0.5, 1e-6)
    t.eq(calls, 0)
    t.ticks(20)
    t.eq({music.volume, calls, music:isPlaying()}, {0, 1, true})

    music:fade(0, 1, function() calls = calls + 1 end)
    t.ticks(5)
    t.eq(calls, 1, "it is there already")
    music:setVolume(0.1)
    t.ticks(5)
    t.eq({music.volume, calls}, {0, 2}, "and comes back there")
    music:fade(1, 0)
    t.ticks(5)
    t.eq(music.volume, 0, "no speed, no fade")
  end},

  {name = "what follows a fade-out that was cut short is as loud as what was before it", run = function(t)
    for name, follow in pairs({
      another = function(music) music:play("determination") end,
      same = function(music) music:play("battle") end,
      again = function(music)
        music:stop()
        music:resume()
      end,
    }) do
      local music = Music("battle", 0.8)
      music:fade(0, 1)
      t.ticks(5)
      music:fade(0, 1)
      t.ticks(5)
      follow(music)
      t.ticks(30)
      t.eq({music.volume, music:isPlaying()}, {0.8, true}, name)
      music:fade(0.2, 1)
      t.ticks(5)
      follow(music)
      t.eq(music.volume, 0.2, name .. ", at the volume that the fade led to")
      music:remove()
    end
  end},

  {name = "factors reach what plays within a tick, and leaving a mod silences all", run = function(t)
    Music.clear()
    local music, silent = Music("mod_menu"), Music()
    MUSIC_VOLUMES.mod_menu, MUSIC_PITCHES.mod_menu = 0.5, 2
    t.ticks(1)
    t.near(music.source:getVolume(), 0.35, 1e-6)
    t.eq({music.source:getPitch(), silent.source}, {2, nil})
    t.eq({Music.getAll(), Music.getPlaying()}, {{music, silent}, {music}})
    Music.stop()
    t.eq({#Music.getAll(), #Music.getPlaying()}, {2, 0})
    music:play()
    Music.clear()
    t.eq({#Music.getAll(), music:isPlaying(), music.removed}, {0, false, false})
    t.eq(Music("nowhere").current, "nowhere")
  end},
}
