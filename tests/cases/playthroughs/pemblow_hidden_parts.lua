-- The hidden fight off its main road: what no wave reaches, missing people, lost fights and crowded endings.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function beginFight(t, name, without)
  pemblow.begin(t, name)
  t.ticks(2)
  Game.world:stopCutscene()
  Game.world:loadMap("eternal orvessa arena")
  if without then Game:removePartyMember(without) end
  Game:encounter("eternal orvessa", "ACTIONSELECT")
  t.waitFor(function() return Game.battle.battle_ui.animation_done end, "the panel")
  return Game.battle.enemies[1]
end

local function beginWave(t, wave)
  Game.battle:setState("DEFENDINGBEGIN", {wave})
  battles.reach(t, "DEFENDING")
  return Game.battle.waves[1]
end

return {
  mod = "pemblow", blind = true,

  {name = "rockets pass the shield", run = function(t)
    beginFight(t, "rockets")
    local hits = 0
    Utils.hook(GreenSoul, "onDamage", function(_, _, bullet)
      if bullet:isBullet("eternal orvessa/rocket") then hits = hits + 1 end
    end)
    t.eachTick = pemblow.shieldBearer(t)
    pemblow.film(t, "wave", 12)
    beginWave(t, "eternal_orvessa/rockets")
    battles.reach(t, "ACTIONSELECT")
    t.ok(hits > 0)
    pemblow.finish(t)
  end},

  {name = "the mirrors' bolts arrive from above and from below, and the shield stops the unseen ones too", run = function(t)
    beginFight(t, "mirrors")
    local blocked = {}
    Utils.hook(GreenSoulShield, "block", function(block, shield, bullet)
      if not bullet.sprite then blocked[bullet.y < Game.battle.soul.y and "above" or "below"] = true end
      return block(shield, bullet)
    end)
    t.eachTick = pemblow.shieldBearer(t)
    beginWave(t, "eternal_orvessa/mirrors")
    pemblow.film(t, "wave", 12)
    battles.reach(t, "ACTIONSELECT")
    t.eq(blocked, {above = true, below = true})
  end},

  {name = "a bouncing bolt takes two blocks; lamp and stick stand still", run = function(t)
    local boss = beginFight(t, "props")
    local wave = beginWave(t, Wave())
    local soul = Game.battle.soul
    local lamp, stick = wave:spawnBullet("eternal orvessa/light", 200, 100), wave:spawnBullet("eternal orvessa/stick", 200, 100)
    local bolt = wave:spawnBullet("eternal orvessa/bounce_bolt", soul.x, soul.y - 120)
    boss:cam_flash()
    pemblow.film(t, "wave", 6)
    t.waitFor(function() return bolt.physics.speed < 0 end, "the bounce")
    t.ticks(10)
    t.ok(bolt.parent and bolt.y < soul.y - 60, "thrown back")
    t.waitFor(function() return not bolt.parent end, "the second block")
    t.eq({soul.inv_timer, lamp.y, stick.y}, {0, 100, 470})
    pemblow.finish(t)
  end},

  {name = "bounce waves that nobody chose run out", run = function(t)
    local boss = beginFight(t, "nobody")
    for _, id in ipairs({"eternal_orvessa/bounce", "eternal_orvessa/bounce_hard"}) do
      local wave = beginWave(t, id)
      boss.selected_wave, wave.time = nil, 1
      t.ticks(25)
      t.eq(#wave.bullets, 0)
      battles.reach(t, "ACTIONSELECT")
    end
  end},

  {name = "the night train brings its shield into another fight, and birds need no camera", run = function(t)
    pemblow.begin(t, "stray_train")
    t.ticks(2)
    Game.world:stopCutscene()
    Game:encounter("bookworm n scribblor", "ACTIONSELECT")
    Utils.hook(Battle, "hurt", function() return {} end)
    beginWave(t, "eternal_orvessa/final")
    t.ok(Game.battle.soul.shield)
    battles.reach(t, "ACTIONSELECT")
    beginWave(t, "orvessa/flash")
    battles.reach(t, "ACTIONSELECT")
  end},

  {name = "a game over on the night train breaks the heart in sight", run = function(t)
    for _, no_hits in ipairs({false, true}) do
      beginFight(t, "off_the_train")
      Mod._options.values[5] = tostring(no_hits)
      beginWave(t, "eternal_orvessa/final")
      if no_hits then
        t.waitFor(function() return Game.gameover end, "a bolt")
      else
        t.ticks(30 * 4)
        Game.battle:hurt(999, true, "ALL")
      end
      local x, y = Game.gameover.soul:getPosition()
      t.ok(Utils.between(x, 0, SCREEN_WIDTH) and Utils.between(y, 0, SCREEN_HEIGHT), ("it breaks at %.0f, %.0f"):format(x, y))
    end
  end},

  {name = "a member who isn't there has no X-actions", run = function(t)
    beginFight(t, "two", "marvi")
    t.eq(#Game.battle.xactions, 2)
  end},

  {name = "a carousel never reaches pitch 0, and a game over silences it and leads back to the theatre", run = function(t)
    pemblow.begin(t, "lost")
    pemblow.choose(t, "隐藏BOSS战")
    Game.world:loadMap("eternal orvessa arena")
    Game:encounter("eternal orvessa", "ACTIONSELECT")
    local rolls = beginWave(t, "eternal_orvessa/carousel_hard").rolls
    local sounds = {rolls[1].sfx, rolls[2].sfx}
    for _ = 1, 75 do
      t.ticks()
      t.ok(sounds[1]:isPlaying() and sounds[1]:getPitch() > 0.04)
    end
    for _, member in ipairs(Game.party) do member.health = 1 end
    pemblow.loseAndRetry(t)
    t.eq({sounds[1]:isPlaying(), sounds[2]:isPlaying()}, {false, false})
    t.eq({Game.world.map.id, Game.world.player.y, #Game.world.map.fg.children}, {"abandoned_scene", 200, 2})
    Game.world.map:startBG()
    pemblow.film(t, "turning", 10)
    t.ticks(30)
    pemblow.finish(t)
  end},

  {name = "a spell that freezes others brings her end", run = function(t)
    local boss = beginFight(t, "frozen")
    boss:hurt(boss.health, Game.battle.party[1], function() boss:freeze() end)
    pemblow.readUntil(t, function() return not Game.battle end, "the dream's end")
    t.eq(boss.ending, "fight")
  end},

  {name = "her end takes the place of a scene in whose middle the fight began", run = function(t)
    local boss = beginFight(t, "midst")
    Game.world:startCutscene(function(cutscene) cutscene:wait(600) end)
    boss:freeze()
    pemblow.readUntil(t, function() return not Game.battle end, "the dream's end")
    t.eq(Game.world.cutscene.id, "eternal_orvessa_end.fight")
  end},

  {name = "the first of several ends in one turn counts, and nothing else of the turn happens", minutes = 8, run = function(t)
    for _, case in ipairs({
      {"mercy", {"act", 1, "曝光"}, {"fight", 1}, {"defend"}},
      {"mercy", {"act", 1, "曝光"}, {"magic", "曝光", 1}, {"magic", "曝光", 1}},
      {"mercy", {"fight", 1}, {"magic", "曝光", 1}, {"fight", 1}},
      {"fight", {"fight", 1}, {"magic", 2, 1}, {"defend"}},
    }) do
      local boss = beginFight(t, "crowded")
      boss.health, boss.mercy = 1, 98
      Game:setTension(100)
      for member = 2, 4 do battles.choose(t, table.unpack(case[member])) end
      t.waitFor(function() return boss.ending end, "her end, before a text is read")
      pemblow.readUntil(t, function()
        t.ok(not Game.battle or not Game.battle.arena and not Game.battle.battle_ui.attacking, "the turn doesn't go on")
        return not Game.battle
      end, "the dream's end")
      t.eq({boss.ending, Game.world.map.id}, {case[1], "abandoned_scene"})
    end
    pemblow.finish(t)
  end},
}
