-- An empty stage, for battles without a world around them and for the credits.
local Stage = Class(Map)

function Stage:load()
  Game.fader:fadeIn({alpha = 1, speed = 0.5})
end

return Stage
