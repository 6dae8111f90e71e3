-- The built-in items on their way through both worlds and a save, and what the light world does with them.
local battles = dofile("tests/helpers/battles.lua")
local builtin = dofile("tests/helpers/builtin.lua")

-- Of both inventories, in order. The ball of junk is the game's own doing.
local function carried(inventories)
  local ids = {}
  for _, inventory in ipairs(inventories or {Game.inventory, Game:isLight() and Game.dark_inventory or Game.light_inventory}) do
    for item in pairs(inventory.stored_items) do
      if item.id ~= "light/ball_of_junk" then table.insert(ids, item.id) end
    end
  end
  table.sort(ids)
  return ids
end

-- A map decides in which world a save goes on.
local function enter(t, light)
  Game.world:loadMap(light and "empty_light" or "empty")
  t.ticks()
  t.eq(Game:isLight(), light)
end

local function fill(inventory, id)
  local enabled = inventory.storage_enabled
  inventory.storage_enabled = true
  while inventory:addItem(id) do end
  inventory.storage_enabled = enabled
end

local function use(t, item, hook, answer)
  local result = item[hook or "onWorldUse"](item, Game.party)
  return builtin.read(t, answer), result
end

-- What a light item is after a visit to the dark world, where that isn't itself.
local in_the_dark = {
  ["light/cards"] = {"dapplin_fopple", "tollick"}, ["light/egg"] = {"egg"}, ["light/glass"] = {"shadowcrystal"},
  ["light/eraser"] = {"bounceblade"}, ["light/halloween_pencil"] = {"spookysword"}, ["light/lucky_pencil"] = {"trefoil"},
  ["light/mech_pencil"] = {"mechasaber"}, ["light/pencil"] = {"wood_blade"}, ["light/wristwatch"] = {"silver_watch"},
  ["light/ball_of_junk"] = {},
}

local function winFight(t)
  t.waitFor(function() return battles.isIn("ACTIONSELECT") or battles.isIn("MENUSELECT") end, "the turn's end", "confirm")
  Game.battle:setState("VICTORY")
  t.waitFor(function() return Game.state == "OVERWORLD" end, "the end of the fight", "confirm")
  t.ticks(10)
end

-- What the player can do to get rid of the item in a row of the light world's bag.
local ways_to_lose = {
  DROP = function(t, row)
    for _, key in ipairs({"menu", "confirm"}) do t.tap(key) end
    for _ = 2, row do t.tap("down") end
    for _, key in ipairs({"confirm", "right", "right", "confirm"}) do t.tap(key) end
    builtin.read(t)
    t.ticks(10)
  end,
  ["a fight's menu"] = function(t, row)
    builtin.fight(t)
    battles.choose(t, "item", Game.inventory:getItem("items", row):getName())
    winFight(t)
  end,
  ["a fight's script"] = function(t, row)
    builtin.fight(t)
    Game.battle:pushAction("ITEM", Game.battle.party[1], {data = Game.inventory:getItem("items", row)}, 1)
    winFight(t)
  end,
  ["a shop"] = function(t, row)
    Game:enterShop(Shop())
    t.ticks()
    for _, key in ipairs({"down", "confirm", "confirm"}) do t.tap(key) end
    for _ = 2, row do t.tap("down") end
    for _, key in ipairs({"confirm", "confirm"}) do t.tap(key) end
    Game.shop:leaveImmediate()
    t.ticks(10)
  end,
}

