-- Pemblow's importer of Mirethorn's saves, with files written here as that game writes them.
local LENGTHS, FLAG_STARTS = {10318, 3055}, {317, 553}

-- Zeros, but for the given lines and flags.
local function saveText(chapter, lines, flags)
  local all = {}
  for i = 1, LENGTHS[chapter] do all[i] = lines and lines[i] or 0 end
  for id, value in pairs(flags or {}) do all[FLAG_STARTS[chapter] + id] = value end
  return table.concat(all, " \r\n") .. " \r\n"
end

local function write(path, text)
  local file <close> = assert(io.open(path, "wb"))
  file:write(text)
end

local function contentOf(path)
  local file <close> = assert(io.open(path, "rb"))
  return file:read("a")
end

-- Points the importer at these files, by name, until the answer is closed. None of them may have changed by then.
local function folder(t, files)
  local path = os.tmpname()
  MirethornLoader.init()
  MirethornLoader.path = path .. "-"
  for name, text in pairs(files) do write(path .. "-" .. name, text) end
  return setmetatable({}, {__close = function()
    os.remove(path)
    for name, text in pairs(files) do
      t.ok(contentOf(path .. "-" .. name) == text, name .. " is as it was")
      os.remove(path .. "-" .. name)
    end
  end})
end

local function import(t, chapter, text)
  local _ <close> = folder(t, {["filech" .. chapter .. "_0"] = text})
  MirethornLoader.load()
  return MirethornLoader.getSave(chapter, 1)
end

local function enter(t, light)
  Vantora.setState("Game", nil, nil, false)
  Game.world:stopCutscene()
  Game.world:loadMap("hearthgrove_orvessa")
  Game.inventory:clear()
  if light then Game:setLight(true) end
end

local function stored(inventory, name)
  local ids = {}
  for i = 1, inventory:getStorage(name).max do ids[i] = inventory:getItem(name, i) and inventory:getItem(name, i).id end
  return ids
end

local function worn(id)
  local member = Game:getPartyMember(id)
  local function idOf(item) return item and item.id end
  return {idOf(member:getWeapon()), idOf(member:getArmor(1)), idOf(member:getArmor(2))}
end

local function printed(t, text) return #Utils.filter(t.log(), function(line) return line:find(text, 1, true) end) end

local first_chapter = saveText(1, {
  "Tolan", "Pip", [11] = 250, [10316] = 154, [10317] = 2, [10318] = 45,
  [77] = 5, [78] = 1, [131] = 7, [133] = 7, [185] = 9, [290] = 2, [291] = 3,
  [236] = 1, [244] = 2, [280] = 8, [237] = 1, [238] = 6, [246] = 8, [283] = 5, [301] = 1, [315] = 9,
}, {[214] = 2, [241] = 6, [263] = 2})

local second_chapter = saveText(2, {
  "Wren", "Pip", [11] = 1200, [3053] = 71, [3054] = 28, [3055] = 90,
  [85] = 16, [86] = 8, [87] = 22, [147] = 17, [209] = 18, [271] = 13, [272] = 14,
  [330] = 16, [334] = 22, [352] = 33, [331] = 12, [356] = 14, [358] = 99, [360] = 15, [450] = 22, [451] = 21,
  [452] = 27, [475] = 28, [476] = 29, [523] = 30, [537] = 4, [541] = 11,
}, {[241] = 7, [309] = 9, [254] = 1, [439] = 1, [915] = 6, [925] = 3})

