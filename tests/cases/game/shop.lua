local chance = dofile("tests/helpers/chance.lua")

local function open(t, setUp, options)
  local Stall, super = Class(Shop, "stall")
  function Stall:init()
    super.init(self)
    if setUp then setUp(self) end
  end
  Game:enterShop(Stall(), options)
  t.ticks()
  return Game.shop
end

local function keys(t, names)
  for name in names:gmatch("%S+") do t.tap(name) end
end

local function give(id, count)
  for _ = 1, count do Game.inventory:addItem(id) end
end

local function hearOut(t, shop) t.waitFor(function() return shop.state ~= "DIALOGUE" end, "the keeper has spoken", "confirm") end
local function walkOut(t) t.waitFor(function() return not Game.shop end, "the shop is left", "confirm") end

local function stockUp(shop)
  shop:registerItem("dark_candy", {stock = 5})
  shop:registerItem("brave_ax")
  shop:registerItem("amber_card", {color = COLORS.yellow})
  shop:registerItem("dd_burger", {stock = 0})
  shop:registerItem("manual", {price = -3})
  shop:registerItem("cell_phone", {price = 10, stock = 2})
  shop:registerTalk("Weather")
  function shop:startTalk() self:startDialogue({"* Wet.", "* Very."}) end
end

-- How many of each item the party carries.
local function belongings()
  local counts = {}
  for item in pairs(Game.inventory.stored_items) do counts[item.id] = (counts[item.id] or 0) + 1 end
  return counts
end

-- One key may buy one item for its price, or sell one for its price. Nothing else changes bags or purse.
local function checkTrade(t, good, before, money)
  local after, due, changes = belongings(), money, 0
  for id in pairs(Utils.merge(Utils.copy(before), after)) do
    local change = (after[id] or 0) - (before[id] or 0)
    changes = changes + math.abs(change)
    if change > 0 then
      t.eq(id, good.item.id)
      due = due - good.options.price
    elseif change < 0 then
      due = due + Registry.createItem(id):getSellPrice()
    end
  end
  t.ok(changes <= 1 and Game.money >= 0)
  t.eq(Game.money, due)
  return changes
end

