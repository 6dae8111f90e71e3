-- A player who presses keys at random in every menu meets no error, can always get out, and neither loses nor doubles
-- anything. MENUS_TICKS makes each run longer, MENUS_SEED takes other ways.
local chance = dofile("tests/helpers/chance.lua")
local menus = dofile("tests/helpers/menus.lua")
local content = dofile("tests/helpers/content.lua")

local ticks = tonumber(os.getenv("MENUS_TICKS") or 500)
local seed = tonumber(os.getenv("MENUS_SEED") or 1)
local members = {"tolan", "marvi", "pellam", "carrow"}
local keys = {"confirm", "confirm", "confirm", "confirm", "cancel", "cancel", "up", "down", "down", "left", "right", "right", "menu"}

-- Every item that is carried or worn, as a set. One that is in two places is an error.
local function belongings(t)
  local all = {}
  local function add(item)
    t.ok(not all[item], item.id .. " is there once")
    all[item] = true
  end
  for _, storage in pairs(Game.inventory.storages) do
    for index = 1, storage.max do
      if storage[index] then add(storage[index]) end
    end
  end
  for _, member in ipairs(Game.party) do
    for _, item in ipairs(member:getEquipment()) do add(item) end
  end
  return all
end

-- Items that note in `gone` when they agree to go, and in `new` what remains of them.
local function defineItems(random, gone, new)
  local kinds = {
    bun = {target = "ally", reactions = {marvi = "Good."}}, feast = {target = "party", result_item = "bun"}, bell = {},
    dust = {usable_in = "battle"}, letter = {type = "key", speaks = true}, song = {target = "ally", speaks = true},
  }
  for id, fields in pairs(kinds) do
    fields.light = Game.light
    local item = content.item(id, fields)
    function item:onWorldUse()
      if self.speaks then Game.world:showText("* Hm.") end
      gone[self] = self.type == "item" and random(4) > 1
      return gone[self]
    end
    function item:onToss()
      gone[self] = random(4) > 1
      return gone[self]
    end
    function item:createResultItem()
      local remains = Item.createResultItem(self)
      new[remains] = true
      return remains
    end
  end
  for _, id in ipairs({"light/eraser", "light/wristwatch", "light/pencil"}) do
    Utils.hook(Registry.getItem(id), "onToss", function(orig, self)
      gone[self] = true
      return orig(self)
    end)
  end
end

local stock = {
  dark = {items = {"bun", "feast", "bell", "dust", "song"}, storage = {"bun", "dust"}, key_items = {"letter", "tollick", "dapplin_fopple"},
    weapons = {"spookysword", "brave_ax", "ragger", "freezering", "everybodyweapon"}, armors = {"amber_card", "dealmaker", "pink_ribbon"}},
  light = {items = {"bun", "feast", "dust", "song", "light/eraser", "light/wristwatch"}},
}

local function pack(random, share)
  for _, storage in ipairs({"items", "storage", "key_items", "weapons", "armors"}) do
    local ids, chosen = stock[Game.light and "light" or "dark"][storage], {}
    for index = 1, ids and Game.inventory:getStorage(storage).max * share or 0 do chosen[index] = random(ids) end
    if ids then menus.fill(storage, chosen) end
  end
  Game.tension = 100
end

-- No more than a player would need: "cancel", the list of keys by its last row, and texts by reading on.
local function getOut(t)
  t.waitFor(function()
    local page = Game.world.menu and Game.world.menu.box
    if page and page.state == "CONTROLS" then menus.tap(t, "escape down*8 confirm") end
    if Game.world:hasCutscene() then t.tap("confirm") end
    return not Game.world.menu and not Game.world:hasCutscene()
  end, "the player gets out", "cancel")
  t.eq({Game.world.state, Game.lock_movement}, {"GAMEPLAY", false})
end

local function play(t, size, share, number)
  local random, gone, new = chance.dice(seed * 1000 + number), {}, {}
  local config = Utils.copy(Vantora.Config)
  Game.chapter = number % 2 + 1
  Game:setPartyMembers(table.unpack(members, 1, size))
  if Game.light then Game.party[1]:setArmor(1, "light/wristwatch") end  -- a bandage can be used up
  menus.setRule("overworldSpells", true)
  menus.setRule("enableRecruits", true)
  menus.addRecruits(random(20))
  defineItems(random, gone, new)
  Game.world:registerCall("Home", function(cutscene) cutscene:text("* Hello?") end)
  -- The hands stay the same, the window as it is, and the game goes on.
  for _, name in ipairs({"setBind", "saveBinds"}) do Utils.hook(Input, name, function() return random(2) == 1 end) end
  for _, name in ipairs({"resetWindow", "saveConfig"}) do Utils.hook(Vantora, name, function() end) end
  Utils.hook(Game, "returnToMenu", function() end)

  local function openAny()
    local own = Game.light and {LightSaveMenu} or {SaveMenu, SimpleSaveMenu, DarkStorageMenu, RecruitMenu}
    local class = own[random(#own * 3)]
    local menu = Game.world:openMenu(class and class())
    if menu.buttons then menu.selected_submenu, menu.animation_done = random(4), true end
  end

  local hands, had, money = chance.hands(t, random, keys), nil, Game.money + Game.lw_money
  for tick = 0, ticks - 1 do
    if tick % 250 == 0 then
      hands.letGo()
      getOut(t)
      pack(random, share)
      had = belongings(t)
    end
    if not Game.world.menu and not Game.world:hasCutscene() then openAny() end
    hands.play()

    local has = belongings(t)
    for item in pairs(had) do t.eq(not has[item], gone[item] == true, item.id .. " is gone") end
    for item in pairs(has) do t.ok(had[item] or new[item], item.id .. " came from somewhere") end
    t.ok(Game.money + Game.lw_money == money and Game.tension >= 0)
    had = has
  end
  hands.letGo()
  getOut(t)
  for name, value in pairs(config) do Vantora.Config[name] = value end
end

local cases = {blind = true, minutes = 3 + ticks // 500}
for _, run in ipairs({{"game", 1, 1}, {"game", 2, 0}, {"game", 3, 0.5}, {"game", 4, 1}, {"light", 1, 1}, {"light", 4, 0.5}, {"light", 2, 0}}) do
  local number = #cases + 1
  cases[number] = {name = ("%s: a party of %d, bags %d%% full"):format(run[1], run[2], run[3] * 100), state = run[1],
    run = function(t) play(t, run[2], run[3], number) end}
end
return cases
