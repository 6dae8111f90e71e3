-- The test mod: each of its maps, cutscenes and encounters, from beginning to end.
local battles = dofile("tests/helpers/battles.lua")
local walks = dofile("tests/helpers/walks.lua")
local testmod = dofile("tests/helpers/testmod.lua")
local find, readUntil, readToEnd, reach = testmod.find, testmod.readUntil, testmod.readToEnd, testmod.reach

local rows = {}
local function add(row) table.insert(rows, row) end

local function party()
  local ids = {}
  for i, member in ipairs(Game.party) do ids[i] = member.id end
  return table.concat(ids, " ")
end

local function printed(t, text) return Utils.any(t.log(), function(line) return line:find(text, 1, true) end) end

local function standsInTheOpen() return not Game.world:checkCollision(Game.world.player.collider) end

local function talkTo(t, character, aside)
  Game.world.player:setPosition(character.x + (aside or 0), character.y + 30)
  t.tap("up")
  t.ticks(6)
  t.tap("confirm")
  t.ok(Game.world:hasCutscene(), "it answers")
end

-- --- maps

local maps = {
  ["16x16test"] = {}, alley = {}, alley3 = {{500, 300}}, alley4 = {}, fountain = {}, light = {}, schooldoor = {{240, 300}, {1000, 300}},
  alley2 = {{340, 820}, {700, 1200}}, test1 = {{960, 280}, {960, 720}},
}
for id, further_places in Utils.orderedPairs(maps) do
  add{"map " .. id, map = id, function(t)
    t.ticks(20)
    t.shoot("spawn")
    t.ok(standsInTheOpen(), "the party stands in the open")
    t.eq(Game:isLight(), id == "light" or id == "schooldoor")
    for _, place in ipairs(further_places) do
      Game.world.player:setPosition(place[1], place[2])
      t.ticks(25)
      t.shoot("further")
    end
  end}
end

