-- Pemblow around its fights: opening, title, settings, options and credits.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local built_in = {values = {"nil", "nil", "nil", "nil", "nil", "nil"}, default = {1, 3, 2, 1, false, false}}

local function shows(picture)
  return Utils.any(Game.stage:getObjects(Sprite), function(sprite) return sprite.texture_path == picture end)
end

local function taps(t, keys)
  for key in keys:gmatch("%S+") do t.tap(key) end
end

local function pockets(storage)
  local ids = {}
  for i, item in ipairs(Game.inventory:getStorage(storage)) do ids[i] = item.id end
  return table.concat(ids, " ")
end

return {
  mod = "pemblow", blind = true,

  {name = "left alone, the opening leads to the title; the credits lead back, and a key skips them", run = function(t)
    pemblow.begin(t, "title")
    pemblow.film(t, "opening", 40)
    t.near(t.waitFor(pemblow.title, "the title") / 30, 11, 0.3)
    t.tap("confirm")
    t.ok(pemblow.title().can_confirm, "a key in the first second does nothing")

    pemblow.choose(t, "制作人员")
    pemblow.film(t, "credits", 120)
    t.ticks(300)
    t.near(t.waitFor(function() return not Game.world.cutscene or pemblow.title().alpha > 0 end) / 30, 53.5, 1)
    t.ok(not shows("other/ondrapel"), "the splash comes only once")

    pemblow.film(t)
    pemblow.choose(t, "制作人员")
    local before = pemblow.title()
    t.ticks(45)
    t.tap("confirm")
    t.ok(pemblow.title() ~= before, "a new title")
    pemblow.finish(t)
  end},

  {name = "one press skips one card", run = function(t)
    pemblow.begin(t)
    t.ticks(10)
    t.tap("confirm", 20)
    t.eq({shows("other/ondrapel"), shows("other/warning")}, {false, true})
  end},

  {name = "the badge opens the manifest's page, if there is one", run = function(t)
    local opened = {}
    Utils.hook(System, "openAddress", function(_, address) table.insert(opened, address) end)
    pemblow.begin(t)
    pemblow.reachTitle(t)
    taps(t, "up confirm")
    Mod.info.donationPage = "https://example.org/tips"
    taps(t, "confirm")
    Mod.info.donationPage = ""
    t.eq(opened, {"https://example.org/tips"})
  end},

  {name = "settings are edited, kept by the last row, and fill the pockets", run = function(t)
    pemblow.begin(t, "settings")
    pemblow.reachTitle(t)
    t.picture("settings_title")
    t.eq(Vantora.loadData("options"), built_in)
    pemblow.confirmRow(t, "设置")
    taps(t, "confirm left left left confirm")         -- popcorn stops at 0
    taps(t, "down confirm right right menu confirm")  -- the default again
    taps(t, "up up confirm right down")               -- leaving the row undoes the change
    taps(t, "up up confirm right")
    t.ticks(30)
    t.picture("settings_count")
    taps(t, "confirm up up up confirm left")
    t.ticks(30)
    t.picture("settings_switch")
    taps(t, "confirm")
    t.eq(Vantora.loadData("options"), built_in)
    pemblow.confirmRow(t, "返回")
    t.eq(Vantora.loadData("options").values, {"2", "nil", "0", "nil", "true", "nil"})

    taps(t, "confirm")
    t.waitFor(function() return pemblow.isOn("hearthgrove_orvessa") end, "the first row's map")
    t.eq(pockets("items"), "fuzzypizza fuzzypizza koola koola koola revivebrite")
    t.eq(pockets("key_items"), "cell_phone")
    pemblow.finish(t)
  end},

  {name = "what a damaged options file lacks is as built in", run = function(t)
    local read
    Utils.hook(Vantora, "loadData", function() return read() end)
    for _, row in ipairs({
      {function() error("no JSON") end, 1, false},
      {function() return 7 end, 1, false},
      {function() return {values = {"5"}} end, 5, false},
      {function() return {values = "x", default = {4, 3, 2, 1, false, "yes"}} end, 4, false},
      {function() return {default = {1, 3, 2, 1, false, true}} end, 1, true},
    }) do
      read = row[1]
      Mod:init()
      t.eq({Mod:_readOptionEntry("绒毛披萨"), Mod:_readOptionEntry("Instant")}, {row[2], row[3]})
    end
  end},

  {name = "without intros the fight begins at once, and the title follows its end", run = function(t)
    pemblow.begin(t, "instant")
    pemblow.flip(t, "跳过开场")
    pemblow.choose(t, "遭遇战")
    pemblow.film(t, "fight", 15)
    t.waitFor(pemblow.isChoosing, "the fight")
    Game.battle.enemies[1]:addMercy(100)
    battles.choose(t, "spare", 1)
    battles.defend(t)
    pemblow.readUntil(t, pemblow.title, "the title")
    t.waitFor(function() return not Game.battle end, "the battle's end")
    pemblow.choose(t, "遭遇战")
    t.waitFor(pemblow.isChoosing, "the next fight")
    pemblow.finish(t)
  end},

  {name = "a reload in the fight without intros changes nothing about its end", run = function(t)
    pemblow.begin(t)
    pemblow.flip(t, "跳过开场")
    pemblow.choose(t, "遭遇战")
    t.waitFor(pemblow.isChoosing, "the fight")
    Vantora.quickReload("temp")
    t.waitForLoader(function() return not MOD_LOADING and Game.battle end)
    t.waitFor(pemblow.isChoosing, "the fight again")
    Game.battle:setState("VICTORY")
    pemblow.readUntil(t, pemblow.title, "the title")
  end},

  {name = "a reload in the credits on the bare stage leads to the title", run = function(t)
    pemblow.begin(t)
    pemblow.reachTitle(t)
    Game.world:stopCutscene()
    Game.world:loadMap("arena")
    Game.world:startCutscene("credits")
    t.ticks(60)
    Vantora.quickReload("temp")
    t.waitForLoader(function() return not MOD_LOADING and Game.world end)
    t.waitFor(pemblow.title, "the title", "confirm")
  end},

  {name = "the press that led to the credits doesn't skip them, the next one does", run = function(t)
    pemblow.begin(t)
    Game.world:stopCutscene()
    t.press("confirm")
    t.ticks(2)
    Game.world:startCutscene("credits")
    t.ticks(60)
    local credits = Game.world.cutscene
    t.release("confirm")
    t.ticks(30)
    t.ok(credits and not credits.ended)
    t.tap("confirm")
    t.ok(credits.ended)
  end},

  {name = "once the credits have been stopped, no key leads from the next scene to the title", run = function(t)
    pemblow.begin(t)
    Game.world:stopCutscene()
    Game.world:startCutscene("credits")
    t.ticks(60)
    Game.world:stopCutscene()
    Game.world:startCutscene(function(cutscene) cutscene:wait(60) end)
    t.tap("confirm", 5)
    t.ok(Game.world:hasCutscene() and not pemblow.title())
  end},

  {name = "the title's fights begin with everybody, and whole, even after a game over", run = function(t)
    local function enterGrove()
      pemblow.choose(t, "遭遇战")
      t.waitFor(function() return pemblow.isOn("hearthgrove_orvessa") end, "the grove")
    end
    pemblow.begin(t)
    enterGrove()
    t.healed = false
    for _, member in ipairs(Game.party) do member.health = 3 end
    Game.world:loadMap("spirehold_fountain")
    t.eq(#Game.party, 1)
    Game:returnToMenu()
    enterGrove()
    t.eq(#Game.party, 3)
    t.eq(#Game.world.followers, 2)
    Game:loadQuick()
    for _, member in ipairs(Game.party) do t.eq(member.health, member:getStat("health"), member.id) end
  end},

  {name = "where nothing can be saved, the options hold until the game is left", run = function(t)
    Utils.hook(Vantora, "saveData", function() error("the disk is full") end)
    pemblow.begin(t)
    Mod:init()
    pemblow.flip(t, "跳过开场")
    t.ok(Mod:_readOptionEntry("Instant"))
    t.ok(table.concat(t.log(), "\n"):find("couldn't be saved.*the disk is full"))
  end},

  {name = "without the mantle the first hit is the end, and the retry is at the title", run = function(t)
    pemblow.begin(t, "nohit")
    pemblow.flip(t, "跳过开场")
    pemblow.flip(t, "不使用暗影斗篷 (无伤模式)")
    pemblow.choose(t, "遭遇战")
    t.waitFor(pemblow.isChoosing, "the fight")
    local battle, told = Game.battle, false
    battle.enemies[1].waves = {"orvessa/jackbox"}
    function t.eachTick()
      if battle.waves[1] then battle.waves[1].onGameOver = function() told = true end end
    end
    pemblow.loseAndRetry(t)
    t.eq({battle.turn_count, told}, {1, true})
    t.waitFor(pemblow.title, "the title")
    pemblow.finish(t)
  end},

  {name = "the menu's way out leads to the title, and only the title's leaves the game", run = function(t)
    pemblow.begin(t, "menu")
    pemblow.choose(t, "遭遇战")
    t.ticks(20)
    t.tap("menu", 10)
    taps(t, "left confirm")
    t.ticks(10)
    t.picture("menu_config")
    Game.world.player.x = Game.world.map:getEvent("script").x - 16  -- a step from the meeting
    taps(t, "down down down down down confirm cancel cancel")
    t.press("right")
    t.waitFor(pemblow.title, "the title")
    t.release("right")
    t.ticks(45)
    t.picture("menu_title")
    t.eq({Game.state, Game.world.menu, Game.world.music.current, Game.world.music.volume}, {"OVERWORLD", nil, "findher", 1})

    local left = false
    Utils.hook(Vantora, "returnToMenu", function() left = true end)
    pemblow.confirmRow(t, "退出游戏")
    t.waitFor(function() return left end, "the end")
    pemblow.finish(t)
  end},

  {name = "in video mode the opening leads straight into the grove", run = function(t)
    Mod.VIDEO_MODE = true
    pemblow.begin(t, "video")
    pemblow.film(t, "opening", 70)
    t.waitFor(function() return pemblow.isOn("hearthgrove_orvessa") end, "the grove")
    pemblow.walk(t, "right")
    t.eq(pockets("key_items"), "cell_phone shadow_mantle")
    pemblow.finish(t)
  end},
}
