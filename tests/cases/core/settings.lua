return {
  {name = "settings survive, with keys that the engine doesn't know", run = function(t)
    t.eq(Vantora.Config.masterVolume, 0.6)
    Vantora.Config.favorites = {"a", "b"}
    Vantora.Config.ours = {deep = 3.5}
    Vantora.saveConfig()
    local config = Vantora.loadConfig()
    t.eq(config.favorites, {"a", "b"})
    t.eq(config.ours, {deep = 3.5})
    t.eq(config.borders, "off")
    t.eq(tostring(config.fps), "30")
    Vantora.Config.favorites, Vantora.Config.ours = {}, nil  -- later cases of this engine see the settings
    Vantora.saveConfig()
  end},
  {name = "data files stay inside their folder", mod = false, run = function(t)
    Vantora.saveData("notes", {one = 1, two = false}, "../../climb")
    t.eq(Vantora.loadData("notes", "../../climb"), {one = 1, two = false})
    t.ok(Vantora.hasAnySaves("../../climb"))
    Vantora.eraseData("notes", "../../climb")
    t.eq(Vantora.loadData("notes", "../../climb"), nil)
    Vantora.eraseData("notes", "../../climb")
    Vantora.saveData("empty", nil, "there")
    t.eq(Vantora.loadData("empty", "there"), {})
    t.fails(function() Vantora.saveData("notes", {}) end, "no mod runs")
  end},
  {name = "volume is kept between silent and full", run = function(t)
    for given, kept in pairs({[1.5] = 1, [-0.02] = 0, [0.25] = 0.25}) do
      Vantora.setVolume(given)
      t.eq(Vantora.getVolume(), kept)
    end
  end},
  {name = "settings that would break the start are named and start afresh", run = function(t)
    Cases.putFile("settings.json", '{"fps": 1e-9, "windowScale": 1e300, "favorites": 3, "defaultName": "Bo"}')
    local config = Vantora.loadConfig()
    t.eq({config.fps, config.windowScale, config.favorites, config.defaultName}, {30, 1, {}, "Bo"})
    t.eq(#t.log(), 3)
    t.ok(table.concat(t.log()):find('settings.json: "fps" must be from 1 to', 1, true))
    Cases.putFile("settings.json", "[60]")
    t.eq(Vantora.loadConfig()[1], nil, "a list holds no settings")
    Cases.putFile("settings.json", '{"fps": 0}')
    t.eq(Vantora.loadConfig().fps, 0, "as many as there are")
    Vantora.saveConfig()
  end},
  {name = "what can't be written is a warning, but for a save", run = function(t)
    local blocked = {"settings.json", "keybinds.json", "saves/cases/notes.json"}
    for _, file in ipairs(blocked) do Cases.putFile(file .. ".new/in the way", "") end
    for _, earlier in ipairs(Utils.findFiles("screenshots")) do Cases.putFile("screenshots/" .. earlier) end
    Cases.putFile("screenshots")
    Cases.putFile("screenshots", "")
    Vantora.setVolume(0.5)
    Vantora.setVolume(0.6)
    Input.saveBinds()
    t.tap("f9")
    t.fails(function() Vantora.saveData("notes", {}) end, "notes.json")
    local log = t.log()
    Cases.putFile("screenshots")
    for _, file in ipairs(blocked) do
      Cases.putFile(file .. ".new/in the way")
      Cases.putFile(file .. ".new")
    end
    t.eq(#log, 3, Utils.dump(log))
    for i, file in ipairs({"settings.json", "keybinds.json", "screenshots/"}) do t.ok(log[i]:find(file, 1, true), log[i]) end
  end},
  {name = "a write that was cut off is no save", run = function(t)
    Cases.putFile("saves/cut/file_1.json.new", "{")
    t.eq(Vantora.hasAnySaves("cut"), false)
  end},
}
