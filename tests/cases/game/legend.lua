local function inWorld() return Game.state == "OVERWORLD" end

return {
  state = "game", blind = true,

  {name = "slides come and go in steps, and the world comes back after the script", run = function(t)
    local scene
    Registry.registerLegendCutscene("tales", {moon = function(cutscene, ...)
      scene = cutscene
      t.eq(select("#", ...), 0)
      cutscene:pause()
    end})
    Game:fadeIntoLegend("tales.moon", {music = "determination", music_volume = 0.5})
    t.waitFor(function() return scene end, "the legend begins")
    local legend = Game.legend
    t.eq({Game.state, Game.lock_movement, legend.music.volume, legend.music:isPlaying()}, {"LEGEND", true, 0.5, true})
    t.eq(Game.world.fader.alpha, 1, "a legend may have no pictures")
    t.picture("legend_1")

    local old, older = scene:slide("ui/shop/bg_grommet"), scene:slide("player/heart")
    old:setScale(2)
    scene:setSpeed(0.25)
    local slow = scene:text("Long ago,\n月亮落进了井里。", "left")
    scene:setSpeed(2)
    local fast = scene:text("So they say.", "text_prince")
    t.eq({slow.state.speed, fast.state.speed, slow.x, slow.y, slow.state.typing_sound}, {0.25, 2, 160, 320})
    t.ticks(12)
    t.picture("legend_2")
    t.eq(old.alpha, 0.5)
    t.tap("confirm")
    t.tap("cancel", 20)
    t.eq({old.alpha, slow:isTyping(), fast:isTyping(), legend.fader.state}, {1, true, false, "NONE"})
    t.ticks(50)
    t.picture("legend_3")

    scene:removeSlides()
    scene:removeText()
    local new = scene:slide("party/pellam/dark/walk/down")
    new:setScale(6)
    new.x = 260
    t.ticks()
    t.eq({old.alpha, older.alpha, new.alpha, slow.parent}, {0.5, 0.5, 0})
    t.ticks(20)
    t.picture("legend_4")
    t.eq({#legend.slides, new.alpha, older.parent}, {1, 1})

    scene:resume()
    t.ticks(30)
    t.picture("legend_5")
    t.near(t.waitFor(inWorld), 30, 2)
    t.ticks(30)
    t.picture("legend_6")
    t.eq({Game.lock_movement, legend.music.removed, #Game.stage:getObjects(DialogueText)}, {true, true, 0})
    t.ticks(32)
    t.eq({Game.lock_movement, Game.world.fader.alpha}, {false, 0})
  end},

  {name = "skipping hurries the closing fade, and finishes once", run = function(t)
    local finishes = {}
    Utils.hook(Legend, "onFinish", function(orig, self, skip)
      table.insert(finishes, skip)
      orig(self, skip)
    end)
    Game:startLegend(function(cutscene) cutscene:text("At once.", "left") end, {can_skip = true})
    t.eq(#Game.stage:getObjects(DialogueText), 1)
    t.ticks(30)
    t.tap("confirm")
    t.near(t.waitFor(inWorld), 14, 2)
    t.ticks(60)
    t.eq(finishes, {true})
  end},

  {name = "nobody who lets go of the player on the way into a legend lets them walk", run = function(t)
    local world = Game.world
    local player = world.player
    for name, hold in pairs({
      block = function()
        local block = world:spawnObject(PushBlock(player.x - 20, player.y - 100, {40, 40}, {inputlock = true}))
        block:onPush("up")
        return block
      end,
      chaser = function()
        local chaser = world:spawnObject(ChaserEnemy("tolan", player.x, player.y, {encounter = Encounter()}))
        chaser:onCollide(player)
        return chaser
      end,
      scene = function() return world:startCutscene(function(cutscene) cutscene:wait(0.1) end) end,
    }) do
      local holder = hold()
      t.eq(Game.lock_movement, true, name)
      Game:fadeIntoLegend(function() end, nil, {speed = 0.5})
      t.ticks(8)
      if holder.parent then holder:remove() end
      t.eq({Game.state, Game.lock_movement}, {"OVERWORLD", true}, name)
      t.waitFor(function() return not Game.lock_movement end, "the legend's end")
      t.eq({Game.state, world.fader.alpha, world.encountering_enemy}, {"OVERWORLD", 0, false}, name)
    end
  end},

  {name = "a world cutscene keeps the player still afterwards", run = function(t)
    Game.world:startCutscene(function(cutscene)
      Game:startLegend(function() Game.legend:onFinish() end)
      cutscene:pause()
    end)
    t.ticks(70)
    t.eq({Game.state, Game.lock_movement}, {"OVERWORLD", true})
  end},

  {name = "a battle or a shop beneath it gets the keys back", run = function(t)
    local function stateAfterLegend()
      Game:startLegend(function() end)
      t.waitFor(function() return Game.state ~= "LEGEND" end, "the legend's end")
      return Game.state
    end
    Game:enterShop(Shop())
    t.eq(stateAfterLegend(), "SHOP")
    Game.shop:leaveImmediate()
    t.ticks(30)
    Game:startLegend(function(legend)
      legend:wait(0.1)
      Game:enterShop(Shop())
    end)
    t.waitFor(function() return not Game.legend.stage end, "the end beneath the shop")
    t.eq({Game.state, Game.fader.alpha}, {"SHOP", 0})
    Game.shop:leaveImmediate()

    local encounter = Encounter()
    encounter:addEnemy(EnemyBattler("tolan"))
    Game:encounter(encounter, "ACTIONSELECT")
    t.eq(stateAfterLegend(), "BATTLE")
  end},

  {name = "a script waits for a place in the music, or for that time without any", run = function(t)
    for _, music in ipairs({"determination", false}) do
      local done
      Game:startLegend(function(cutscene)
        cutscene:wait(0.5)
        cutscene:musicWait(1)
        done = true
      end, {music = music or nil})
      t.near(t.waitFor(function() return done end), 30, 2)
    end
  end},

  {name = "mistakes are named", run = function(t)
    Registry.registerLegendCutscene("tales", {moon = function() end})
    t.fails(function() Game:startLegend() end, "Attempt to start nil cutscene")
    t.fails(function() Game:startLegend("tales") end, "No cutscene found: tales")
    t.fails(function() Game:startLegend(function(cutscene) cutscene:text("Hm.", "lfet") end) end,
      'no text position "lfet". There are: far_left')
  end},
}
