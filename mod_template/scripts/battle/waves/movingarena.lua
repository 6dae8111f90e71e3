-- The arena swings up and down, with spikes on its ceiling and its floor.
local MovingArena, super = Class(Wave)

function MovingArena:init()
  super.init(self)

  -- Fields of your own are simply set. This one counts the seconds.
  self.siner = 0
end

function MovingArena:onStart()
  local arena = Game.battle.arena

  -- Spawned TO the arena, they move with it, and their place counts from its top left corner.
  self:spawnBulletTo(arena, "arenahazard", arena.width / 2, 0, 0)
  self:spawnBulletTo(arena, "arenahazard", arena.width / 2, arena.height, math.rad(180))

  self.arena_start_x = arena.x
  self.arena_start_y = arena.y
end

-- In every tick. DT is the length of the tick in seconds: count with it, and the wave is as fast at any frame rate.
function MovingArena:update()
  self.siner = self.siner + DT

  -- A sine goes back and forth between -1 and 1.
  local offset = 60 * math.sin(1.5 * self.siner)
  Game.battle.arena:setPosition(self.arena_start_x, self.arena_start_y + offset)

  super.update(self)
end

return MovingArena
