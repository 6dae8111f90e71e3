-- From the overworld into a game over, a shop, a legend or another load, and back to a party that walks.
local function walks(t)
  local player = Game.world.player
  local before = player.x
  t.tap("left", 3)
  return Game.state == "OVERWORLD" and player.x < before
end

local function registerStall()
  Registry.registerShop("stall", (Class(Shop, "stall")))
end

local function leaveStall(t)
  for _, key in ipairs({"up", "confirm"}) do t.tap(key) end
  t.waitFor(function() return not Game.shop end, "the shop is left", "confirm")
  t.ticks(30)
end

return {
  state = "game", blind = true,

  {name = "a bullet fells the party, the heart breaks where it was, and the game goes on from the quick save", run = function(t)
    local world = Game.world
    Game:saveQuick(200, 100)
    world.width = 2000
    world.player.x = 600
    world:setBattle(true)
    t.ticks(20)
    for _, member in ipairs(Game.party) do member:setHealth(15) end
    world:spawnBullet("player/heart", world.soul.x, world.soul.y)
    t.ticks(12)
    t.picture("outings_hit")
    t.eq({Game.party[3].health, #Game.stage:getObjects(DamageNumber), world.healthbar.animate_out}, {5, 3, false})

    t.waitFor(function() return Game.gameover end, "the second hit")
    t.ticks(2)
    t.picture("outings_over")
    t.near(Game.gameover.soul.x, 320, 6)
    t.near(Game.gameover.soul.y, world.soul.y, 6)
    t.eq({world.music.removed, world.stage}, {true})
    t.waitFor(function() return Game.state == "OVERWORLD" end, "the way back", "confirm")
    t.eq({Game.world.player.x, Game.party[3].health, Game.world:inBattle()}, {200, 100, false})
    t.ok(walks(t))
  end},

  {name = "a cutscene that ends the game, or loads it, leaves nothing locked", run = function(t)
    for _, finish in ipairs({function() Game.world:hurtParty(math.huge) end, function() Game:loadQuick() end}) do
      local world = Game.world
      Game:saveQuick()
      world:startCutscene(function(cutscene)
        cutscene:text("* Oh.")
        finish()
        cutscene:wait(10)
      end)
      t.waitFor(function() return Game.world ~= world end, "the new world", "confirm")
      t.ok(walks(t))
    end
  end},

  {name = "a shop is entered in the dark, and left to where its options say", run = function(t)
    registerStall()
    for _, row in ipairs({{nil, 320, "down"}, {{x = 100, y = 90, facing = "up"}, 100, "up"}}) do
      local world = Game.world
      world:shopTransition("stall", row[1])
      t.eq({world.state, Game.shop}, {"FADING"})
      t.waitFor(function() return Game.shop end, "the shop")
      t.ok(Game.fader.alpha > 0.8)
      t.ticks(20)
      t.eq({world.state, world.visible, Game.fader.alpha}, {"FADING", false, 0})
      leaveStall(t)
      t.eq({world.player.x, world.player.facing, world.visible, Game.fader.alpha}, {row[2], row[3], true, 0})
      t.ok(walks(t))
    end
  end},

  {name = "who dies in a doorway enters neither the shop nor the next room", run = function(t)
    registerStall()
    for _, transition in ipairs({"shopTransition", "mapTransition"}) do
      Game:saveQuick()
      Game.world[transition](Game.world, transition == "shopTransition" and "stall" or "empty")
      t.ticks(3)
      Game.world:hurtParty(math.huge)
      t.ticks(20)
      t.eq({Game.state, Game.shop, Game.fader.alpha}, {"GAMEOVER", nil, 0})
      t.waitFor(function() return Game.state == "OVERWORLD" end, "the way back", "confirm")
      t.ok(walks(t))
    end
  end},

  {name = "a silent room stays silent after a shop, a legend and a fade", run = function(t)
    local world = Game.world
    local function enterSilence()
      world.music:play("determination")
      world:mapTransition("empty")
      t.ticks(20)
    end
    for name, visit in pairs({
      shop = function()
        Game:enterShop(Shop())
        Game.shop:leaveImmediate()
      end,
      legend = function()
        Game:fadeIntoLegend(function() end, nil, {speed = 0.1})
        t.waitFor(function() return Game.state == "LEGEND" end)
        t.waitFor(function() return Game.state == "OVERWORLD" end)
      end,
      fade = function() world.fader:fadeIn({music = true}) end,
    }) do
      enterSilence()
      visit()
      t.ticks(2)
      t.eq({world.music:isPlaying(), world.music.volume}, {false, 1}, name)
    end
  end},

  {name = "music that faded out before a fight comes back with the picture, or after the fight", run = function(t)
    local music = Game.world.music
    for _, row in ipairs({{true, 0}, {nil, 0}, {true, 12}, {nil, 12}}) do
      local with_music, begins_early = table.unpack(row)
      music:play("AUDIO_DRONE")
      Game.world.fader:fadeOut({speed = 0.5, music = true})
      t.ticks(18 - begins_early)
      Game:encounter(Encounter(), false)
      Game.world.fader:fadeIn({speed = 0.2, music = with_music})
      t.ticks(20)
      t.eq(music:isPlaying(), false)
      Game.battle:returnToWorld()
      t.ticks(20)
      t.eq({music:isPlaying(), music.volume}, {true, 1}, Utils.dump(row))
    end
  end},

  {name = "one track plays at a time, and that of the map is back after a fight", run = function(t)
    local world = Game.world
    local function playing()
      local tracks = {}
      for _, music in ipairs(Music.getPlaying()) do table.insert(tracks, music.current) end
      return table.concat(tracks, " and ")
    end
    local function fight(onReturn)
      local encounter = Encounter()
      encounter.onReturnToWorld = onReturn
      Game:encounter(encounter, "ACTIONSELECT")
      t.ticks(2)
      t.eq(playing(), "battle")
      Game.battle:setState("TRANSITIONOUT")
      t.waitFor(function() return not Game.battle end, "the fight's end")
    end
    local function newShop(music)
      local shop = Shop()
      shop.shop_music = music
      return shop
    end
    -- What happens, and what plays then.
    for _, row in ipairs({
      {"a track begins behind a fade", "determination", function()
        world.fader:fadeOut({speed = 0.1, music = true})
        t.ticks(10)
        world.music:play("determination")
        fight()
      end},
      {"a fight in a shop without music", "AUDIO_DRONE", function() Game:enterShop(newShop()) fight() end},
      {"a fight in a shop with music", "determination", function() Game:enterShop(newShop("determination")) fight() end},
      {"a fight leads to a shop without music", "AUDIO_DRONE", function() fight(function() Game:enterShop(newShop()) end) end},
      {"a fight leads to a silent shop", "", function() fight(function() Game:enterShop(newShop("")) end) end},
      {"a fight in a legend", "AUDIO_DRONE", function() Game:startLegend(function(legend) legend:wait(5) end) fight() end},
    }) do
      world.music:play("AUDIO_DRONE")
      row[3]()
      t.ticks(2)
      t.eq(playing(), row[2], row[1])
      if Game.shop then Game.shop:leaveImmediate() end
      if Game.state == "LEGEND" then Game.legend:onFinish() end
      t.ticks(2)
      t.eq(playing(), world.music.current, row[1] .. ", and afterwards")
    end
  end},

  {name = "a cutscene sleeps through a shop and waits for a legend", run = function(t)
    registerStall()
    local steps = {}
    Game.world:startCutscene(function(cutscene)
      Game.world:shopTransition("stall")
      cutscene:wait(function() return Game.world.state == "GAMEPLAY" end)
      table.insert(steps, "shopped")
      Game:fadeIntoLegend(function(legend) legend:wait(0.5) end, nil, {speed = 0.2})
      cutscene:wait(function() return Game.state == "LEGEND" end)
      cutscene:wait(function() return Game.state == "OVERWORLD" end)
      table.insert(steps, "heard")
    end)
    t.ticks(40)
    t.eq({Game.state, steps}, {"SHOP", {}})
    leaveStall(t)
    t.waitFor(function() return #steps == 2 and Game.world.fader.alpha == 0 end, "the legend's end")
    t.ok(walks(t))
  end},
}
