-- What the update of a busy town costs: 200 triggers, 40 characters, 10 followers, 20 chasers that are all after the
-- player, 300 wall shapes and 500 sorted children, with the player running along a wall; and the same twice over.
-- It needs the whole engine, so the case runner plays it: build/cases bench/town.lua
local aims = dofile("bench/common/aims.lua")
local ticks = 150
local street = 400  -- the y of the wall that the player runs along

local function buildTown(size)
  local world, walls = Game.world, Game.world.map.collision
  world.width, world.height = 4000 * size, 2000
  local function somewhere() return math.random(world.width), math.random(street + 60, world.height) end

  table.insert(walls, Hitbox(world, 0, street, world.width, 20))
  for i = 2, 300 * size do
    local x, y = somewhere()
    table.insert(walls, i % 10 == 0 and PolygonCollider(world, {{x, y}, {x + 40, y}, {x, y + 40}}) or Hitbox(world, x, y, 40, 40))
  end
  for _ = 1, 200 * size do
    local x, y = somewhere()
    world:spawnObject(Event(x, y, {40, 40})).onEnter = function() end
  end
  for _ = 1, 40 * size do world:spawnNPC("carrow", somewhere()) end
  for _ = 1, 20 * size do
    local x, y = somewhere()
    world:spawnObject(ChaserEnemy("marvi", x, y, {chase = true, chasing = true, chasespeed = 4}))
  end
  while #world.followers < 10 * size do world:spawnFollower("pellam") end
  while #world.children < 500 * size do world:spawnObject(Sprite("player/heart", somewhere())) end
end

local function measure(t, size)
  Mod.info.maxFollowers = 10 * size
  Game:load()
  buildTown(size)
  local update = aims.timeState(t, ticks)
  t.ok(Game.world.player.x > 1000 and Game.world.player.last_collided_y, "the player runs along the wall")
  return update
end

return {
  {name = "a town, and twice the town", state = "game", blind = true, run = function(t)
    for _, key in ipairs({"right", "down", "cancel"}) do t.press(key) end
    local once, twice = measure(t, 1), measure(t, 2)
    aims.report("the update of a town, in ticks", once, 0.1)
    aims.report("twice the town against the town", twice / once, 2.5)
  end},
}
