-- All of Pemblow that no road leads to: each map is entered, each scene played, and each battle fought to an end.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function count(class) return #Game.stage:getObjects(class) end
local function bullets(id) return Utils.filter(Game.stage:getObjects(Bullet), function(bullet) return bullet.id == id end) end
local function isSceneOver() return not Game.world:hasCutscene() end
local function isOver() return not Game.battle end

local function partyIds()
  local ids = {}
  for i, member in ipairs(Game.party) do ids[i] = member.id end
  return ids
end

local function isPlaying(track)
  return Utils.any(Music.getPlaying(), function(music) return music.current == track end)
end

local function talkTo(t, id)
  local other = Game.world:getCharacter(id)
  Game.world.player:setPosition(other.x, other.y + 30)
  Game.world.player:setFacing("up")
  t.tap("confirm")
  t.ok(Game.world:hasCutscene(), id .. " speaks")
end

-- An event that no map of the game places.
local function place(kind, x, y, properties)
  local data = {x = x, y = y, width = 40, height = 40, center_x = x + 20, center_y = y + 20, properties = properties or {}}
  return Game.world:spawnObject(Registry.createEvent(kind, data))
end

-- --- turns of a battle

local function spare(t)
  while pemblow.isChoosing() do battles.choose(t, "spare", 1) end
end

local function attack(t)
  while pemblow.isChoosing() do battles.choose(t, "fight", Utils.getIndex(Game.battle.enemies_index, Game.battle.enemies[1])) end
  battles.strike(t)
end

local function playOut(t)
  pemblow.readUntil(t, function() return isOver() or pemblow.isChoosing() end, "the next turn")
end

-- The party defends until every wave of every enemy has run. Answers those of each turn.
local function seeAllWaves(t)
  local unseen, turns = {}, {}
  for _, enemy in ipairs(Game.battle:getActiveEnemies()) do Utils.merge(unseen, enemy.waves) end
  while #unseen > 0 do
    for _, enemy in ipairs(Game.battle.enemies) do
      local fresh = Utils.filter(enemy.waves, function(id) return Utils.containsValue(unseen, id) end)
      if #enemy.waves > 2 then enemy.wave_override = fresh[1] end  -- no waiting for chance
    end
    battles.defend(t)
    pemblow.readUntil(t, function() return battles.isIn("DEFENDING") end, "the waves")
    local ids = {}
    for i, wave in ipairs(Game.battle.waves) do ids[i] = wave.id end
    Utils.filterInPlace(unseen, function(id) return not Utils.containsValue(ids, id) end)
    table.insert(turns, ids)
    playOut(t)
    t.eq(count(Bullet), 0, "bullets left over from " .. ids[1])
  end
  for _, enemy in ipairs(Game.battle.enemies) do enemy.wave_override = nil end
  return turns
end

-- Weakened, the enemies soon fall or give in, and the test needn't sit through many more waves.
local function win(t, turn)
  for _, enemy in ipairs(Game.battle.enemies) do
    if turn == spare then enemy.mercy = math.max(enemy.mercy, 100 - enemy.spare_points) else enemy.health = 1 end
  end
  while not isOver() do
    turn(t)
    playOut(t)
  end
end

-- --- the table. A row enters its `map` with its `party`, begins its `encounter`, and then runs.

