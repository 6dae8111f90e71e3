-- A wave is the enemies' turn: for five seconds (`self.time`) the player steers the soul through its bullets.
-- This one sends them in from the right.
local Basic, super = Class(Wave)

-- The arena has opened, and the soul is in it.
function Basic:onStart()
  -- Three times a second, until the wave ends.
  self.timer:every(1 / 3, function()
    -- Just outside the screen, at any height of the arena.
    local x = SCREEN_WIDTH + 20
    local y = Utils.random(Game.battle.arena.top, Game.battle.arena.bottom)

    -- A file of scripts/battle/bullets, then what its `init` takes. 180 degrees is to the left.
    local bullet = self:spawnBullet("smallbullet", x, y, math.rad(180), 8)

    -- Bullets outside the screen are cleared away, but this one has yet to come in.
    bullet.remove_offscreen = false
  end)
end

return Basic
