-- How far the player gets to the right in each of the next ticks.
local function strides(t, count)
  local player, all = Game.world.player, {}
  for i = 1, count do
    local before = player.x
    t.ticks()
    all[i] = player.x - before
  end
  return all
end

local function sign(x, y, answer, asked)
  local event = Game.world:spawnObject(Event(x, y, {20, 20}))
  function event:onInteract(_, facing)
    table.insert(asked, self.x .. facing)
    return answer
  end
end

local function runsAt(speeds)
  return function(t)
    t.press("right")
    t.eq(strides(t, 1), {speeds[1]})
    t.press("cancel")
    local run = strides(t, 62)
    t.eq({run[1], run[11], run[12], run[61], run[62]}, {speeds[2], speeds[2], speeds[3], speeds[3], speeds[4]})
  end
end

return {
  state = "game", blind = true,

  {name = "a run gets faster in steps", run = runsAt({4, 6, 8, 9})},
  {name = "and faster still in the light world", state = "light", run = runsAt({6, 8, 10, 12})},

  {name = "a run survives two idle frames, but no third and no wall", run = function(t)
    local player = Game.world.player
    t.press("cancel")
    t.tap("right", 15)
    t.ticks()
    t.eq(player.run_timer, 15)
    t.ticks()
    t.eq(player.run_timer, 0)
    table.insert(Game.world.map.collision, Hitbox(Game.world, player.x + 100, 0, 20, 480))
    t.press("right")
    t.ticks(20)
    t.eq({player.run_timer, player.last_collided_x}, {0, true})
  end},

  {name = "autoRun turns the key round, and forcing wins over both", run = function(t)
    local player = Game.world.player
    local setting <close> = setmetatable({}, {__close = function() Vantora.Config.autoRun = false end})
    Vantora.Config.autoRun = true
    t.press("right")
    t.eq(strides(t, 1), {6})
    t.press("cancel")
    t.eq(strides(t, 1), {4})
    player.force_run = true
    t.eq(strides(t, 1), {9})
    player.force_walk = true
    t.press("left")
    t.eq(strides(t, 1), {-4})
    player.hurt_timer = 3
    t.eq(strides(t, 3), {0, 0, -4})
  end},

  {name = "confirm asks the nearest thing in reach first, and rests after an answer", run = function(t)
    local player, asked = Game.world.player, {}
    sign(355, 220, true, asked)
    sign(340, 220, false, asked)
    sign(270, 220, true, asked)
    player:setFacing("right")
    t.tap("confirm")
    t.eq(asked, {"340right", "355right"})
    t.tap("confirm")
    t.eq(#asked, 2)
    t.ticks(3)
    player:setFacing("left")
    t.tap("confirm")
    t.eq(asked[3], "270left")
  end},

  {name = "followers walk the trail 0.4 seconds apart, and stand when the player does", run = function(t)
    local player, first, second = Game.world.player, table.unpack(Game.world.followers)
    t.tap("right", 40)
    t.ticks(20)
    t.near(first.x, player.x - 48, 1e-6)
    t.near(second.x, player.x - 96, 1e-6)
    t.eq({first.facing, first.sprite.walking, second.index}, {"right", false, 2})
    t.tap("up", 18)
    t.near(first.y, player.y + 48, 1e-6)
    t.near(second.x, player.x - 24, 1e-6)
    t.eq({first.facing, second.facing}, {"up", "right"})
    t.tap("left", 150)
    t.ok(#player.history <= 122 and #second.history <= 122, "the trail is cut")
  end},

  {name = "followers slide where the player slid, also after it has stopped", run = function(t)
    local player, first, second = Game.world.player, table.unpack(Game.world.followers)
    t.press("up")
    player:setState("SLIDE", false, true)
    t.ticks(5)
    t.eq({player.y, player.slide_sound:isPlaying(), first.state}, {240 + 5 * 16, true, "WALK"})
    t.release("up")
    player:setState("WALK")
    t.ticks(3)
    t.eq({player:isMovementEnabled(), player.sprite.anim}, {false, "slide"})
    t.ticks()
    t.eq({player:isMovementEnabled(), player.slide_sound:isPlaying()}, {true, false})
    t.waitFor(function() return second.state == "SLIDE" end)
    t.ticks(30)
    t.eq({first.y, second.y, first.state, second.state}, {player.y, player.y, "WALK", "WALK"})
  end},

  {name = "detached followers stay, and walk back to their places", run = function(t)
    local world, first = Game.world, Game.world.followers[1]
    world.player:alignFollowers("down", 100, 200)
    world:attachFollowersImmediate()
    t.near(first.y, 152, 1e-6)
    t.near(world.followers[2].y, 104, 1e-6)
    world:attachFollowers()
    t.eq(first.returning, false, "it is there already")

    world:detachFollowers()
    first:move(-30, -11)
    world:attachFollowers()
    t.ticks(2)
    t.near(first.y, 152, 1e-6)
    t.ticks(3)
    t.eq({first.x, first.returning, first.following}, {100, true, false})
    t.ticks()
    t.eq({first.facing, first.returning, first.following}, {"down", false, true})
  end},

  {name = "after interpolating, a follower sets out from where it stands", run = function(t)
    local player, first = Game.world.player, Game.world.followers[1]
    first:setPosition(320, 120)
    player:interpolateFollowers()
    t.ticks(5)
    t.eq(first.y, 120)
    t.tap("right", 6)
    t.near(first.y, 180, 1e-6)
    t.eq(first.facing, "down")
  end},

  {name = "a follower blushes after five seconds under the player's eyes", run = function(t)
    local player, first = Game.world.player, Game.world.followers[1]
    first:setActor("tolan")
    first.actor.can_blush = true
    first.x = player.x + 10
    player:setFacing("right")
    t.near(t.waitFor(function() return first.sprite.sprite == "walk_blush" end), 150, 1)
    t.tap("left")
    t.eq({first.blushing, first.sprite.sprite}, {false, "walk"})
  end},

  {name = "a mod's player gets states of its own, and the world bears its removal", run = function(t)
    local Floating, super = Class(Player)
    function Floating:init(...)
      super.init(self, ...)
      self.state_manager:addState("FLOAT", {update = function(player) player:move(0, -1) end})
    end
    Player = Floating
    Game.world:loadMap("empty")
    local player = Game.world.player
    player:setState("FLOAT")
    t.ticks(20)
    t.eq({player.y, Game.world.followers[1].state}, {220, "WALK"})

    player:remove()
    Game.world:spawnObject(ChaserEnemy("tolan", 300, 240, {chasing = true}))
    Game.world:setBattle(true)
    t.tap("confirm")
    t.eq(Game.world.player, nil)
    Game.world:attachFollowers()
    Game.world:showText("* Anybody there?")
    t.waitFor(function() return not Game.world:hasCutscene() end, "the text", "confirm")
  end},

  {name = "a battle area brings the soul out, and only then do bullets hurt", run = function(t)
    local world, leader = Game.world, Game.party[1]
    local health = leader.health
    t.ticks()
    local bullets = {}
    for i = 1, 2 do
      bullets[i] = world:spawnBullet("player/heart", world.soul.x, world.soul.y)
      bullets[i].destroy_on_hit = i == 2
    end
    t.ticks(3)
    t.eq({leader.health, world.soul.alpha, bullets[2].parent}, {health, 0, world})

    table.insert(world.map.battle_areas, Hitbox(world, 0, 0, 640, 480))
    t.ticks(2)
    t.eq({leader.health, bullets[1].parent, bullets[2].parent}, {health - 10, world})
    t.ticks(36)
    t.eq({leader.health, world.player.battle_alpha, world.player.outlinefx.amount}, {health - 10, 0.8, 0.8})
    t.ticks(5)
    t.eq({leader.health, world.healthbar.animate_out}, {health - 20, false})
  end},

  {name = "a bullet passes through feet, and goes 100 pixels beyond the map", run = function(t)
    local world = Game.world
    world:setBattle(true)
    world.followers[1].x = 50
    local bullet = world:spawnBullet("player/heart", 50, 235)
    bullet.destroy_on_hit = true
    t.ticks(2)
    bullet.x = -100
    t.ticks(2)
    t.eq(bullet.parent, world)
    bullet.x = -100.5
    t.ticks(2)
    t.eq(bullet.parent, nil)

    local Spark = Class(WorldBullet, "spark")
    Registry.registerWorldBullet("spark", Spark)
    t.eq({Class(Spark)():isBullet("spark"), bullet:isBullet("spark"), Spark():isBullet("none")}, {true, false, false})
  end},
}
