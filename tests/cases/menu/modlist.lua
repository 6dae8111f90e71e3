local menu = dofile("tests/helpers/mainmenu.lua")

local function ids()
  local listed = {}
  for _, mod in ipairs(MainMenu.mod_list.mods) do table.insert(listed, mod.id:sub(3)) end
  return table.concat(listed, " ")
end

return menu.cases({
  {name = "favourites come first, stay selected and are saved; hidden mods aren't listed", run = function(t)
    menu.enter(t, {
      a = '"name": "The Lighthouse", "subtitle": "A short walk", "version": "v1.2.0"', B = '"engineVer": "9.1", "version": "v0.3"',
      c = '"hidden": true', d = '"soulColor": [0, 1, 1], "keybinds": [{"id": "hop", "keys": ["h"]}]', e = "",
    })
    t.eq(ids(), "a B d e")
    menu.tap(t, "confirm up*2 menu down*2")
    t.eq(MainMenu.selected_mod.id, "m_B")
    t.ok(menu.printed(t)[" < v9.1.0"])
    menu.picture(t, "modlist")
    menu.tap(t, "down menu")
    t.eq({ids(), MainMenu.selected_mod.id, Vantora.loadConfig().favorites}, {"d e a B", "m_d", {"m_e", "m_d"}})
    t.eq({MainMenu.heart_outline.visible, MainMenu.heart:getColor()}, {true, 0, 1, 1, 1})
    t.tap("gamepad:dpleft")
    menu.picture(t, "modlist_gamepad")
    menu.tap(t, "menu cancel")
    t.eq({ids(), MainMenu.heart_outline.visible, MainMenu.heart:getColor()}, {"e a B d", false, 1, 0, 0, 1})
  end},

  {name = "a long list pages and scrolls", run = function(t)
    local mods = {}
    for i = 11, 21 do mods[i] = "" end
    menu.enter(t, mods)
    t.tap("confirm")
    local list = MainMenu.mod_list.list
    for _, step in ipairs({{"right", 6, 350}, {"down", 7, 350}, {"right", 12, 450}, {"left", 8, 450}, {"left", 3, 100},
      {"left", 1, 0}, {"left", 12, 450}, {"down", 1, 0}, {"down*5", 6, 50}}) do
      menu.tap(t, step[1])
      t.eq({step[1], list.selected, list.scroll_target}, step)
    end
    menu.picture(t, "modlist_long")
    t.tap("down", 60)
    t.eq({list.selected, list.scroll}, {12, 450}, "a held key stops at the end")
  end},

  {name = "any object may be an entry, and scripts may say which one creates a mod", run = function(t)
    menu.enter(t, {a = ""})
    local list, heard = MainMenu.mod_list.list, {}
    local entry = Object(0, 0, 424, 62)
    entry.id, entry.mod = "own", {id = "own", path = "mods/own"}
    for _, hook in ipairs({"onSelect", "onDeselect"}) do entry[hook] = function() table.insert(heard, hook) end end
    list:addMod(entry)
    menu.tap(t, "confirm up")
    t.eq({heard, list:getSelected(), list:getSelectedId(), list:getSelectedMod(), list:getById("own")},
      {{"onSelect"}, entry, "own", entry.mod, entry, 3})
    function list:isOnCreate() return self.selected == 1 end
    menu.tap(t, "down")
    t.eq(heard, {"onSelect", "onDeselect"})
    menu.tap(t, "menu confirm")
    t.eq({MainMenu.state, Vantora.Config.favorites}, {"MODCREATE", {}})
  end},

  {name = "which engines a mod is made for", run = function(t)
    local engine = Vantora.Version
    for _, row in ipairs({
      {"0.8.0", "0.8.1", false, "0.8.0"}, {"0.8.1", "0.8.1", true, "0.8.1"}, {"v1.2.9", "1.3.5", true, "1.2.9"},
      {"1.4", "1.3.0", false, "1.4.0"}, {"1.2", "2.0.0", false, "1.2.0"}, {{"1.0.0", "0.8.0"}, "1.2.0", true, "1.0.0"},
      {7, "1.2.0", true, "1.2.0"}, {"soon", "1.0.0", false, "nil"}, {{}, "1.0.0", false, "nil"},
    }) do
      Vantora.Version = Version(row[2])
      local compatible, highest = ModButton("A", 424, 62, {id = "a", path = "mods/a", engineVer = row[1]}):checkCompatibility()
      Vantora.Version = engine
      t.eq({row[1], row[2], compatible, tostring(highest)}, row)
    end
    t.ok(menu.logged(t, 'mods/a/mod.json: "engineVer" must be a version'))
  end},

  {name = "a mod's manifest decides whether a file is picked first", run = function(t)
    local started
    menu.hook(Vantora, "loadMod", function(_, id) started = id end)
    Vantora.saveData("file_1", {}, "m_3")
    menu.enter(t, {"", '"useSaves": "has_saves"', '"useSaves": "has_saves"', '"useSaves": false', '"encounter": "a"',
      '"encounter": "a", "useSaves": true'})
    t.tap("confirm")
    for i, picks in ipairs({true, false, true, false, false, true}) do
      started = nil
      t.tap("confirm")
      t.eq({MainMenu.state, started}, picks and {"FILESELECT"} or {"MODSELECT", "m_" .. i})
      menu.tap(t, picks and "cancel down" or "down")
    end
  end},

  {name = "a preview script hears of its button, and its errors cost only the preview", run = function(t)
    local script = [[
      local preview = {path = ...}
      function preview:init(mod, button) button:setColor(0.5, 1, 1) button:setFavoritedColor(1, 0.25) end
      function preview:onSelect() self.chosen = true end
      function preview:onDeselect() self.chosen = false end
      function preview:draw() Graphics.translate(5, 5) self.drawn = true end
      return preview]]
    menu.enter(t, {
      a = {"", ["preview.lua"] = "return {"}, b = {"", ["preview/preview.lua"] = script},
      c = {'"name": "Sea"', ["preview.lua"] = "return {hide_background = false, onSelect = function() error('too deep') end}"},
      d = {"", ["preview.lua"] = "return {drawOverlay = function() Graphics.push() error('no ink') end}", ["preview.ogg"] = "noise"},
    })
    local list = MainMenu.mod_list
    t.eq({list.scripts.m_b.path, list.scripts.m_b.drawn, list.scripts.m_a, list.scripts.m_d}, {"mods/m_b", true})
    menu.tap(t, "confirm down")
    t.ticks(16)
    t.eq({list.scripts.m_b.chosen, list.fades.m_b, MainMenu.background_fade}, {true, 1, 0})
    t.tap("menu")
    t.eq({list:getSelectedButton():getDrawColor()}, {1, 0.25, 1, 1})
    menu.tap(t, "down*2")
    t.ticks(16)
    t.eq({list.scripts.m_b.chosen, list.fades.m_b, MainMenu.background_fade}, {false, 0, 1}, "the table that draws still hears")
    for _, text in ipairs({"preview.lua error in m_a: mods/m_a/preview.lua:1:", "error in Sea: mods/m_c/preview.lua:1: too deep",
      "no ink", "The preview music of m_d can't be played"}) do
      t.ok(menu.logged(t, text), text)
    end
  end},

  {name = "a preview that fails half way leaves nothing set for the menu's own drawing", run = function(t)
    menu.enter(t, {
      a = {"", ["preview.lua"] = "return {init = function() Draw.pushCanvas(8, 8) end}"},
      b = {"", ["preview.lua"] = [[return {draw = function()
        Graphics.setBlendMode("add")
        Draw.pushCanvas(8, 8)
        Draw.pushScissor()
        Draw.scissor(0, 0, 4, 4)
        error("no ink")
      end}]]},
    })
    local forgotten = "error in m_a: mods/m_a/preview.lua:1: this Draw.pushCanvas has no Draw.popCanvas"
    for _, text in ipairs({forgotten, "no ink"}) do t.ok(menu.logged(t, text), text) end
    t.eq(Graphics.getBlendMode(), "alpha")
    t.ok(menu.printed(t)["Play a mod"])
  end},

  {name = "one music fades out before the next comes in", run = function(t)
    local tune = {["preview.ogg"] = Utils.readFile(Assets.getMusicPath("mod_menu"))}
    menu.enter(t, {a = Utils.merge({'"previewVolume": 0.5, "previewMusicPause": true'}, tune), b = Utils.merge({""}, tune)})
    local own, a, b = MainMenu.music, MainMenu.mod_list.music.m_a, MainMenu.mod_list.music.m_b
    t.tap("confirm")
    t.waitFor(function() return a.started end)
    t.eq({own.volume, own:isPlaying()}, {0, true})
    t.ticks(20)
    t.eq(a.volume, 0.5)
    t.tap("down")
    t.waitFor(function() return b.started end)
    t.ok(a.volume <= 0.05)
    t.ticks(20)
    t.ok(not a.started and a:tell() > 0, "paused")
    t.tap("down")
    t.ticks(35)
    t.eq({own.volume, b.started, b:tell()}, {1, false, 0})
    Vantora.setState({})
    t.ok(own.removed and a.removed and b.removed)
  end},
})
