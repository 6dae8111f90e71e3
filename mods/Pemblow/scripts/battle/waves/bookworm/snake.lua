-- A snake hunts apples in and around the arena, and grows with each. The soul may get there first.
local Snake, super = Class(Wave)

local cell = 32

function Snake:init()
  super.init(self)
  self.time = 8
  self:setArenaSize(192, 128)
end

function Snake:onStart()
  local arena = Game.battle.arena
  self:spawnApple()
  self:spawnBullet("bookworm/snake", arena.x, arena.y + 128)
end

function Snake:spawnApple()
  local arena = Game.battle.arena
  if not arena then return end
  local x, y = arena.x + Random.whole(-192, 192), arena.y + Random.whole(-128, 128)
  return self:spawnBullet("bookworm/apple", Utils.floor(x, cell), Utils.floor(y, cell))
end

-- One that was removed in this tick still counts. That ends the chain of replacements when the wave is cleared.
function Snake:findApple(other_than)
  for _, bullet in ipairs(self.bullets) do
    if bullet.name == "Apple" and bullet ~= other_than then return bullet end
  end
end

return Snake
