local menu = dofile("tests/helpers/mainmenu.lua")

local function entry() return MainMenu.title_screen.options[MainMenu.title_screen.selected_option][1] end

return menu.cases({
  {name = "the title wraps on a press, stops on a held key, and screens come back to their entry", run = function(t)
    menu.enter(t)
    menu.picture(t, "title")
    t.tap("up")
    t.eq(entry(), "quit")
    t.tap("right")
    t.eq(entry(), "play")
    t.tap("gamepad:dpright")
    t.eq(entry(), "play", "not sideways on a gamepad")
    t.tap("down", 60)
    t.eq(entry(), "quit")

    menu.tap(t, "up*2 confirm left")
    t.eq({MainMenu.state, MainMenu.credits.selected_page}, {"CREDITS", 1})
    menu.picture(t, "credits1")
    menu.tap(t, "right*2")
    t.eq(MainMenu.credits.selected_page, 2)
    menu.picture(t, "credits2")
    t.tap("cancel")
    t.eq({MainMenu.state, entry(), MainMenu.title_screen:selectOption("nothing")}, {"TITLE", "credits", false})
  end},

  {name = "the heart arrives in fast-forward too", run = function(t)
    menu.enter(t)
    FAST_FORWARD = true
    t.tap("up")
    FAST_FORWARD = false
    t.eq({MainMenu.heart:getPosition()}, {MainMenu.heart_target_x, MainMenu.heart_target_y})
  end},

  {name = "only the hash of another commit makes the version outdated", run = function(t)
    local own, other, answer = ("a"):rep(40), ("b"):rep(40), nil
    menu.hook(GitFinder, "fetchCurrentCommit", function() return own end)
    menu.hook(GitFinder, "fetchLatestCommit", function(_, _, callback) answer = callback end)
    menu.enter(t)
    local line = "v" .. tostring(Vantora.Version) .. " (aaaaaaa)"
    for _, reply in ipairs({{200, own .. "\n"}, {404, other}, {200, "<html>"}, {0}}) do
      answer(table.unpack(reply))
      t.eq(MainMenu.ver_string, line)
    end
    answer(200, other)
    t.eq(MainMenu.ver_string, line .. " (outdated!)")
  end},

  {name = "broken mods are shown on entry and after a new look into the folder", run = function(t)
    menu.enter(t, {one = '"name": ]', two = {"", ["libraries/l/lib.json"] = '{"dependencies": ["gone"]}'}, three = "]", four = "]"})
    t.eq(MainMenu.state, "MODERROR")
    t.ok(menu.logged(t, "[ERROR] mods/m_two: Library 'l' depends on"))
    t.ok(menu.printed(t)["...and 2 more"])
    menu.picture(t, "moderror")
    t.tap("confirm")
    t.eq(MainMenu.state, "TITLE")

    MainMenu:focus()
    t.ok(not MainMenu.mod_list.loading_mods, "nothing has changed")
    menu.install("five", "")
    MainMenu:focus()
    menu.awaitList(t)
    t.eq(MainMenu.state, "MODERROR")
    t.tap("cancel")
    t.eq({MainMenu.state, MainMenu.mod_list:getSelectedMod().id}, {"MODSELECT", "m_five"})
  end},

  {name = "a build for one mod has that mod's menu", run = function(t)
    TARGET_MOD = "m_b"
    local tune = Utils.readFile("assets/sounds/vantora_intro.ogg")
    menu.enter(t, {a = "", b = {'"name": "Bee", "version": "v2"', ["preview.ogg"] = tune}})
    t.eq({MainMenu.selected_mod.id, MainMenu.music.current}, {"m_b", "mods/m_b/preview.ogg"})
    local texts = menu.printed(t)
    t.ok(texts["开始游戏"] and texts["Bee: v2"])
    menu.picture(t, "target")

    Vantora.saveData("file_2", {name = "ANN"}, "m_b")
    menu.tap(t, "down confirm cancel up confirm")
    t.eq(MainMenu.state, "FILESELECT")
    t.tap("cancel")
    t.ok(menu.printed(t)["继续游戏"])

    TARGET_MOD = "m_c"
    t.fails(function() MainMenu.mod_list:buildModList() end, "No mod found: m_c")
  end},

  {name = "the preview.lua of docs/first-mod.md translates that menu, and adds a page to the credits", run = function(t)
    local page <close> = assert(io.open("docs/first-mod.md"))
    TARGET_MOD = "m_a"
    menu.enter(t, {a = {"", ["preview/preview.lua"] = page:read("a"):match("```lua\n(%-%- preview/preview.lua.-)```")}})
    local function read(name)
      local texts = menu.printed(t)
      for text in pairs(texts) do t.ok(not text:find("[\xe3-\xef]"), text) end
      menu.picture(t, name)
      return texts
    end
    t.ok(read("english_title")["Start"])
    menu.tap(t, "down*2 confirm")
    t.ok(read("own_credits")["Your name"])
    for number = 2, #MainMenu.credits.pages do
      t.tap("right")
      read("credits_" .. number)
    end
  end},

  {name = "random keys meet no error: without mods, with broken ones, with damaged saves", run = function(t)
    local keys = {"up", "down", "down", "left", "right", "z", "z", "z", "return", "x", "c", "/", "escape", "lshift", "q",
      "gamepad:a", "gamepad:b", "gamepad:x", "gamepad:dpdown"}
    for _, name in ipairs({"quit", "openDocumentation", "resetWindow", "loadMod"}) do menu.hook(Vantora, name, function() end) end
    menu.hook(MainMenuModCreate, "createMod", function() return false end)
    menu.hook(MainMenuTitle, "onEnter", function(onEnter, self, ...)
      onEnter(self, ...)
      self.options[2][1] = "nothing"  -- it would open a window
    end)
    local odd = [["engineVer": ["soon", 5, {}], "soulColor": ["red"], "nameLimit": "x", "subtitle": {}, "iconDelay": [],
      "keyboardMode": "none", "namesCrash": 3, "namesMessages": [1], "nameText": {}, "previewVolume": "loud",
      "keybinds": [{"id": "hop", "keys": ["h"]}] ]]
    local failing = "local function no() error('no') end return {onSelect = no, onDeselect = no, draw = no, drawOverlay = 5}"
    local roads = {"", "down*2 confirm", "down*2 confirm down confirm", "down*2 confirm down*2 confirm up*3 confirm",
      "down*2 confirm right*2 down*2 confirm", "down*3 confirm", "confirm", "confirm up confirm",
      "confirm up confirm down*3 confirm", "confirm confirm", "confirm confirm down*2 confirm confirm"}
    local seen = {}
    for _, mods in ipairs({{}, {a = {odd, ["preview.lua"] = failing, ["preview.ogg"] = "noise"}, b = '"engineVer": []', c = "]"}}) do
      menu.enter(t, mods)
      for _, road in ipairs(roads) do
        Cases.putFile("saves/m_a/file_1.json", '{"name": ')
        Cases.putFile("saves/m_a/file_2.json", '{"name": {}, "playtime": 1e400, "room_name": 5}')
        Cases.putFile("saves/m_a/file_3.json")
        Input.resetBinds()
        if TextInput.active then TextInput.endInput() end
        Vantora.setState("MainMenu")
        seen[MainMenu.state] = true
        MainMenu:setState("TITLE")
        menu.tap(t, road)
        for _ = 1, 60 do
          seen[MainMenu.state] = true
          t.tap(Utils.pick(keys), Random.whole(1, 20) == 1 and 20 or 1)
        end
      end
      Vantora.setState({})
    end
    t.eq(Utils.tableLength(seen), 12, "every screen")
  end},
})
