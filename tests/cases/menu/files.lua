local menu = dofile("tests/helpers/mainmenu.lua")

local ann = {name = "ANN", room_name = "The Pier", playtime = 3725.7, money = 5}

local function open(t, manifest)
  menu.enter(t, {a = '"name": "The Lighthouse", ' .. (manifest or "")})
  menu.tap(t, "confirm confirm")
  return MainMenu.file_select
end

-- A function that answers what the mod was last started with.
local function catchStart()
  local started
  menu.hook(Vantora, "loadMod", function(_, ...)
    started = {...}
    return true
  end)
  return function() return started end
end

local function openNamer(t, manifest)
  open(t, manifest)
  menu.tap(t, "confirm confirm")
  t.ticks(12)
  return MainMenu.file_name_screen.file_namer
end

return menu.cases({
  {name = "files are copied and erased, each step asked for", run = function(t)
    Vantora.saveData("file_2", ann, "m_a")
    local screen = open(t)
    t.eq({screen.files[2].time, screen.files[1].time, screen.files[1].name}, {"1:02:05", "--:--", "[EMPTY]"})
    menu.picture(t, "files")
    for _, step in ipairs({  -- keys, then the title, the state and the cursor
      {"down*3 confirm confirm", "It can't be copied.", "COPY", 1, 1},
      {"down confirm down confirm", "You can't copy there.", "COPY", 1, 2},
      {"down confirm", "Copy complete.", "SELECT", 1, 4},
      {"confirm down confirm down*2 confirm", "The file will be overwritten.", "COPY", 1, 3},
      {"cancel", "Choose a file to copy.", "COPY", 1, 2},
      {"cancel right confirm confirm", "There's nothing to erase.", "ERASE", 1, 1},
      {"down confirm confirm right confirm", "Please select a file.", "SELECT", 2, 4},
      {"confirm down confirm confirm", "Choose a file to erase.", "ERASE", 1, 2, picture = "erase"},
      {"confirm", "Erase complete.", "SELECT", 2, 4},
    }) do
      menu.tap(t, step[1])
      t.eq({step[1], screen:getTitle(), screen.state, screen.selected_x, screen.selected_y, picture = step.picture}, step)
      if step.picture then menu.picture(t, step.picture) end
    end
    t.eq({Vantora.loadData("file_3", "m_a"), Vantora.loadData("file_2", "m_a")}, {ann})
    t.ticks(91)
    t.eq(screen:getTitle(), "Please select a file.")
  end},

  {name = "a damaged file stays, and no failed copy costs a file", run = function(t)
    Cases.putFile("saves/m_a/file_1.json", '{"name": "AN')
    for slot = 2, 3 do Vantora.saveData("file_" .. slot, ann, "m_a") end
    local screen, started = open(t), catchStart()
    menu.tap(t, "confirm confirm")
    t.eq({screen.files[1].name, screen:getTitle(), started()}, {"[UNREADABLE]", "It can't be read."})
    menu.picture(t, "damaged")
    t.eq(Utils.readFile("saves/m_a/file_1.json"), '{"name": "AN')

    menu.tap(t, "down*3 confirm down confirm down*2 confirm")
    Vantora.eraseData("file_2", "m_a")
    t.tap("confirm")
    t.eq({screen:getTitle(), Vantora.loadData("file_3", "m_a")}, {"It can't be copied.", ann})
    menu.tap(t, "up confirm confirm")
    t.eq(started(), {"m_a", 3})
  end},

  {name = "a new file's name: asked for, or the default one cut to whole characters", run = function(t)
    local started = catchStart()
    Vantora.Config.defaultName = "ÉLODIE"
    for _, row in ipairs({
      {'"nameLimit": 3', true, {"m_a", 1, "ÉLO"}}, {'"nameInput": "none"', false, {"m_a", 1}},
      {'"nameInput": "force"', true, proposed = ""}, {'"nameLimit": 1', false, proposed = "É"},
    }) do
      Vantora.setState({})
      Vantora.Config.skipNameEntry = row[2]
      local namer = openNamer(t, row[1])
      if row.proposed then t.eq(namer.keyboard.text, row.proposed) else t.eq(started(), row[3]) end
    end
  end},

  {name = "the name keyboard: cancel deletes first, and a name has to be confirmed", run = function(t)
    local started = catchStart()
    local namer = openNamer(t, '"namesDeny": ["A"], "namesMessages": {"A": "TOO SHORT."}, "whiteFade": false')
    local function finish()
      namer.keyboard:finish()
      t.ticks(25)
    end
    t.tap("confirm")
    finish()
    t.eq({namer.text.text, #namer.choicer.choices[1]}, {"TOO SHORT.", 1})
    t.tap("confirm")
    t.ticks(15)
    menu.tap(t, "confirm cancel")
    t.ticks(3)
    t.eq({MainMenu.state, namer.keyboard.text}, {"FILENAME", ""})
    t.tap("cancel")
    t.ticks(3)
    t.eq({MainMenu.state, MainMenu.heart.visible}, {"FILESELECT", true})

    menu.tap(t, "down confirm confirm")
    t.ticks(12)
    namer = MainMenu.file_name_screen.file_namer
    menu.tap(t, "right confirm left confirm right confirm")
    menu.picture(t, "keyboard")
    finish()
    menu.tap(t, "confirm cancel")
    t.eq({namer.state, started()}, {"CONFIRM"})
    menu.picture(t, "name")
    menu.tap(t, "right confirm")
    t.eq({started(), MainMenu.fader.alpha}, {{"m_a", 2, "BAB"}, 1})
  end},

  {name = "a proposed name has the heart on END, wherever the keyboard has that", run = function(t)
    Vantora.Config.defaultName = "BO"
    local namer = openNamer(t, '"keyboardMode": "lowercase"')
    t.tap("confirm")
    t.ticks(25)
    t.eq({namer.state, namer.name}, {"CONFIRM", "BO"})
  end},

  {name = "a keyboard that can't be used gives way to the usual one", run = function(t)
    menu.enter(t)
    for _, layout in ipairs({"none", {name_y = "x"}, {step_x = {}}, {keyboard = "ABC"}, {keyboard = {}}, {keyboard = {{}}}}) do
      local namer = Vantora.Stage:addChild(FileNamer({mod = {keyboardMode = layout}}))
      t.ticks(12)
      t.tap("confirm")
      t.eq({namer.keyboard.text, #t.log() > 0}, {"A", true}, Utils.dump(layout))
      namer:remove()
    end
  end},

  {name = "some names restart the program", run = function(t)
    local result
    menu.hook(Vantora, "quit", function(_, how) result = how end)
    openNamer(t, '"namesCrash": ["AA"], "nameLimit": 1')
    menu.tap(t, "confirm confirm")
    t.eq({result, MainMenu.file_name_screen.file_namer.active}, {"restart", false})
  end},
})
