-- The running game's life: entering, every tick, keys, the border, leaving; and its switches.
local content = dofile("tests/helpers/content.lua")

-- Notes the calls of a method in place of making them.
local function spy(object, name)
  local calls = {}
  object[name] = function(_, ...) table.insert(calls, {...}) end
  return calls
end

local function spyOnLeaving()
  local left = {times = 0}
  Utils.hook(Vantora, "returnToMenu", function() left.times = left.times + 1 end)
  return left
end

local function said(t, text) return (select(2, table.concat(t.log(), "\n"):gsub(text, ""))) end

return {
  state = "game",
  {name = "flags are saved with the game, and entering it begins anew", run = function(t)
    Game:setFlag("lamp", false)
    t.eq({Game:getFlag("lamp", true), Game:getFlag("oil", 3), Game:addFlag("coins"), Game:addFlag("coins", 4)}, {false, 3, 1, 5})
    Vantora.saveGame(2)
    local heart, gone = Game.stage:addChild(Object())
    function heart:onRemoveFromStage() gone = true end
    local music = Game:getActiveMusic()
    Vantora.setState("Game")
    t.ok(gone and Game:getActiveMusic() ~= music)
    t.eq(Game:getFlag("coins"), nil)
    Vantora.setState("Game", 2)
    t.eq({Game:getFlag("coins"), Game:getFlag("lamp", true), Game.save_id}, {5, false, 2})
    Vantora.setState({})
    t.eq(Game.stage, nil)
  end},

  {name = "a slot, a record or nothing is entered, and the mod hears of it in order", run = function(t)
    local heard = {}
    for _, event in ipairs({"init", "load", "postLoad", "postInit"}) do
      Mod[event] = function() table.insert(heard, event .. (Game.world and Game.world.player and "+" or "")) end
    end
    Vantora.eraseData("file_3")
    Vantora.setState("Game", 3, "ROWAN")
    t.eq(heard, {"init", "load", "postLoad+", "postInit+"})
    t.eq({Game.is_new_file, Game.save_id, Game.save_name, Game.fader.alpha}, {true, 3, "ROWAN", 1})

    Game.playtime, Mod.info.name = 600, "Errands"
    Vantora.setState("Game", Game:save(), 2, false)
    t.eq({Game.is_new_file, Game.save_id, Game.save_name, Game.fader.alpha}, {false, 2, "ROWAN", 0})
    t.eq(Vantora.getPresence().state, "Playing Errands")
    t.near(Vantora.getPresence().startTimestamp, os.time() - 600, 5)

    function Mod:postInit() Vantora.setPresence({state = "Out"}) end
    Vantora.setState("Game")
    t.eq(Vantora.getPresence(), {state = "Out"})
  end},

  {name = "a mod may hold a tick back and take keys; repeats pass only when they are wanted", run = function(t)
    local keys = spy(Game.world, "onKeyPressed")
    function Mod:onKeyPressed(key) return key == "q" end
    for _, key in ipairs({{"q"}, {"w"}, {"e", true}}) do Game:onKeyPressed(key[1], key[2]) end
    Game.key_repeat = true
    Game:onKeyPressed("r", true)
    t.eq(keys, {{"w"}, {"r"}})

    function Mod:preUpdate() return true end
    t.ticks(3)
    t.eq(Game.playtime, 0)
    Mod.preUpdate, Game.started, Game.lock_movement, Game.world.player.visible = nil, false, true, false
    t.ticks(30)
    t.near(Game.playtime, 1, 1e-9)
    t.ok(Game.started and Game.world.player.visible and not Game.lock_movement, "the late start")
  end},

  {name = "with nothing to play the game ends, and says so only right after a load", run = function(t)
    local left = spyOnLeaving()
    t.ticks()
    Game.world:loadMap({})
    t.ticks()
    t.eq({left.times, said(t, "No map, shop nor encounter were loaded")}, {1, 0})
    Mod.info.map = nil
    Game:load()
    t.ticks()
    t.eq({left.times, said(t, "No map, shop nor encounter were loaded")}, {2, 1})
  end},

  {name = "on the way to the menu only the fader moves", run = function(t)
    local left, updates = spyOnLeaving(), spy(Game.world, "update")
    Game:returnToMenu()
    t.ok(Game.state == "EXIT" and Game:getActiveMusic() == Game.music)
    t.near(t.waitFor(function() return left.times == 1 end), 15, 1)
    t.eq({#updates, Game.fader.alpha}, {0, 1})
  end},

  {name = "a border fades over only into another one", run = function(t)
    local fades = {}
    Utils.hook(Vantora, "getBorder", function() return Game:getBorder() end)
    Utils.hook(Vantora, "transitionBorder", function(_, time) table.insert(fades, time) end)
    t.eq(Game:getBorder(), "castle")
    Game:setBorder("castle")
    Game:setBorder("leaves", 0)
    Game:setBorder("simple", 2)
    t.eq({fades, Game:getBorder().id, Game:save().border}, {{2}, "simple", "simple"})
  end},

  {name = "the phone stays out of the light world, and comes back first, or when there is room", run = function(t)
    content.item("peg", {type = "key"})
    local function firstKey() return (Game.inventory:getItem("key_items", 1) or {}).id end
    local function visit(meanwhile)
      Game:setLight(true)
      Game:setLight(true)
      local owned = Game:getFlag("has_cell_phone")
      if meanwhile then meanwhile() end
      Game:setLight(false)
      return owned
    end
    Game.inventory:addItemTo("key_items", 1, "peg")
    t.eq({visit(), firstKey(), Game.inventory:getItemCount("key_items")}, {true, "cell_phone", 2})

    visit(function() for _ = 1, 11 do Game.inventory:addItem("peg") end end)
    t.eq({firstKey(), visit()}, {"peg", true}, "no room")
    Game.inventory:removeItemFrom("key_items", 1)
    t.eq({visit(), firstKey()}, {true, "cell_phone"})

    Game.inventory:removeItemFrom("key_items", 1)
    t.eq({visit(), firstKey()}, {false, "peg"}, "given away")
  end},

  {name = "members outside the party change worlds too", run = function(t)
    local carrow = Game:getPartyMember("carrow")
    local ring = carrow:getWeapon()
    Game.world:loadMap("empty_light")
    t.eq({carrow:getWeapon().id, carrow:getArmor(1).id, Game.border.id}, {"light/pencil", "light/wristwatch", "leaves"})
    Game.world:loadMap("empty")
    t.ok(carrow:getWeapon() == ring)
    t.eq({carrow:getArmor(1).id, carrow:getArmor(2).id, Game.border.id}, {"silver_watch", "royalpin", "castle"})
  end},

  {name = "a battle begins in the state that is asked for, and only one", run = function(t)
    local Moths, super = Class(Encounter, "moths")
    function Moths:init()
      super.init(self)
      for _, actor in ipairs({"tolan", "marvi"}) do self:addEnemy(EnemyBattler(actor)).id = "moth" end
    end
    Registry.registerEncounter("moths", Moths)
    local one, other = ChaserEnemy("tolan"), Character("marvi")
    for _, row in ipairs({{nil, nil, "TRANSITION", {}}, {false, one, "INTRO", {one}},
        {"ACTIONSELECT", {one, {"moth:2", other}}, "ACTIONSELECT", {one, {"moth:2", other}}}}) do
      Game:load()
      Game.world:spawnObject(one)
      Game.world:spawnObject(other)
      Game:encounter("moths", row[1], row[2], one)
      t.eq({Game.state, Game.battle.state, Game.encounter_enemies, Game.battle.encounter_context}, {"BATTLE", row[3], row[4], one})
    end
    t.ok(Game.battle:getEnemyFromCharacter(other) == Game.battle.enemies[2])
    t.fails(function() Game:encounter("moths") end, "Attempt to enter battle while already in battle")
    Game:load()
  end},

  {name = "a shop hides the world and gets the keys; the next one sends it away", run = function(t)
    local function stall(music)
      local shop = Shop()
      shop.shop_music, shop.keys = music, spy(shop, "onKeyPressed")
      function shop:onEnter() self.entered = self.stage == Game.stage end
      return shop
    end
    local stops, first, second = spy(Game.world.music, "stop"), stall(nil), stall("")
    Game:enterShop(first, {marker = "door"})
    Game.key_repeat = true
    Game:onKeyPressed("left", true)
    t.ticks()
    t.eq({first.entered, first.leave_options, first.keys, #stops, Game.world.visible}, {true, {marker = "door"}, {{"left", true}}, 0, false})
    t.fails(function() Game:setupShop(second) end, "Attempt to enter shop while already in shop")
    Game:enterShop(second)
    t.eq({first.stage == nil, Game.shop == second, #stops}, {true, true, 1})
    local broken = stall()
    function broken:postInit() error("oops") end
    t.fails(function() Game:enterShop(broken) end, "oops")
    t.eq({Game.state, Game.shop}, {"OVERWORLD"}, "nobody is in a shop that fails")
  end},
}