return {
  state = "game", blind = true, minutes = 10,

  {name = "every item goes through both worlds and a save in each, and nothing is lost or doubled", run = function(t)
    local ids = builtin.items()
    t.eq(#ids, 104)
    for chapter = 1, 2 do
      for _, id in ipairs(ids) do
        builtin.newFile(t, chapter, {"tolan"})
        t.ok(Game.inventory:addItem(id), id)
        enter(t, true)
        builtin.throughSave(t)
        enter(t, false)
        builtin.throughSave(t)
        t.eq(carried(), in_the_dark[id] or {id}, id)
      end
    end
  end},

  {name = "whatever is worn comes back from the light world", run = function(t)
    local light = {
      bounceblade = "eraser", mechasaber = "mech_pencil", spookysword = "halloween_pencil", trefoil = "lucky_pencil",
      silver_watch = "wristwatch",
    }
    builtin.newFile(t, 2, {"tolan"})
    for _, id in ipairs(builtin.items(function(item) return not item.light and (item.type == "weapon" or item.type == "armor") end)) do
      local tolan, item = Game.party[1], Registry.createItem(id)
      local weapon = item.type == "weapon"
      local function worn(slot) return weapon and Game.party[1]:getWeapon() or Game.party[1]:getArmor(slot) end
      if weapon then tolan:setWeapon(item) else tolan:setArmor(2, item) end
      enter(t, true)
      t.eq(worn(1).id, "light/" .. (light[id] or weapon and "pencil" or "bandage"), id)
      enter(t, false)
      t.ok(not weapon or worn() == item, "the very same " .. id)
      enter(t, true)
      builtin.throughSave(t)
      enter(t, false)
      t.eq({worn(2).id, Game.party[1]:getArmor(1).id, carried()}, {id, "amber_card", {}})
    end
  end},

  {name = "two friends become one pack of cards", run = function(t)
    builtin.newFile(t, 2)
    Game.inventory:addItem("tollick")
    enter(t, true)
    t.eq(Game.inventory:getItemByID("light/cards"):getName(), "Card")
    enter(t, false)
    Game.inventory:addItem("dapplin_fopple")
    enter(t, true)
    local cards = Game.inventory:getItemByID("light/cards")
    t.eq({carried(), cards:getName(), cards.cards}, {{"light/cards"}, "Cards", {"tollick", "dapplin_fopple"}})

    builtin.newFile(t, 2)
    Game.inventory:addItem("light/cards")  -- a pack that nobody filled stands for both
    Game.inventory:addItem("tollick")
    enter(t, true)
    t.eq(Game.inventory:getItemByID("light/cards").cards, {"tollick", "dapplin_fopple", "tollick"})
  end},

  {name = "crystal and glass tell each thing once, in whichever world", run = function(t)
    builtin.newFile(t, 2, {"tolan"})
    local crystal = Game.inventory:addItem("shadowcrystal")
    Game:setFlag("shadow_crystals", 3)
    t.ok(crystal:getDescription():find("\n.*%[3%]%.$"))
    Mod.onShadowCrystal = function() return true end
    t.eq({#use(t, crystal), crystal.flags}, {0, {}}, "the mod has dealt with it")
    Mod.onShadowCrystal = nil
    t.eq({#use(t, crystal), #use(t, crystal)}, {2, 1})
    enter(t, true)
    local glass = Game.inventory:getItemByID("light/glass")
    t.eq({#use(t, glass), #use(t, glass)}, {3, 1})
    enter(t, false)
    t.eq(Game.inventory:getItemByID("shadowcrystal").flags, {used_none = true, used_lw_no_party = true})
  end},

  {name = "whatever is thrown away, sold or used in the light world, nothing of the dark world is lost or doubled", run = function(t)
    local charm = Class(Item, "light/charm")
    function charm:init() Item.init(self) self.light, self.dark_item = true, "doorkey" end
    Registry.registerItem("light/charm", charm)
    Utils.hook(Item, "convertToDark", function(orig, ...) return orig(...) end)  -- as a library may
    t.eq({Registry.createItem("light/bouquet"):isSellable(), Registry.createItem("light/glass"):isSellable()}, {true, false})
    for what, lose in pairs(ways_to_lose) do
      builtin.newFile(t, 2, {"tolan"})
      local owned = {"amber_card", "amber_card", "dapplin_fopple", "doorkey", "shadowcrystal", "tollick", "wood_blade"}
      if what ~= "DROP" then table.insert(owned, 5, "egg") end  -- which has a farewell of its own
      for _, id in ipairs(owned) do
        if Registry.createItem(id).type == "key" and id ~= "doorkey" then Game.inventory:addItem(id) end
      end
      enter(t, true)
      for _, id in ipairs({"light/eraser", "light/wristwatch"}) do  -- which leaves what it wore in the bag
        t.eq(select(2, use(t, Game.inventory:addItem(id))), false)
      end
      Game.inventory:addItem("light/charm")
      builtin.throughSave(t)
      for row = Game.inventory:getItemCount("items"), 2, -1 do lose(t, row) end

      local bandage = Game.inventory:getItemByID("light/bandage")
      if bandage then use(t, bandage) end
      Game.inventory:removeItem("light/bandage")
      enter(t, false)
      t.eq(carried(), owned, what)
    end
  end},

  {name = "a fight in the light world uses up what does something there, and nothing else", state = "light", run = function(t)
    local rows = {
      ["light/bun"] = {HealItem, {target = "none", heal_amount = 5}, true}, ["light/rag"] = {Item, {}, false},
      ["light/flute"] = {HealItem, {target = "none", type = "key"}, true}, ["light/cola"] = {TensionItem, {tp_amount = 5}, true},
    }
    builtin.newFile(t, 2, {"tolan"})
    for id, row in pairs(rows) do
      local class = Class(row[1], id)
      function class:init()
        row[1].init(self)
        Utils.merge(self, row[2])
        self.name, self.light, self.usable_in = id, true, "all"
      end
      Registry.registerItem(id, class)
      Game.inventory:addItem(id)
    end
    for id, row in pairs(rows) do
      builtin.fight(t)
      battles.choose(t, "item", id)
      t.eq(not battles.isIn("MENUSELECT"), row[3], id)
      winFight(t)
    end
    t.eq(carried({Game.inventory}), {"light/flute", "light/rag"})
  end},

  {name = "without room for the other, crystal and glass stay what they are", run = function(t)
    builtin.newFile(t, 2)
    Game.inventory:addItem("shadowcrystal")
    fill(Game.light_inventory, "light/bouquet")
    enter(t, true)
    t.eq(carried({Game.dark_inventory}), {"shadowcrystal"})

    builtin.newFile(t, 2)
    fill(Game.inventory, "doorkey")
    enter(t, true)
    Game.inventory:addItem("light/glass")
    enter(t, false)
    t.eq(carried({Game.light_inventory}), {"light/glass"})
  end},

  {name = "a bandage gives back the armours that fit, and keeps the rest", run = function(t)
    builtin.newFile(t, 2, {"pellam"})
    fill(Game.inventory, "chainmail")
    Game.inventory:removeItem("chainmail")
    enter(t, true)
    local bandage, dark = Game.party[1]:getArmor(1), Game.inventory:getDarkInventory()
    t.eq({select(2, use(t, bandage)), (dark:hasItem("amber_card")), (dark:hasItem("white_ribbon"))}, {false, true, false})
    dark:removeItem("amber_card")
    t.eq({select(2, use(t, bandage)), (dark:hasItem("amber_card")), (dark:hasItem("white_ribbon"))}, {true, false, true})
  end},

  {name = "every light item can be used, looked at and dropped", run = function(t)
    -- The boxes that USE, INFO and DROP show; whether it is used up, and whether it is dropped.
    local rows = {
      bandage = {1, 1, 1, true, true}, bouquet = {1, 1, 1, false, true}, box_of_heart_candy = {3, 1, 1, true, true},
      cards = {1, 1, 1, false, false}, egg = {1, 1, 1, false, true}, glass = {2, 2, 2, false, false},
      hot_chocolate = {1, 1, 1, true, true}, ball_of_junk = {1, 1, 3, false, false},
    }
    for chapter = 1, 2 do
      builtin.newFile(t, chapter)
      enter(t, true)
      for _, id in ipairs(builtin.items(function(item) return item.light end)) do
        local item = Game.inventory:getItemByID(id) or Game.inventory:addItem(id)
        local used, gone = use(t, item)
        local checked = use(t, item, "onCheck")
        local tossed, dropped = use(t, item, "onToss", chapter == 1 and "left" or "right")
        t.eq({#used, #checked, #tossed, gone, dropped}, rows[id:sub(7)] or {1, 1, 1, false, true}, id)
        while Game.inventory:getItem("items", 2) do Game.inventory:removeItemFrom("items", 2) end
      end
    end
  end},

  {name = "the ball of junk takes all with it but key items and the storage", run = function(t)
    for chapter, yes in ipairs({"right", "left"}) do
      builtin.newFile(t, chapter)
      for _, id in ipairs({"dark_candy", "top_cake", "ragger", "chainmail", "doorkey"}) do Game.inventory:addItem(id) end
      Game.inventory:addItemTo("storage", "favwich")
      enter(t, true)
      local ball = Game.inventory:getItemByID("light/ball_of_junk")
      t.eq(#use(t, ball, "onCheck"), 2, "it smells of the candy")
      Mod.onJunkCheck = function(_, item, comment) return comment .. " Mostly." end
      t.ok(use(t, ball, "onCheck")[2]:find("Mostly"))
      Mod.onJunkCheck = nil
      t.eq(#use(t, ball, "onToss", yes), 5)
      t.eq({carried(), (Game.inventory:hasItem("light/ball_of_junk"))}, {{"doorkey", "favwich"}, false})
    end
  end},

  {name = "every key item is chosen in the menu, and stays", run = function(t)
    local boxes = {cell_phone = 2, egg = 1, shadowcrystal = 2}
    for _, id in ipairs(builtin.items(function(item) return item.type == "key" and not item.light end)) do
      builtin.newFile(t, 2)
      local item = Game.inventory:addItem(id)
      builtin.openPage(t, 1, "left", "confirm")
      t.ticks(45)
      t.picture("key_" .. id)
      t.eq(#Game.stage:getObjects(TollickKeyItem), id == "tollick" and 1 or 0, id)
      t.tap("confirm")
      t.eq(#builtin.read(t), boxes[id] or 0, id)
      builtin.closeMenu(t)
      t.eq({carried(), item.actor}, {{id}})
    end
  end},

  {name = "the last sweet is one too many", state = "light", run = function(t)
    Game.party[1].lw_health = 2
    for _, state in ipairs({"OVERWORLD", "GAMEOVER"}) do
      Game.inventory:addItem("light/box_of_heart_candy")
      for _, key in ipairs({"menu", "confirm", "down", "confirm", "confirm"}) do t.tap(key) end
      t.eq({Game.state, Game.party[1].lw_health, carried({Game.inventory})}, {state, 1, {}})
      if state == "OVERWORLD" then builtin.read(t) end
      t.ticks(10)
    end
  end},

  {name = "the phone pauses the music for its noise", run = function(t)
    Game.world.music:play("battle")
    Game.inventory:getItemByID("cell_phone"):onWorldUse()
    t.ticks(100)
    t.ok(not Game.world.music:isPlaying())
    t.tap("confirm")
    t.ticks(150)
    t.ok(Game.world.music:isPlaying())
    t.eq(#builtin.read(t), 1)
  end},
}