add{"alley2: bullets, bananas and clicks", map = "alley2", function(t)
  t.mortal = true
  Game.world.player:setPosition(340, 560)
  t.waitFor(function() return Game.party[1].health < Game.party[1]:getStat("health") end, "a hit")
  t.shoot("bullets")
  t.eq(Game.party[1]:getStat("health") - Game.party[1].health, 20)

  Game.world.player:setPosition(340, 780)
  t.ticks(60)
  t.eq(Game.stage:getObjects(WorldBullet), {})
  local banana, pellam = Game.world:getEvent("banana"), Game.world:getCharacter("pellam")
  t.click(banana:localToScreenPos(banana.width / 2, banana.height / 2))
  t.click(5, 5)
  t.click(pellam:localToScreenPos(pellam.width / 2, pellam.height - 5))
  for _, line in ipairs({"clicked a banana", "missed every banana", "clicked Pellam"}) do t.ok(printed(t, line), line) end

  local chaser = find(ChaserEnemy)
  for i = 1, 9 do
    t.ok(not Game:getFlag("bugglebuggle_banana"))
    chaser:setPosition(Game.world.map:getEvents("banana")[11 - i]:getPosition())
    t.ticks(2)
  end
  t.eq({Game:getFlag("bugglebuggle_banana"), find(ChaserEnemy)}, {true})
  Game.world:loadMap("alley2")
  t.eq(#Game.world.map:getEvents("banana"), 1)
end}

add{"the shop", function(t)
  Game.world.player:setPosition(30, 310)
  t.press("left")
  t.waitFor(function() return Game.shop and Game.shop.state == "MAINMENU" end, "the shop")
  t.release("left")
  t.ticks(30)
  for _ = 1, 3 do t.tap("confirm") end
  t.ticks(30)
  t.shoot("pone")
  t.eq({Game.money, Game.shop:getFlag("stock_1_cell_phone")}, {114, 9})
  for _ = 1, 3 do t.tap("down") end
  t.ticks(20)
  t.shoot("card")
  for _, key in ipairs({"cancel", "down", "down", "confirm", "down"}) do t.tap(key) end
  for _, line in ipairs({"* Example Talk 2", "* Repeated Example Talk 2"}) do
    t.tap("confirm")
    t.ok(readUntil(t, function() return Game.shop.state == "TALKMENU" end, "the topics")[1]:find(line, 1, true), line)
  end
end}

-- --- cutscenes

for _, id in ipairs({"alley3.puzzle_fail", "hey.face", "hey.miniface", "testing.japanese"}) do
  add{id, function(t)
    Game.world:startCutscene(id)
    t.ok(#readToEnd(t) >= 2)
  end}
end

add{"testing.image", function(t)
  Game.world:startCutscene("testing.image")
  readUntil(t, function() return Game.world.cutscene.textbox.text.text:find("budge") end, "the last line")
  t.film = 10
  t.ok(readToEnd(t)[2]:find("My box"))
end}

add{"a new file", notice = true, function(t)
  t.eq(#readToEnd(t), 1)
  t.eq({Game:getFlag("shadow_crystals"), Game:getBorder().id}, {1, "city"})
  t.ok(Game.inventory:getLightInventory():hasItem("light/mech_pencil"))
end}

add{"nonstop", function(t)
  Utils.hook(Utils, "readFile", function(readFile, path)
    return ("x"):rep(50) .. "\r\n\r\n" .. ("x"):rep(23) .. "苔[1]\r\n" .. readFile(path):match("[^\n]*")
  end)
  Game.world:startCutscene("nonstop")
  local pages = readToEnd(t)
  t.eq(#pages, 3)
  t.ok(Utils.endsWith(pages[1], ("* %s\n%s\nxx"):format(("x"):rep(24), ("x"):rep(24))))
  t.ok(Utils.endsWith(pages[2], "x\n苔\\[1\\]"))
end}

add{"the phone and the junk", map = "light", function(t)
  for _, pages in ipairs({4, 2}) do
    for _, key in ipairs({"menu", "down", "down", "confirm", "confirm"}) do t.tap(key) end
    t.eq(#readToEnd(t), pages)
    t.ticks(5)
  end
  Game.inventory:getItemByID("light/ball_of_junk"):onCheck()
  t.ok(readToEnd(t)[2]:find("utter stupidity"))
end}

add{"the crystal", function(t)
  for _, pages in ipairs({4, 2}) do
    Game.inventory:getItemByID("shadowcrystal"):onWorldUse()
    t.eq(#readToEnd(t), pages)
  end
end}

add{"alley3: the forcefield, then the dog", map = "alley3", function(t)
  walks.along(t, {{900, 310}})
  local dog, forcefield = Game.world:getEvent(27), Game.world:getEvent(29)
  for _, gone in ipairs({forcefield, dog}) do
    t.ok(gone.visible)
    talkTo(t, dog)
    readToEnd(t)
    t.ticks()
    t.ok(not gone.visible)
  end
end}

add{"enterdark", map = "schooldoor", film = 25, function(t)
  t.eq(party(), "tolan marvi")
  walks.along(t, {{620, 270}})
  t.tap("confirm")
  readToEnd(t)
  t.ticks(25)
  t.eq({Game.world.map.id, party(), Game.world.player.visible}, {"alley", "tolan marvi pellam", true})
  t.ok(standsInTheOpen(), "the party landed in the open")
end}

add{"all who may fall into the dark world have the pictures for it", function(t)
  local fallers = {}
  for id, member in Utils.orderedPairs(Game.party_data) do
    local actor = member:getDarkTransitionActor()
    if actor then
      table.insert(fallers, id)
      for _, pose in ipairs({"run", "forward", "turn", "light", "white", "dark", "smear", "ball", "landed"}) do
        local path = actor:getSpritePath() .. "/" .. pose
        t.ok(Assets.getFramesOrTexture(path), path)
      end
    end
  end
  t.eq(fallers, {"azurine", "marvi", "tolan"})
end}

add{"hlx", map = "16x16test", film = 12, function(t)
  t.press("right")
  t.waitFor(function() return Game.world:hasCutscene() end, "the scene")
  t.release("right")
  readToEnd(t)
  t.eq({party(), Game.world.player.actor.id}, {"marvi pellam", "marvi"})
  t.press("right")
  t.waitFor(function() return Game.world.map.id == "alley" end, "the way out")
end}

for answer, party_after in Utils.orderedPairs({none = "tolan marvi", No = "pellam tolan marvi"}) do
  add{"test, answered " .. answer, film = 30, function(t)
    walks.along(t, {{120, 274}})
    t.tap("up")
    t.tap("confirm")
    testmod.readToChoice(t, Choicebox)
    if answer == "No" then
      t.tap("right")
      t.tap("confirm")
    end
    testmod.win(t)
    readToEnd(t)
    t.ticks(30)
    t.eq({party(), Game.world.player.actor.id}, {party_after, Game.party[1].id})
    t.eq(#Game.world.followers, #Game.party - 1)
  end}
end

add{"boompellam, and test without him", function(t)
  for _ = 1, 2 do Registry.getEventScript("boompellam")() end
  t.eq(#Game.stage:getObjects(Explosion), 1)
  Game.world:startCutscene("test")
  t.waitFor(function() return not Game.world:hasCutscene() end, "the empty box's end", "confirm")
end}

add{"glintrover takes all, one more, and a beating", map = "alley2", party = {"tolan", "marvi", "pellam", "carrow"}, film = 40, function(t)
  find(ChaserEnemy):remove()
  local dog = Game.world:getCharacter("glintrover")
  Game.world.player:setPosition(dog.x, dog.y + 150)
  Game.world.player:resetFollowerHistory()
  walks.along(t, {{dog.x, dog.y + 40}})
  for _, money in ipairs({{0, -1}, {100, 0}}) do
    Game.money = money[1]
    talkTo(t, dog)
    readToEnd(t)
    t.eq(Game.money, money[2])
  end
  talkTo(t, dog, 40)  -- below a bench
  testmod.win(t, function(enemy) enemy:hurt(enemy.health) end)
  t.eq(#readToEnd(t), 4)
  t.ok(standsInTheOpen(), "Tolan came back from where he stepped aside")
  t.eq({Game.world.music.current, Game:hasRecruit("glintrover"), dog.parent}, {"wirevale_alt", false})
end}

add{"hey.fade", film = 20, function(t)
  Game.world:startCutscene("hey.fade")
  testmod.win(t)
  readToEnd(t)
end}

add{"testing.zq_choicer", function(t)
  Game.world:startCutscene("testing.zq_choicer")
  t.ticks(60)
  t.tap("right")
  t.shoot("choice")
  t.tap("confirm")
  t.ok(readToEnd(t)[1]:find("Two sugars"))
end}

local function answerYesOrNo(t, direction)
  local choice = testmod.readToChoice(t, GonerChoice)
  t.ticks(15)
  t.shoot("choice")
  t.tap(direction)
  t.tap("confirm")
  t.waitFor(function() return choice.done end, "the answer")
end

local function enterName(t, name)
  local keyboard = testmod.readToChoice(t, GonerKeyboard)
  t.ticks(15)
  for letter in name:gmatch(".") do keyboard:onSelect(letter) end
  t.ticks()
  t.shoot("name")
  keyboard:finish()
end

add{"testing.goner", film = 45, function(t)
  Game.world:startCutscene("testing.goner")
  answerYesOrNo(t, "left")
  enterName(t, "BOB")
  readUntil(t, function() return find(DialogueText) and find(DialogueText).text:find("BOB?", 1, true) end, "the name")
  readToEnd(t)
end}

add{"testing.goner_choice", function(t)
  Game.world:startCutscene("testing.goner_choice")
  answerYesOrNo(t, "right")
  enterName(t, "ABCDEFGHIJKLM")
  readToEnd(t)
  t.eq({table.unpack(t.log(), #t.log() - 1)}, {"Picked NO", "Entered name: ABCDEFGHIJKL"})

  local left = false
  Utils.hook(Vantora, "returnToMenu", function() left = true end)
  Game.world:startCutscene("testing.goner_choice")
  answerYesOrNo(t, "left")
  enterName(t, "WIDDER")
  t.ticks(5)
  t.ok(left and Game.stage.timescale < 0.5)  -- the debug system has begun to bring it back
end}

add{"testing.crash", function(t)
  for choice, message in ipairs({"a page must be a text", "that you asked for"}) do
    Game.world:startCutscene("testing.crash")
    local box = testmod.readToChoice(t, Choicebox)
    box.done, box.selected_choice = true, choice
    t.fails(function() Game.world.cutscene:update() end, message)
    box:remove()
    Game.world:stopCutscene()
    t.ticks(2)
  end
end}

add{"the legend", film = 45, function(t)
  t.tap("p")
  t.waitFor(function() return Game.state == "LEGEND" end, "the legend")
  t.ok(t.waitFor(function() return Game.state == "OVERWORLD" end, "its end", "confirm") >= 300, "it can't be skipped")
end}

-- --- encounters

local function encounter(t, id)
  Game:encounter(id, true)
  reach(t, "ACTIONSELECT")
  t.ticks(15)
  return Game.battle, table.unpack(Game.battle.enemies)
end

-- The rest of the turn. Answers the id of its first wave.
local function endure(t, during)
  battles.defend(t)
  reach(t, "DEFENDING")
  local wave = Game.battle.waves[1]
  if during then during(wave) end
  reach(t, "ACTIONSELECT")
  return wave.id
end

add{"glintrover's seven turns", film = 30, function(t)
  encounter(t, "glintrover")
  local seen = {}
  for turn = 1, 7 do
    t.ticks(turn == 3 and 40 or 0)
    endure(t, function(wave)
      t.waitFor(function() return #wave.bullets > 0 end, "a star")
      table.insert(seen, wave.id .. (Game.battle.soul:includes(BlueSoul) and " blue" or ""))
      if turn == 7 then wave.time = 0 end
    end)
  end
  t.eq(seen, {"starwings", "starwingsfaster", "staract blue", "starwings blue", "starwingsfaster blue", "starup blue", "starwingsfaster blue"})
  testmod.win(t)
end}

add{"bugglebyte's waves, by two and by one", film = 30, function(t)
  local battle, first, second = encounter(t, "bugglebyte")
  local plans = {{"invader", "invader"}, {"needle", "needle"}, {"invader", "needle"}, {"invader"}, {"needle"}}
  for _, plan in ipairs(plans) do
    first.wave_override = "bugglebyte/" .. plan[1]
    if plan[2] then second.wave_override = "bugglebyte/" .. plan[2] elseif not second.done_state then second:spare() end
    endure(t, function()
      local expected = plan[1] == "invader" and "bugglebyte/invader_bullet" or plan[2] and "bugglebyte/virus" or "bugglebyte/needle"
      if plan[2] == "needle" and plan[1] == "needle" then
        battle.waves[1]:spawnBullet("bugglebyte/needle", 200, 120, false, true)
        battle.waves[1]:spawnBullet("bugglebyte/needle", 440, 120, false, false)
      end
      t.waitFor(function() return find(Registry.getBullet(expected)) or battle.state ~= "DEFENDING" end)
      t.eq(battle.state, "DEFENDING", expected)
    end)
  end
  testmod.win(t)
end}

add{"501 enemies", film = 25, minutes = 6, function(t)
  local battle = encounter(t, "bugglebyte_lots")
  t.eq(#Utils.filter(battle.enemies, function(enemy) return enemy.x <= SCREEN_WIDTH end), 501)
  battles.defend(t)
  reach(t, "DEFENDING")
  t.tap("menu")
  t.tap("menu")
  t.eq(battle.soul, nil)
  t.waitFor(function() return find(Registry.getBullet("bugglebyte/virus")) end, "a virus without a soul to aim at")
  t.ticks(15)
  battle.waves[1].time = 0  -- bench/testmod.lua plays all of it
  reach(t, "ACTIONSELECT")
end}

add{"the probe waves", function(t)
  local battle = encounter(t, "bugglebyte")
  battle:setState("DEFENDINGBEGIN", {"collidetest"})
  reach(t, "DEFENDING")
  local check = find(CollisionCheck)
  for distance, collides in Utils.orderedPairs({[0] = false, [32] = true, [50] = false}) do
    battle.soul:setPosition(check.x + distance, check.y)
    t.ticks()
    t.shoot("ring")
    t.eq(battle.soul:collidesWith(check), collides, "at " .. distance)
  end
  battle.waves[1].time = 0
  reach(t, "ACTIONSELECT")

  battle:setState("DEFENDINGBEGIN", {"solidtest"})
  reach(t, "DEFENDING")
  t.ticks(15)
  t.shoot("solid")
  reach(t, "ACTIONSELECT")  -- by the squish
end}

return testmod.cases(rows)