local rows = {
  -- maps and their events

  {name = "fountain", map = "fountain", run = function(t) t.ok(Game.world.player:getFX("shadow"), "a shadow") end},
  {name = "playhouse", map = "merryplayhouse_test", spawn = {400, 400}},
  {name = "cliff", map = "hearthgrove_1", spawn = {320, 240}},
  {name = "meeting", map = "curly_meeting", spawn = {320, 280}},
  {name = "sewer", map = "sewer_1", spawn = {620, 240}, run = function(t) t.ok(isPlaying("deep waters"), "its music") end},

  {name = "pipes", map = "curly machine", spawn = {320, 240}, run = function(t)
    local before, most = count(Sprite), 0
    for _ = 1, 30 * 5 do
      t.ticks()
      most = math.max(most, count(Sprite))
    end
    t.ok(Utils.between(most - before, 8, 49), "smoke comes and goes")
  end},

  {name = "waves", map = "hearthgrove_test", spawn = {480, 480}, run = function(t)
    t.eq(count(WorldBullet), 0, "the speaker is silent outside the battle area")
    Game.world.player:setPosition(420, 780)
    t.waitFor(function() return count(WorldBullet) > 0 end, "a wave")
    local wave = Game.stage:getObjects(WorldBullet)[1]
    t.waitFor(function() return not wave.parent end, "its leaving the map")
    t.eq({Utils.tableLength(wave.collided), wave.x < 0, wave.y < 880}, {2, true, true}, "turned twice")
    Game.world.player:setPosition(480, 480)
    t.waitFor(function() return count(WorldBullet) == 0 end, "silence")
    t.near(Game.world:getEvent("reflector").scale_x, 2, 0.01)

    local balloon = Game.world:getEvent("ballon")
    Game.world.followers[1]:setPosition(balloon.x, balloon.y)
    t.ticks(20)
    t.eq({Game.world.player.state, balloon.parent}, {"BALLON"}, "a follower has brushed the balloon")
  end},

  {name = "events", map = "hearthgrove_1", run = function(t)
    local player, lamp = Game.world.player, place("lamp_emitter", 420, 200)
    t.ticks(30 * 6)
    t.ok(Utils.between(#lamp.children, 8, 16), "motes come and go")

    local balloon = place("worldbullet", player.x - 20, player.y - 40)
    t.ticks(10)
    t.eq({player.sprite.anim, player.state, balloon.parent}, {"ballon", "WALK"})

    local fired = 0
    for visit = 1, 2 do
      local area = place("long_script", player.x - 20, player.y - 20, {cutscene = function() fired = fired + 1 end, setflag = "seen"})
      area.unique_id = "area"
      t.ticks(5)
      t.eq({fired, Game:getFlag("seen"), area:getFlag("used_once", false), area.parent}, {visit, true, false})
    end
  end},

  -- scenes

  {name = "marn", map = "marn", spawn = {80, 112}, pages = 10, run = function(t)
    talkTo(t, "marn")
    pemblow.readUntil(t, function() return isPlaying("findher") end, "her tune")
  end},

  {name = "witchdoctor", map = "test", spawn = {320, 240}, pages = 20, run = function(t)
    talkTo(t, "witchdoctor")
    pemblow.readUntil(t, isSceneOver, "the end")
    for _, key in ipairs({"left", "confirm", "menu", "cancel"}) do t.tap(key) end
    t.ticks(45)
    t.eq({Game.world.player, Game.world:getCharacter("witchdoctor")}, {})
  end},

  {name = "scream", map = "curly_meeting", run = function(t)
    local curly = Game.world:spawnNPC("curly", 420, 280)
    local looks = curly.sprite.sprite
    Game.world:startCutscene("shadowmen_scream", curly)
    t.ticks(5)
    t.eq({curly.sprite.sprite, isSceneOver()}, {looks, true}, "who can't scream stays as he is")
    local shadowman = Game.world:spawnNPC("shadowmen", 200, 280, {cutscene = "shadowmen_scream"})
    shadowman:onInteract(Game.world.player, "left")
    t.ticks(5)
    t.eq(shadowman.sprite.sprite, shadowman.actor.animations.scream[1])
  end},

  {name = "sky", map = "selkira battle", party = {"tolan", "marvi"}, pages = 9, run = function(t)
    Game.world.music:play("findher")
    Game.world:startCutscene("selkira/battle")
    pemblow.readUntil(t, function() return t.pages == 9 end, "her last word")
    pemblow.film(t)
    pemblow.readUntil(t, isSceneOver, "the end")
    t.eq({isPlaying("selkira"), isPlaying("findher")}, {true, false}, "her music alone")
  end},

  {name = "sky_alone", map = "selkira battle", party = {"tolan"}, pages = 4, run = function(t)
    local bobbing = Game.world.map.bobbing
    Game.world:startCutscene("selkira/battle")
    pemblow.readUntil(t, function() return t.pages == 4 end, "her last word")
    Game.world:stopCutscene()
    Game.world:loadMap("test")
    t.eq(bobbing.parent, nil)
  end},

  -- battles

  {name = "bookworm", map = "hearthgrove_1", encounter = "bookworm", money = 50, run = function(t)
    local bookworm, longest = Game.battle.enemies[1], 0
    function t.eachTick()
      local snake = bullets("bookworm/snake")[1]
      if not snake or #snake.body < 2 then return end
      longest = #snake.body
      for i, segment in ipairs(snake.body) do
        t.ok(Utils.dist(segment.x, segment.y, (snake.body[i - 1] or snake).x, (snake.body[i - 1] or snake).y) < 40, "in one piece")
      end
    end
    seeAllWaves(t)
    t.ok(longest > 2, "the snake has grown")

    local head = bookworm.sprite.head
    head.speed = 0
    local top = head.y
    for _ = 1, 5 do bookworm:hurt(1) end
    t.ticks(20)
    t.eq(#bookworm.sprite.body, 0)
    t.near(head.y, top + 4 * 9, 0.01)
    win(t, attack)
  end},

  {name = "apple", map = "hearthgrove_1", party = {"tolan"}, encounter = "bookworm", run = function(t)
    battles.defend(t)
    battles.reach(t, "DEFENDING")
    t.healed, Game.party[1].health = false, 10
    local apple = bullets("bookworm/apple")[1]
    apple:setPosition(Game.battle.soul:getPosition())
    t.ticks()
    t.eq({Game.party[1].health, apple.parent, #bullets("bookworm/apple")}, {26, nil, 1})

    local bookworm = Game.battle.enemies[1]
    bookworm:hurt(1)
    bookworm:freeze()
    t.eq(#bookworm:getActiveSprite().body, 3, "it freezes as short as it is")
  end},

  {name = "meadows", map = "screenmeadows_3", money = 146, run = function(t)
    local enemy = Game.stage:getObjects(ChaserEnemy)[1]
    Game.world.player:setPosition(enemy.x, enemy.y)
    pemblow.readUntil(t, pemblow.isChoosing, "the fight")
    local scribblor = Game.battle.enemies[2]
    t.eq(#seeAllWaves(t), 2, "the Scribblor alternates")
    t.ticks(20)
    t.near(Utils.dist(scribblor.x, scribblor.y, 502, 260), 0, 0.01)
    Game.battle.enemies[1]:spare()
    scribblor.waves = {scribblor.prev_wave}
    scribblor:addMercy(100)
    seeAllWaves(t)  -- the only wave may come twice
    t.ok(t.read["[image:text/happy, 0, 0, 2, 2, 0.1]\n"], "it draws a friendlier line")
    battles.choose(t, "spare", 2)
    battles.defend(t)
    playOut(t)
    t.eq(count(ChaserEnemy), 0)

    Game.world.player:setPosition(1040, 790)
    t.press("right")
    t.waitFor(function() return pemblow.isOn("screenmeadows_4") end, "the next room")
    t.release("right")
    t.ticks(45)
  end},

  {name = "knight", map = "spirehold_fountain", money = 96, run = function(t)
    t.eq({partyIds(), #Game.world.followers}, {{"tolan"}, 2})
    Game.world:loadMap("spirehold_fountain")
    Game.world.map:meetKnight()
    pemblow.readUntil(t, pemblow.isChoosing, "the fight")
    local battle = Game.battle
    local tolan, box = battle.party[1], battle.battle_ui.action_boxes[1]
    local x, y = tolan:getPosition()
    t.eq(battles.text(), "")
    local function sitThrough(state)
      t.waitFor(function() return not battle:hasCutscene() end, "the end of the leap")
      t.ticks(2)
      t.eq({battle.state, Game.fader.alpha, tolan.x, tolan.y, #box.buttons}, {state, 0, x, y, 4})
    end

    sitThrough("ACTIONSELECT")
    battles.defend(t)
    playOut(t)
    battles.choose(t, "act", 1, "检查")  -- while the second leap runs, and the text isn't read before its end
    sitThrough("BATTLETEXT")
    playOut(t)
    battles.defend(t)  -- a whole turn passes during the third
    playOut(t)
    t.eq(battle.turn_count, 4)
    t.ticks(100)
    win(t, attack)  -- in the dark
    t.ticks(20)
    t.eq({Game.fader.alpha, isSceneOver()}, {0, true})
  end},

  {name = "machine", map = "curly machine", encounter = "machine", money = 50, run = function(t)
    seeAllWaves(t)
    win(t, spare)
    Utils.filterInPlace(t.misfits, function(misfit) return not misfit:find("^off the screen") end)  -- as she is
  end},

  {name = "selkira", map = "selkira battle", encounter = "selkira", money = 0, run = function(t)
    local selkira = Game.battle.enemies[1]
    t.eq(#selkira.parts, 4, "her balloon")
    seeAllWaves(t)
    selkira.waves = {}
    battles.choose(t, "act", 1, "OverthrowX")
    playOut(t)
    t.eq(selkira.mercy, 12)
    battles.choose(t, "defend")
    battles.choose(t, "magic", "Overthrow", 1)
    battles.defend(t)
    playOut(t)
    t.eq(selkira.mercy, 62)
    while selkira.dialogue < 9 do
      battles.defend(t)
      playOut(t)
    end
    battles.choose(t, "act", 1, "Overthrow")
    battles.choose(t, "magic", "Overthrow", 1)  -- never thrown
    battles.defend(t)
    playOut(t)
    t.eq({isOver(), selkira.done_state, selkira.y > 600}, {true, nil, true})
  end},

  {name = "selkira_spared", map = "selkira battle", encounter = "selkira", money = 0, run = function(t)
    local selkira = Game.battle.enemies[1]
    win(t, spare)
    t.eq({selkira.done_state, selkira.dialogue, selkira.y > 600}, {nil, 0, true}, "the first SPARE ends the turn")
  end},

  {name = "selkira_alone", map = "selkira battle", party = {"tolan"}, encounter = "selkira", money = 50, run = function(t)
    local selkira = Game.battle.enemies[1]
    selkira.waves = {}
    battles.choose(t, "act", 1, "OverthrowX")
    playOut(t)
    t.eq({selkira.mercy, #Game.battle.xactions}, {6, 0})
    win(t, attack)
  end},

  {name = "rizzle", map = "rizzle_final", encounter = "rizzle", money = 50, run = function(t)
    local squares = {}
    function t.eachTick()
      for _, square in ipairs(bullets("rizzle/static")) do squares[square] = true end
    end
    t.ok(isPlaying("rookie mistake"), "his music")
    seeAllWaves(t)
    t.ok(Utils.between(Utils.tableLength(squares), 11, 12, true), "a square every 0.4 seconds")
    win(t, spare)
    t.eq(isPlaying("rookie mistake"), false)
  end},

  {name = "rizzle_lost", map = "rizzle_final", party = {"tolan"}, encounter = "rizzle", run = function(t)
    battles.defend(t)
    battles.reach(t, "DEFENDING")
    t.healed, Game.party[1].health = false, 1
    t.press("right")
    t.ticks(40)
    t.release("right")
    t.eq({Game.gameover ~= nil, isPlaying("rookie mistake")}, {true, false}, "the border hurts, and the music stops")
  end},

  {name = "dapplin", map = "hearthgrove_1", encounter = "dapplin", money = 96, run = function(t)
    seeAllWaves(t)
    win(t, spare)
  end},

  {name = "superstars", map = "hearthgrove_1", encounter = "two superstars", money = 192, run = function(t)
    local lowest = 0
    function t.eachTick()
      local bill = bullets("superstar/darkdollar")[1]
      if bill and bill.cutout_bottom < 192 then lowest = math.max(lowest, bill.y + 192 - 2 * bill.cutout_bottom) end
    end
    t.eq(seeAllWaves(t), {{"superstar/money"}})
    t.ok(Utils.between(lowest, 70, 110), "nothing of the bill gets past the cutter")
    win(t, attack)
  end},

  -- Most flavour texts come by chance, so all of them are shown here.
  {name = "flavour", map = "hearthgrove_1", encounter = "dapplin", run = function(t)
    for _, id in ipairs({"bookworm", "scribblor", "knight", "dapplin", "superstar"}) do
      for _, text in ipairs(Registry.createEnemy(id).text) do
        t.eq(t.read["[instant]" .. text], nil, "a line of its own")
        Game.battle:infoText("[instant]" .. text)
        t.ticks(2)
      end
    end
  end},
}

local function play(t, row)
  t.name, t.healed, t.eachTick, t.film = row.name, true, nil, nil
  Game:load(nil, nil, false)
  t.ticks()
  Game.world:stopCutscene()
  if row.party then Game:setPartyMembers(table.unpack(row.party)) end
  Game.world:loadMap(row.map)
  Game.fader:fadeIn({speed = 0.1})
  t.ticks(10)
  t.read, t.pages = {}, 0
  if row.spawn then t.eq({Game.world.player:getPosition()}, row.spawn, "where the party begins") end
  pemblow.film(t, "film", 12)
  t.ticks()
  if row.encounter then
    Game:encounter(row.encounter)
    pemblow.readUntil(t, pemblow.isChoosing, "the fight")
  end

  local money = Game.money
  if row.run then row.run(t) end
  if row.pages then t.eq(t.pages, row.pages, "pages") end
  if row.money then  -- tension that is left over is paid too
    t.ok(isOver() and Game.money - money >= row.money, "the battle is over and paid")
    if row.money == 0 then t.eq(Game.money, money) end
  end
  pemblow.finish(t)
end

-- Loading the mod takes longer than most rows do, so they share one case, each in a new file.
return {
  mod = "pemblow", blind = true, minutes = 30,

  {name = "every side map, scene and battle", run = function(t)
    pemblow.begin(t)
    for _, row in ipairs(rows) do
      local fine, problem = pcall(play, t, row)
      if not fine then error(row.name .. ": " .. tostring(problem), 0) end
    end
  end},
}
