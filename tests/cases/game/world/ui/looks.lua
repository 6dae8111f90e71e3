-- Every view of every menu and of a shop is drawn, in both chapters' looks. CASES_PICTURES keeps them, to be looked at.
local menus = dofile("tests/helpers/menus.lua")
local content = dofile("tests/helpers/content.lua")

local function tour(t, prefix, stops, ticks)
  for _, stop in ipairs(stops) do
    menus.tap(t, stop[2])
    t.ticks(ticks or 4)
    t.picture(prefix .. "_" .. stop[1])
  end
end

local function pack()
  content.item("plum", {name = "话梅糖", description = "酸得让人精神一振。\n回复 40 点体力。", target = "ally"})
  content.item("reed", {name = "芦苇长剑", type = "weapon", icon = "ui/menu/icon/sword", description = "风一吹就唱歌。",
    can_equip = {tolan = true}, bonuses = {attack = 4, magic = -1}, bonus_name = "迎风", bonus_icon = "ui/menu/icon/up"})
  menus.fill("items", {"dark_candy", "plum", "revivemint", "tensiongem", "clubssandwich", "spagetticode", "manual",
    "top_cake", "heartsdonut", "plum", "chocdiamond", "tollickcookie"})
  menus.fill("key_items", {"cell_phone", "tollick", "dapplin_fopple", "shadowcrystal", "egg"})
  menus.fill("weapons", {"reed", "brave_ax", "spookysword", [5] = "everybodyweapon"})
  menus.fill("armors", {"dealmaker", "tensionbow", [4] = "pink_ribbon"})
  Game.party[1]:setArmor(1, "silver_card")
  Game.party[2]:setHealth(20)
  Game.money, Game.tension, Game.playtime = 1234, 50, 3723
  for _, id in ipairs({"dual_heal", "ice_shock", "sleep_mist", "frostpyre", "gruff_cannon"}) do Game.party[3]:addSpell(id) end
  menus.setRule("overworldSpells", true)
end

local function darkMenu(chapter)
  return {name = "the dark menu of chapter " .. chapter, run = function(t)
    Game.chapter = chapter
    if chapter == 1 then
      Game:setPartyMembers("tolan", "marvi", "pellam", "carrow")
      Game.party[2].name_sprite = nil
      Game.inventory.storages.weapons.max, Game.inventory.storages.armors.max = 12, 12
    end
    pack()
    menus.open(t)
    tour(t, "dark" .. chapter, {
      {"a_bar", ""}, {"b_items", "confirm confirm right"}, {"c_target", "left confirm right"}, {"d_used", "confirm"},
      {"e_toss", "cancel right confirm confirm"}, {"f_keys", "cancel cancel right confirm right"},
      {"g_equip", "cancel cancel right confirm"}, {"h_slots", "confirm"}, {"i_weapons", "confirm"},
      {"j_armors", "cancel down confirm down*7 up*6"}, {"k_power", "cancel*3 right confirm"},
      {"l_power2", "right"}, {"m_spells", "right confirm down*6"}, {"n_config", "cancel*2 right confirm confirm"},
      {"o_keys", "cancel down confirm down confirm"},
    })
    Input.connected_gamepad = 1
    tour(t, "dark" .. chapter, {{"p_pad", "escape"}})
    if chapter == 1 then tour(t, "dark1", {{"q_fourth", "down*7 confirm cancel left*2 confirm left"}}) end
  end}
end

local function shop(world, chapter)
  return {name = ("a shop in the %s world of chapter %d"):format(world, chapter), state = world == "light" and "light" or nil, run = function(t)
    Game.chapter = chapter
    if chapter == 1 then Game:setPartyMembers("tolan", "marvi", "pellam", "carrow") end
    if world == "dark" then
      pack()
    else
      menus.fill("items", {"light/hot_chocolate", "light/egg", "light/glass", "light/bouquet", "light/eraser", "light/halloween_pencil"})
    end
    Game.money = 1234
    local Stall, super = Class(Shop, "stall")
    function Stall:init()
      super.init(self)
      self.encounter_text, self.buy_menu_text = "* 快进来躲躲雨。\n* Out of the rain!", "看看\n要点什么？"
      self.shopkeeper:setActor("marvi")
      self.shopkeeper.slide = true
      local goods = world == "dark" and {"plum", "reed", "amber_card"} or {"light/hot_chocolate", "light/pencil", "light/bandage"}
      for _, id in ipairs(goods) do self:registerItem(id, {price = 40}) end
      self:registerItem("dark_candy", {stock = 0})
      self:registerItem("brave_ax")
      self:registerTalk("The weather")
      self:registerTalkAfter("屋顶", 1)
    end
    function Stall:startTalk() self:startDialogue("* Mind the bucket.\n* 小心脚下的水桶。") end
    Game:enterShop(Stall())
    tour(t, "shop_" .. world .. chapter, {
      {"a_main", ""}, {"b_good", "confirm"}, {"c_weapon", "down"}, {"d_armor", "down confirm"}, {"e_ax", "confirm down*2"},
      {"f_exit", "down"}, {"g_sell", "confirm down confirm"}, {"h_selling", "confirm down*5"}, {"i_question", "confirm"},
      {"j_talk", "cancel*3 down confirm"}, {"k_words", "confirm"}, {"l_topics", "confirm"},
    }, 50)
  end}