return {
  mod = "pemblow", blind = true,

  {name = "the folder is that of the system, under the name that the mod gives", run = function(t)
    local system, variables = nil, {LOCALAPPDATA = "C:\\Users\\x\\AppData\\Local", HOME = "/Users/x"}
    Utils.hook(System, "getName", function() return system end)
    Utils.hook(os, "getenv", function(_, name) return variables[name] end)
    local function pathOn(name)
      system = name
      enter(t)
      return MirethornLoader.path
    end
    t.eq({pathOn("Linux"), MirethornLoader.load(), MirethornLoader.getSave(1, 1)}, {nil, false})
    t.eq(pathOn("Windows"), "C:/Users/x/AppData/Local/Mirethorn/")
    Utils.hook(Vantora, "getLibConfig", function(get, id, key) return key == "macFolder" and "elsewhere" or get(id, key) end)
    t.eq(pathOn("OS X"), "/Users/x/Library/Application Support/elsewhere/")
    variables = {}
    t.eq({pathOn("Windows"), printed(t, "[MirethornLoader] Unsupported OS: Windows")}, {nil, 1})
  end},

  {name = "a filter chooses the files, and each is read once", run = function(t)
    local files = {}
    for chapter = 1, 2 do
      for suffix = 0, 5 do files["filech" .. chapter .. "_" .. suffix] = chapter .. suffix end
    end
    files.filech1_2 = nil
    for _, row in ipairs({
      {nil, "10 11 13 14 15 20 21 22 23 24 25"}, {{chapter = 2}, "20 21 22 23 24 25"}, {{slot = 2}, "11 14 21 24"},
      {{completed = false}, "10 11 20 21 22"}, {{chapter = 1, slot = 1, completed = true}, "13"},
    }) do
      local _ <close> = folder(t, files)
      MirethornLoader.load(row[1])
      local names = {}
      for i = 0, 11 do
        local save = MirethornLoader.getSave(i // 6 + 1, i % 6 + 1)
        names[#names + 1] = save and save.name
      end
      t.eq(table.concat(names, " "), row[2])
      local completion = MirethornLoader.getCompletion(1, 1)
      MirethornLoader.load()
      if completion then t.eq({MirethornLoader.getSave(1, 4), completion.slot, completion.completed}, {completion, 1, true}) end
    end
  end},

  {name = "both chapters' layouts", run = function(t)
    local save = import(t, 1, first_chapter)
    t.eq({save.name, save.vessel_name, save.money, save.plot, save.playtime}, {"Tolan", "Pip", 250, 154, 1.5})
    t.eq({save.room_id, save.room_name, save.team_name}, {282, "Under the Hedge", "The Lamp Committee"})
    t.eq(save.equipment.marvi, {weapon = "devilsknife", armor = {nil, "quibbestail"}})
    t.eq(save.inventory, {
      items = {"dark_candy", nil, "revivemint", [12] = "darkburger"}, key_items = {"cell_phone"},
      weapons = {"brave_ax", nil, "trefoil"}, armors = {[12] = "ironshackle"}, storage = {},
    })
    t.eq(save.lw_items, {"light/hot_chocolate", [8] = "light/cards"})
    t.eq({save.eggs, save.shadow_crystals, save.beat_quibbe, save.beat_bargley}, {{true, false}, 1, true, false})

    save = import(t, 2, second_chapter)
    t.eq({save.room_id, save.playtime, save.eggs, save.shadow_crystals}, {28, 3, {false, true}, 2})
    t.eq({save.glintrover, save.frostpyre, save.failed_frostpyre}, {true, true, false})
    t.eq(save.inventory.weapons, {"bounceblade", nil, "cheerscarf", [48] = "freezering"})
    t.eq({save.inventory.armors[48], save.inventory.storage[72], save.inventory.key_items[1]}, {"dealmaker", "revivedust", "keygen"})
    t.eq({save:getData(1), save:getData(11), save:getData(1, "number"), save:getData(11, "string")}, {"Wren", 1200, 0, "1200"})
    t.eq({save:getData(3, "boolean"), save:getData(3056, "boolean"), save:getData(3057, "boolean")}, {false, false})
    t.eq({save:checkFlag(925), save:checkFlag(925, 3), save:checkFlag(925, 2), save:checkFlag(916, false)}, {true, true, false, true})
  end},

  {name = "titles", run = function(t)
    for i, row in ipairs({
      {1, 29, {}, {0, 100, 200, 300, 1}}, {1, 154, {}, {1, 101, 200, 300, 1}}, {1, 30, {[252] = 1}, {2, 100, 200, 300, 1}},
      {2, 59, {[325] = 5}, {1, 101, 203, 300, 2}}, {2, 95, {[325] = 1, [925] = 1}, {3, 102, 204, 301, 2}},
      {2, 200, {[252] = 1, [922] = 1, [325] = 4}, {2, 103, 207, 300, 3}},
      {2, 0, {[915] = 3, [920] = 1, [921] = 1}, {5, 101, 203, 300, 2}},
      {2, 0, {[915] = 3, [916] = 1, [920] = 1, [252] = 1, [921] = 1}, {4, 101, 203, 303, 2}},
    }) do
      local save = import(t, row[1], saveText(row[1], {[10316] = row[2], [3053] = row[2]}, row[3]))
      local ids = save.title_ids
      t.eq({ids.tolan, ids.marvi, ids.pellam, ids.carrow, save.title_lv}, row[4], "row " .. i)
      for member in pairs(ids) do t.eq(#Utils.split(save:getTitle(member), "\n"), 3) end
    end
  end},

  {name = "every number stands for an item of the game", run = function(t)
    for name, count in pairs({ITEM_IDS = 33, KEY_ITEM_IDS = 15, WEAPON_IDS = 22, ARMOR_IDS = 22, LIGHT_ITEM_IDS = 14}) do
      t.eq(#Utils.filter(MirethornConsts[name], function(id) return Registry.getItem(id) end), count, name)
    end
  end},

  {name = "in the dark world a save replaces what the party wears and carries", run = function(t)
    enter(t)
    local inventory, carrow = Game.inventory, Game:getPartyMember("carrow")
    for _ = 1, 12 do inventory:addItem("koola") end
    local save = import(t, 2, second_chapter)
    Registry.items.fiberscarf = nil
    save:load()
    save:load()
    t.eq({Game.save_name, Game.money, Game:getFlag("shadow_crystals")}, {"Wren", 1200, 2})
    t.eq({worn("tolan"), worn("pellam"), worn("carrow")}, {{"mechasaber", "silver_card", "royalpin"}, {}, {"thornring", "silver_watch"}})
    t.eq(printed(t, "[MirethornLoader] Loaded invalid item: fiberscarf"), 2)
    t.eq(stored(inventory, "items"), {"cd_bagel", "dd_burger", "dogdollar"})
    t.eq(stored(inventory, "weapons"), {"bounceblade", nil, "cheerscarf", [48] = "freezering"})
    t.eq({stored(inventory, "storage"), stored(inventory, "key_items")}, {{"tensionbit", [24] = "tensiongem"}, {"shadowcrystal"}})
    t.eq({inventory:hasItem("koola"), carrow:getFlag("iceshocks_used"), carrow:getFlag("boldness")}, {false, 3, 18})
    t.eq(#Utils.filter(carrow.spells, function(spell) return spell.id == "frostpyre" end), 1)
    t.eq(carrow.title, save:getTitle("carrow"))

    import(t, 1, first_chapter):load()
    t.eq({worn("tolan"), worn("carrow")[1], stored(inventory, "storage")[1]}, {{"spookysword", "amber_card"}, "thornring", "tensionbit"})
  end},

  {name = "in the light world it waits for the way back into the dark", run = function(t)
    enter(t, true)
    local marvi = Game:getPartyMember("marvi")
    marvi:setWeapon("light/pencil")
    marvi:setArmor(1, "light/bandage")
    import(t, 1, first_chapter):load()
    t.eq(stored(Game.inventory, "items"), {"light/hot_chocolate", "light/cards", "light/ball_of_junk"})
    t.eq({worn("tolan"), worn("marvi")}, {{"light/pencil", "light/bandage"}, {"light/pencil", "light/bandage"}})
    local swapped = import(t, 1, saveText(1, {[290] = 3, [291] = 1}))
    t.eq({swapped.lw_weapon, swapped.lw_armor}, {}, "a bandage is no weapon, and a drink no armour")
    Game:setLight(false)
    t.eq({worn("tolan"), worn("marvi")}, {{"spookysword", "amber_card"}, {"devilsknife", nil, "quibbestail"}})
    t.eq(stored(Game.inventory, "items"), {"dark_candy", "revivemint", "darkburger"})
  end},

  {name = "short, long and garbled files give records that can be played and saved", run = function(t)
    enter(t)
    local noise = {}
    for i = 1, 40000 do noise[i] = string.char(Random.whole(0, 40) % 4 == 0 and 10 or Random.whole(0, 255)) end
    for name, text in pairs({
      empty = "", short = second_chapter:sub(1, 2000), long = second_chapter:rep(8), noise = table.concat(noise),
      huge_numbers = ("1e999\n"):rep(11000), fractions = ("-1.5\n"):rep(11000), code = ("os.exit(1)\n"):rep(11000),
      blanks = (" "):rep(500000) .. "x",
    }) do
      for chapter = 1, 2 do
        local save = import(t, chapter, text)
        save:load()
        Vantora.saveGame(1)
        local kept = Vantora.getSaveFile(1)
        t.eq({kept.name, kept.money}, {save.name, save.money}, name)
        t.ok(utf8.len(save.name), name)
      end
    end
    local empty = import(t, 2, "")
    t.eq({empty.name, empty.money, empty.room_name, empty.eggs, import(t, 1, "").room_name}, {"", 0, "Dark World?", {false, false}, " "})
    t.eq({import(t, 1, ("0\n"):rep(600000)), printed(t, "[MirethornLoader] Too large")}, {nil, 1})
  end},

  {name = "a game without one of the members is left as it was", run = function(t)
    enter(t)
    Game.party_data.carrow = nil
    local save, money, before = import(t, 2, second_chapter), Game.money, worn("tolan")
    t.fails(function() save:load() end, "carrow")
    t.eq({Game.money, worn("tolan")}, {money, before})
  end},
}
