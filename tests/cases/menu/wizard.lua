local menu = dofile("tests/helpers/mainmenu.lua")

local function open(t, mods)
  menu.enter(t, mods)
  menu.tap(t, "confirm up confirm")
  return MainMenu.mod_create
end

-- Into the selected field, in the place of what it holds.
local function fill(t, text, ending)
  t.tap("return")
  t.ticks(2)
  TextInput.selectAll()
  TextInput.removeSelection()
  t.type(text)
  t.tap(ending or "return")
end

return menu.cases({
  {name = "with keys alone from the title through the wizard into the new mod, and back", run = function(t)
    local name = 'M "Tea": {id}\\é'
    open(t)
    fill(t, name)
    menu.tap(t, "down*2 confirm left")
    menu.picture(t, "wizard")
    menu.tap(t, "confirm down confirm down*6 confirm right*3")
    menu.picture(t, "config")
    menu.tap(t, "cancel down*10 confirm left confirm down*3")
    menu.picture(t, "config_scrolled")
    menu.tap(t, "cancel down confirm")
    t.eq(MainMenu.state, "MODSELECT")
    menu.awaitList(t)

    local mod = MainMenu.mod_list:getSelectedMod()
    t.eq({mod.id, mod.name, mod.chapter}, {"m_tea_{id}é", name, 1})
    t.eq(mod.config.vantora, {growStrongerChara = "pellam", mercyMessages = false})
    t.ok(Utils.readFile(mod.path .. "/mod.json"):find("            // Seeing +X% when", 1, true))
    t.ok(MainMenu.mod_list:checkCompatibility())
    t.ok(Utils.containsValue(Utils.findFiles(mod.path), "scripts/data/recruits"))

    menu.tap(t, "confirm down confirm confirm")
    t.ticks(12)
    menu.tap(t, "right confirm down confirm down left*2 confirm")
    t.ticks(25)
    menu.tap(t, "right confirm")
    menu.awaitGame(t)
    t.eq({Mod.info.id, Game.save_id, Game.save_name, Game.world.map.id}, {mod.id, 2, "BL", "room1"})
    t.ticks(20)
    t.press("escape")
    t.waitFor(function() return Vantora.getState() ~= Game end, "holding escape leaves the game")
    t.release("escape")
    menu.await(t, function() return Vantora.getState() == MainMenu end, "the menu")
    t.eq({MainMenu.state, Mod, MainMenu.music:isPlaying()}, {"TITLE", nil, true})
  end},

  {name = "the id follows the name until it is typed", run = function(t)
    local wizard = open(t)
    for name, id in pairs({["My Mod: Deluxe"] = "my_mod_deluxe", Con = "disallowed_id", ["c.o.m.1"] = "disallowed_id", ["..."] = ""}) do
      fill(t, name)
      t.eq({wizard.options.id[1], wizard.state}, {id, "MENU"})
    end
    t.tap("down")
    for _, row in ipairs({{"My/Mod 2", "mymod_2"}, {"lpt1", "lpt1", "escape"}, {"lpt1", "disallowed_id"}, {"own", "own"}}) do
      fill(t, row[1], row[3])
      t.eq({wizard.options.id[1], wizard.state}, {row[2], "MENU"})
    end
    t.tap("up")
    fill(t, "Other")
    t.eq(wizard.options.id[1], "own")
    t.tap("down")
    fill(t, "")
    t.eq(wizard.options.id[1], "other")
    menu.tap(t, "gamepad:a gamepad:b")
    t.eq({wizard.state, MainMenu.state, TextInput.active}, {"MENU", "MODCREATE", false}, "a gamepad gets out of a field")
  end},

  {name = "a mod that can't be made is refused, and leaves nothing behind", run = function(t)
    open(t, {there = "", folder = '"id": "m_other"'})
    local sounds = menu.listen()
    local function refused(name, reason)
      fill(t, name)
      t.tap("up")
      sounds()
      t.tap("confirm")
      t.eq({MainMenu.state, sounds()}, {"MODCREATE", "ui_cant_select"}, name)
      t.ok(not reason or menu.logged(t, "[ERROR] The mod can't be created: " .. reason), name)
      t.tap("down")
    end
    refused("")
    refused("m there", 'there is a mod "m_there" already')
    refused("m other", 'there is a mod "m_other" already')
    t.ok(Utils.readFile("mods/m_there/mod.json"))

    menu.hook(Utils, "findFiles", function(findFiles, folder)  -- the disk fails halfway
      if folder == "mod_template" then Cases.putFile("mods/m_new/scripts", "a file in the way") end
      return findFiles(folder)
    end)
    refused("m new", "")
    t.ok(not Utils.containsValue(Utils.findFiles("mods"), "m_new"))
  end},
})