return {
  state = "game", blind = true,

  {name = "a purchase needs money, room and stock, and the stock outlasts the visit", run = function(t)
    local function setUp(shop)
      shop:registerItem("dark_candy", {stock = 3})
      shop:registerItem("dark_candy", {price = 0})
    end
    local shop = open(t, setUp)
    Game.money = 49
    keys(t, "confirm confirm down confirm")
    t.eq({shop.right_text.text, Game.money}, {shop.buy_refuse_text, 49})
    keys(t, "confirm confirm")
    t.eq({shop.right_text.text, Game.money, belongings().dark_candy}, {shop.buy_text, 24, 1})
    keys(t, "confirm confirm")
    t.eq({shop.right_text.text, Game.money}, {shop.buy_too_expensive_text, 24})

    shop = open(t, setUp)
    t.eq({shop.items[1].options.stock, Game:getFlag("shop#stall:stock_1_dark_candy"), shop.items[2].options.stock}, {2, 2})
    Game.money = 50
    give("dark_candy", 11)
    keys(t, "confirm confirm confirm")
    t.eq(shop.right_text.text, shop.buy_text, "into the storage, of which this shop has nothing to say")
    shop.buy_storage_text = "Stored."
    keys(t, "confirm confirm")
    t.eq({shop.right_text.text, Game.money}, {"Stored.", 0})
    keys(t, "confirm")
    t.eq(shop.buy_confirming, false, "sold out")

    give("dark_candy", 22)
    shop.items[2].options.stock = 1
    keys(t, "down confirm confirm")
    t.eq({shop.right_text.text, shop.items[2].options.stock, belongings().dark_candy}, {shop.buy_no_space_text, 1, 36})
  end},

  {name = "goods leave no gaps, and each copy has flags of its own", run = function(t)
    local shop = open(t)
    local candy = Registry.createItem("dark_candy")
    candy:setFlag("licks", 1)
    t.eq({shop:replaceItem(2, candy), shop:replaceItem(0, candy), shop:registerItem(), shop:replaceItem(1, candy, {price = 0})},
      {false, false, false, true})
    t.fails(function() shop:registerItem("dark_cnady") end, "dark_cnady")
    shop:buyItem(shop.items[1])
    t.eq({Game.inventory:getItem("items", 1):addFlag("licks"), candy:getFlag("licks")}, {2, 1})
  end},

  {name = "a shop may trade in a currency of its own", run = function(t)
    local shells = 30
    local shop = open(t, function(shop)
      shop:registerItem("dark_candy")
      function shop:getMoney() return shells end
      function shop:setMoney(amount) shells = amount end
    end)
    keys(t, "confirm confirm confirm")
    t.eq(shells, 5)
    keys(t, "cancel down confirm confirm confirm confirm")
    t.eq({shells, Game.money, shop.state, shop.right_text.text}, {18, 0, "SELLMENU", shop.sell_everything_text})
  end},

  {name = "a weapon of the light world is compared for the leader, who alone would wear it", state = "light", run = function(t)
    local compared = {}
    open(t, function(shop)
      shop:registerItem("light/pencil")
      function shop:drawBonuses(member) compared[member.id] = true end
    end)
    keys(t, "confirm")
    t.ticks(30)
    t.picture("shop_light")
    t.eq(compared, {tolan = true})
  end},

  {name = "the list of goods scrolls, and its box shuts where there is no good", run = function(t)
    local shop = open(t, stockUp)
    shop.shopkeeper.slide = true
    keys(t, "confirm")
    t.ticks(30)
    t.eq({shop.info_box.height, shop.shopkeeper.x}, {172, 240})
    keys(t, "up")
    t.ticks(3)
    local drawn
    Utils.hook(shop.info_box, "draw", function(orig, self) drawn = true orig(self) end)
    t.ticks()
    t.eq({shop.current_selecting, shop.item_offset, shop.info_box.height, drawn}, {7, 2, -8})
    keys(t, "down")
    t.ticks()
    t.ok(shop.item_offset == 0 and shop.info_box.height > 0 and drawn)
    shop.info_box.visible, drawn = false, nil
    keys(t, "up down")
    t.ticks(10)
    t.eq(drawn, nil, "a shop may hide it")
    keys(t, "up confirm")
    t.ticks(15)
    t.eq({shop.state, shop.dialogue_text.text, shop.shopkeeper.x}, {"MAINMENU", shop.shop_text, 320})
  end},

  {name = "selling: a held key runs through the list only, and gaps stay where a storage has slots", run = function(t)
    local shop = open(t)
    keys(t, "down confirm confirm")
    t.eq({shop.state, shop.right_text.text}, {"SELLMENU", shop.sell_no_storage_text})
    give("manual", 1)
    give("dark_candy", 11)
    give("brave_ax", 2)
    t.tap("confirm", 30)
    t.eq({shop.state, shop.right_text.text}, {"SELLING", "Item text"})
    keys(t, "confirm")
    t.eq(shop.right_text.text, shop.sell_no_price_text)
    t.tap("down", 60)
    t.eq({shop.item_current_selecting, shop.item_offset}, {12, 7})
    t.tap("confirm", 30)
    t.eq({shop.sell_confirming, Game.key_repeat}, {true, false})
    t.tap("confirm", 30)
    t.eq({Game.money, shop.item_current_selecting, shop.item_offset, shop.sell_confirming}, {13, 11, 6, false})

    keys(t, "cancel down confirm confirm confirm confirm")
    t.eq({Game.money, shop.item_current_selecting, shop.right_text.text}, {88, 1, shop.sell_nothing_text})
    shop:setState("SELLING")
    t.eq(shop.right_text.text, "Invalid\nstate\nreason")
    keys(t, "down cancel")
    t.eq({shop.state, Game.key_repeat}, {"MAINMENU", false})
  end},

  {name = "topics give way to others by the shop's flags", run = function(t)
    local function setUp(shop)
      shop:registerTalk("Rain")
      shop:registerTalk("Snow")
      shop:registerTalkAfter("Puddles", 1)
      shop:registerTalkAfter("Slush", 2, nil, 1)
      shop:registerTalkAfter("Nowhere", 3, "talk_1")
      function shop:startTalk(topic) self:startDialogue("* " .. topic) end
    end
    local function topics(shop) return {shop.talks[1][1], shop.talks[2][1], shop.talks[3]} end
    local shop = open(t, setUp)
    keys(t, "up up confirm down confirm")
    hearOut(t, shop)
    t.eq({shop.state, shop.current_selecting, topics(shop)}, {"TALKMENU", 2, {"Rain", "Snow"}}, "true isn't 1")
    keys(t, "down confirm up up confirm")
    hearOut(t, shop)
    t.eq(shop.talks[1], {"Puddles", {color = {1, 1, 0, 1}}})
    shop:setFlag("talk_2", 1)
    t.eq(topics(open(t, setUp)), {"Puddles", "Slush"})
  end},

  {name = "a dialogue is voiced, moves the keeper, and ends as its callback says", run = function(t)
    local shop = open(t, function(shop)
      t.fails(function() shop.shopkeeper:setAnimation("idle") end, "Attempt to set animation with no sprite")
      shop.shopkeeper:onEmote("player/heart")
      shop.shopkeeper:setActor("marvi")
    end)
    local keeper = shop.shopkeeper
    t.eq({keeper.actor, keeper:getActor().id, #keeper.children, keeper.sprite.scale_x}, {nil, "marvi", 1, 2})
    shop:startDialogue({"* Watch this.[emote:battle/idle]", "* There."}, function()
      shop:startDialogue("* And one more thing.", "SELLMENU")
      return true
    end)
    t.eq({shop.dialogue_text.text, keeper.sprite.anim}, {"[voice:marvi]* Watch this.[emote:battle/idle]"})
    hearOut(t, shop)
    t.eq({shop.state, shop.state_reason, keeper.sprite.anim}, {"SELLMENU", "DIALOGUE", "battle/idle"})
  end},

  {name = "the world's music stops unless the shop has none at all, and is back afterwards", run = function(t)
    Game.world.music:play("AUDIO_DRONE")
    for _, case in ipairs({{music = ""}, {music = "determination", own = true}, {world = true}}) do
      local shop = open(t, function(shop) shop.shop_music = case.music end, {facing = "left"})
      t.eq({Game.world.music:isPlaying(), shop.music:isPlaying()}, {case.world or false, case.own or false})
      keys(t, "up")
      walkOut(t)
      t.ticks()
      t.eq({Game.state, Game.world.music:isPlaying(), shop.music.removed, Game.world.player.facing},
        {"OVERWORLD", true, true, "left"})
    end
    local shop = open(t, function(shop) shop.shop_music = "determination" end)
    Game:load(Game:save())
    t.ok(shop.music.removed, "a load ends the shop's music")
  end},

  {name = "a shop that leads into another hands on its way out", run = function(t)
    open(t, nil, {menu = true})
    t.eq({open(t).leave_options, Game.state}, {{menu = true}, "SHOP"})
    open(t, nil, {map = "empty_light", x = 100, y = 120})
    open(t):setState("LEAVING")
    t.eq(Game.world.map.id, "empty")
    t.waitFor(function() return Game.world.map.id == "empty_light" end, "the other map")
    t.eq({Game.world.player:getPosition()}, {100, 120})
    t.eq(#open(t, nil, {menu = true}).sell_options, 3, "the light world has no storage")
    Game.shop:leaveImmediate()
    t.eq(Game.state, "EXIT")
  end},

  {name = "a player who presses keys at random loses nothing, doubles nothing, and gets out", minutes = 60, run = function(t)
    local ticks = tonumber(os.getenv("SHOP_TICKS") or 600)
    local choices = {"confirm", "confirm", "confirm", "confirm", "down", "down", "up", "cancel", "menu", "left"}
    local trades = 0
    local hands = chance.hands(t, chance.dice(tonumber(os.getenv("SHOP_SEED") or 1)), choices)
    for size, filled in ipairs({0, 0.5, 1, 1}) do
      Game:setPartyMembers(table.unpack({"tolan", "marvi", "pellam", "carrow"}, 1, size))
      Game.inventory:clear()
      Game.inventory.storage_enabled = size ~= 4
      Game.money = 400
      for id, room in pairs({dark_candy = 36, brave_ax = 48, amber_card = 48, egg = 12}) do give(id, room * filled) end
      for _ = 1, ticks do
        local shop = Game.shop or open(t, stockUp)
        local good, before, money = shop.items[shop.current_selecting], belongings(), Game.money
        hands.play()
        trades = trades + checkTrade(t, good, before, money)
      end
      hands.letGo()
      if Game.shop then hearOut(t, Game.shop) end
      t.waitFor(function() return not Game.shop or Game.shop.state == "MAINMENU" end, "the main menu", "cancel")
      while Game.shop and Game.shop.main_current_selecting ~= 4 do t.tap("down") end
      walkOut(t)
    end
    t.ok(trades > 10, "there was some trade")
  end},
}
