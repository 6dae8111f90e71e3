-- Every music handler that lives, in the order in which they were made.
local handlers = {}

-- Music(id, volume, pitch) makes a handler, and Music.lib holds what all of them can do.
Music = setmetatable({lib = MusicHandler}, {__call = function(self, ...) return self.new(...) end})

function Music.new(music, volume, pitch)
  local handler = MusicHandler()
  table.insert(handlers, handler)
  if music then
    handler.current, handler.volume, handler.pitch = music, volume or 1, pitch or 1
    handler:play(music, volume, pitch)
  end
  return handler
end

function Music.update()
  for _, handler in ipairs(Music.getAll()) do handler:advance() end
end

-- Silences them, and they can play again.
function Music.stop()
  for _, handler in ipairs(Music.getPlaying()) do handler.source:stop() end
end

function Music.clear()
  for _, handler in ipairs(handlers) do
    if handler.source then handler.source:stop() end
  end
  handlers = {}
end

function Music.getAll() return handlers end

function Music.getPlaying()
  local playing = {}
  for _, handler in ipairs(handlers) do
    if handler:isPlaying() then table.insert(playing, handler) end
  end
  return playing
end

-- A handler that was removed.
function Music.forget(handler)
  for i, other in ipairs(handlers) do
    if other == handler then return table.remove(handlers, i) end
  end
end
