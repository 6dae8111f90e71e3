local menus = dofile("tests/helpers/menus.lua")

local function open(menu) return Game.world:openMenu(menu) end
local function isPlaying() return Game.world.state == "GAMEPLAY" and not Game.world.menu end

-- A folder stands where the file would be put together.
local function blockSlot(slot) Vantora.saveData("file_" .. slot .. ".json.new/in_the_way") end

return {
  state = "game", blind = true,
  {name = "empty and current slots save at once, others ask", run = function(t)
    Game.save_id, Game.playtime = 2, 3723
    local menu = open(SaveMenu({80, 120}))
    t.ok(menus.printed(t)["1:02:03"])
    menus.tap(t, "confirm down confirm")
    t.eq({menu.state, Game.save_id, Vantora.getSaveFile(3).spawn_position}, {"SAVED", 3, {80, 120}})
    local printed = menus.printed(t)
    t.ok(printed["File Saved"] and printed["62:03"] and not printed["Return"])
    menus.tap(t, "cancel")
    t.ok(isPlaying())

    Game.money = 7
    menu = open(SaveMenu())
    menus.tap(t, "confirm confirm confirm")
    Game.save_id, Game.money = 1, 8
    menu = open(SaveMenu())
    menus.tap(t, "confirm down*2 confirm right confirm confirm cancel")
    t.eq({menu.state, menu.selected_y, Vantora.getSaveFile(3).money}, {"SAVE", 3, 7})
    menus.tap(t, "confirm confirm")
    t.eq({menu.state, Vantora.getSaveFile(3).money}, {"SAVED", 8})
  end},
  {name = "a new game asks before it takes the place of another one", run = function(t)
    for _, class in ipairs({SaveMenu, SimpleSaveMenu, LightSaveMenu}) do
      Game.money = 5
      Vantora.saveGame(1)
      Game:load()
      local opens = class == SaveMenu and "confirm confirm" or "confirm"
      local menu = open(class())
      menus.tap(t, opens)
      t.eq({Game.save_id, menu.state, Vantora.getSaveFile(1).money}, {1, "OVERWRITE", 5})
      t.ok(menus.printed(t)["Overwrite Slot 1?"])
      menus.tap(t, "confirm")
      t.eq({menu.state, Vantora.getSaveFile(1).money}, {"SAVED", 0})
      menus.tap(t, "confirm")
      menu = open(class())
      menus.tap(t, opens)
      t.eq(menu.state, "SAVED", "its own slot")
      menus.tap(t, "confirm")
    end
    Vantora.saveGame(2)
    Vantora.saveGame(1)
    Game:load(Game:save(), 2)
    local menu = open(SimpleSaveMenu())
    menus.tap(t, "confirm")
    t.eq({Game.save_id, menu.state}, {2, "OVERWRITE"}, "a game that moved to another slot")
  end},
  {name = "a failed write is told, and changes nothing", run = function(t)
    blockSlot(2)
    Game:saveQuick()
    local menu = open(SaveMenu())
    menus.tap(t, "confirm down confirm")
    local printed = menus.printed(t)
    t.eq({menu.state, Game.save_id, Game.quick_save ~= nil, printed["File Saved"]}, {"SAVE", 1, true})
    t.ok(printed["Could Not Save"] and t.log()[1]:find("file_2.json", 1, true))
    menus.tap(t, "down confirm")
    t.eq({menu.state, Game.save_id, Game.quick_save}, {"SAVED", 3})

    Game:setFlag("mistake", print)
    for _, class in ipairs({SimpleSaveMenu, LightSaveMenu}) do
      menu = open(class(1))
      menus.tap(t, "confirm")
      t.eq({menu.state, Game.save_id, menus.printed(t)["Could not save."] ~= nil}, {"MAIN", 3, true})
    end
  end},
  {name = "a damaged slot counts as taken, and the others work", run = function(t)
    Vantora.saveData("file_2", {room_name = {}})
    Vantora.saveData("file_3.json/no_file")
    local menu = open(SaveMenu())
    menus.tap(t, "confirm")
    t.eq(menu.unreadable, {false, true, true})
    t.ok(menus.printed(t)["Unreadable File"])
    menus.tap(t, "down confirm")
    t.eq(menu.state, "OVERWRITE")
    menus.tap(t, "confirm")
    t.eq({menu.state, menu.unreadable[2], menu.saves[2].room_name}, {"SAVED", false, "Empty Room"})
    open(SimpleSaveMenu(3))
    t.ok(menus.printed(t)["Unreadable file."])
  end},
  {name = "the boxes of one slot", run = function(t)
    Game.playtime = 3723
    for slot, row in ipairs({{SimpleSaveMenu, "[EMPTY]", "LV 0", "1:02:03", "1:02:03"}, {LightSaveMenu, "Tolan", "LV 1", "0:00", "62:03"}}) do
      open(row[1](slot + 1, "spawn"))
      local printed = menus.printed(t)
      t.ok(printed[row[2]] and printed[row[3]] and printed[row[4]])
      menus.tap(t, "confirm")
      printed = menus.printed(t)
      t.ok(printed["File saved."] and printed[Game.save_name] and printed[row[5]])
      t.eq({Game.save_id, Vantora.getSaveFile().spawn_marker}, {slot + 1, "spawn"})
      menus.tap(t, "confirm")
      t.ok(isPlaying())
    end
    open(SimpleSaveMenu(1))
    menus.tap(t, "left confirm")
    t.ok(isPlaying() and not Vantora.hasSaveFile(1))
  end},
  {name = "storage and recruits open only where there are any, and lead back to the game", run = function(t)
    Game.inventory.storage_enabled = false
    local menu = open(SaveMenu())
    menus.tap(t, "down confirm right confirm")
    t.eq(Game.world.menu, menu)
    t.fails(RecruitMenu, "needs a recruit")
    Game.inventory.storage_enabled = true
    menus.addRecruits(1)
    for keys, class in pairs({["down confirm"] = DarkStorageMenu, ["down right confirm"] = RecruitMenu}) do
      open(SaveMenu())
      menus.tap(t, keys)
      t.eq({Game.world.menu:includes(class), Game.world.menu.state}, {true, "SELECT"})
      menus.tap(t, "cancel")
      t.ok(isPlaying())
    end
  end},
  {name = "a cutscene closes each of them, so that its keys save nothing", run = function(t)
    menus.addRecruits(1)
    for _, class in ipairs({SaveMenu, SimpleSaveMenu, DarkStorageMenu, RecruitMenu}) do
      local menu = Game.world:openMenu(class())
      t.ticks()
      Game.world:showText({"* One.", "* Two."})
      t.waitFor(function() return not Game.world:hasCutscene() end, "the text ends", "confirm")
      t.eq({menu.parent, Game.world.menu, Vantora.hasSaveFile(1)}, {nil, nil, false})
    end
  end},

  {name = "the storage exchanges slots", run = function(t)
    local heard = menus.listen()
    Game.inventory.storages.storage.max = 30
    menus.fill("items", {"dark_candy", "revivemint", "manual"})
    menus.fill("storage", {[26] = "top_cake"})
    local menu = open(DarkStorageMenu())
    menus.tap(t, "confirm confirm")
    t.eq({menus.ids("items"), menus.ids("storage")}, {{"revivemint", "manual"}, {"dark_candy", [26] = "top_cake"}})
    heard()
    menus.tap(t, "up confirm left up confirm")
    t.eq({menu:getSelectedIndex(), heard(), menu.description.text}, {36, "ui_cant_select", "---"})
    menus.tap(t, "down confirm")
    t.eq(menus.ids("items"), {"revivemint", "manual", "top_cake"})
    menus.tap(t, "confirm right cancel")
    t.eq({menu:getSelectedIndex(1), menu:getSelectedIndex(2), menu.list}, {11, 1, 1})
    t.fails(function() DarkStorageMenu("items", "celler") end, 'no storage "celler"')
  end},
  {name = "the recruits' pages", run = function(t)
    menus.addRecruits(20)
    local menu = open(RecruitMenu())
    for _, step in ipairs({{"up", 9, 1}, {"down*3", 3, 1}, {"left", 20, 3}, {"left", 11, 2}, {"right confirm right", 1, 3},
      {"cancel", 1, 1}, {"down*2 confirm", 3, 1}}) do
      menus.tap(t, step[1])
      t.eq({menu.selected, menu.selected_page}, {step[2], step[3]}, step[1])
    end
    t.ok(menus.printed(t)["Not yet fully recruited"])
    t.eq(#menu.recruit_box.children, 1)
  end},
}