end

local function saveMenus(chapter)
  return {name = "the save menus, the storage and the recruits of chapter " .. chapter, run = function(t)
    Game.chapter = chapter
    pack()
    menus.fill("storage", {"dark_candy", [4] = "plum"})
    menus.addRecruits(11, {{name = "Straw Dummy", description = "Stands in a field all day.\nHas opinions about crows, and shares them at length.",
      like = "Sunshine", dislike = "Matches and very hungry goats of all kinds", element = "STRAW:WIND", chapter = 2, level = 12, attack = 8, defense = 100,
      box_gradient_color = {1, 0.8, 0.2}}, {name = "稻草人", description = "整天站在田里。\n对乌鸦很有意见。", like = "晴天", dislike = "火柴",
      element = "草", box_gradient_type = "dark"}})
    Game.save_name, Game.world.map.name = "小灯", "灯笼街 - 茶馆门口"
    Vantora.saveGame(2)
    Vantora.saveData("file_3", {level = "high"})
    Game.save_name, Game.world.map.name, Game.save_id = "WANDERERWIDE", "Castle - The Long Gallery", 1
    local function open(menu) Game.world:openMenu(menu) end
    open(SaveMenu())
    tour(t, "save" .. chapter, {{"a_main", ""}, {"b_slots", "confirm down"}, {"c_question", "confirm"}, {"d_damaged", "cancel down confirm right"},
      {"e_saved", "cancel up*2 confirm"}})
    t.tap("confirm")
    open(SimpleSaveMenu(4))
    tour(t, "save" .. chapter, {{"f_simple", ""}, {"g_simple", "confirm"}})
    open(DarkStorageMenu())
    tour(t, "save" .. chapter, {{"h_storage", "right"}, {"i_storage", "confirm down right"}})
    open(RecruitMenu())
    tour(t, "save" .. chapter, {{"j_recruits", ""}, {"k_recruit", "confirm"}, {"l_recruit", "right"}})
    Input.active_gamepad, Input.connected_gamepad = 1, 1
    tour(t, "save" .. chapter, {{"m_partly", "gamepad:dpright"}, {"n_pad", "gamepad:b"}})
  end}
end

local function lightMenus(chapter)
  return {name = "the light menus of chapter " .. chapter, state = "light", run = function(t)
    Game.chapter = chapter
    content.item("light/plum", {name = "话梅糖", light = true, usable_in = "battle"})
    menus.fill("items", {"light/hot_chocolate", "light/plum", "light/box_of_heart_candy", "light/halloween_pencil", "light/egg",
      "light/glass", "light/bouquet", "light/eraser"})
    Game.world:registerCall("Call Home", "none")
    Game.world:registerCall("给茶馆打电话", "none")
    menus.open(t)
    tour(t, "light" .. chapter, {{"a_main", ""}, {"b_items", "confirm confirm right"}, {"c_stats", "cancel*2 down confirm"}})
    Game.party[1].name, Game.world.player.y = "小灯", 400
    tour(t, "light" .. chapter, {{"d_cell", "cancel down confirm"}, {"e_text", "cancel up*2 confirm confirm right confirm"}})
    t.waitFor(function() return not Game.world.menu end, "the text ends", "confirm")
    Game.world:openMenu(LightSaveMenu())
    tour(t, "light" .. chapter, {{"f_save", ""}, {"g_saved", "confirm"}})
  end}
end

local cases = {state = "game", blind = true}
for chapter = 1, 2 do
  for _, case in ipairs({darkMenu(chapter), saveMenus(chapter), lightMenus(chapter), shop("dark", chapter), shop("light", chapter)}) do
    table.insert(cases, case)
  end
end
return cases
