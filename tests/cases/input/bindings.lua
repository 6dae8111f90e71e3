-- Which keys an action has: from the start, after the player chose, and out of the file.
local file = "keybinds.json"

-- The file's text while `run` runs; then the bindings are those of the start again.
local function withFile(bindings, run)
  Input.writeBinds(bindings)
  Input.loadBinds()
  run()
  Input.writeBinds({})
  Input.loadBinds()
end

return {
  {name = "the file holds every key, keyboard first", run = function(t)
    withFile({}, function()
      Input.saveBinds()
      local saved = Input.readBinds()
      t.eq(saved.confirm, {"z", "return", "gamepad:a"})
      t.eq(saved.debug_menu, {"shift+`"})
      t.eq(saved.console, {"`"})
      t.eq(saved.mod_rebind, {"/", "gamepad:x"})
      saved.superfast = nil  -- the test mod's
      local count = 0
      for _ in pairs(saved) do count = count + 1 end
      t.eq(count, 12)
    end)
  end},
  {name = "the player's keys come back", run = function(t)
    withFile({confirm = {"z"}, menu = {"ctrl+shift+x", "ctrl+"}, cancel = {"kp+", "ctrl++"}, fly = {"gamepad:x", "f"}}, function()
      t.eq(Input.getBoundKeys("confirm"), {"z"}, "no button left")
      t.eq(Input.key_bindings.menu, {{"ctrl", "shift", "x"}, {"ctrl", ""}})
      t.eq(Input.key_bindings.cancel, {"kp+", {"ctrl", "+"}}, "names with a plus")
      t.eq(Input.key_bindings.up, {"up"}, "what the file doesn't name")
      t.eq(Input.key_bindings.fly, nil, "nobody declares it")
      Input.saveBinds()
      t.eq(Input.readBinds().fly, {"f", "gamepad:x"})
      t.eq(Input.readBinds().menu, {"ctrl+shift+x", "ctrl+"})
    end)
  end},
  {name = "a mod's own actions", run = function(t)
    local getMods, getMod = Vantora.Mods.getMods, Vantora.Mods.getMod
    local mod = {id = "diver", name = "The Diver", libs = {fins = {keybinds = {{id = "kick", name = "Kick", keys = {{"shift", "k"}}}}}},
      lib_order = {"fins"}, keybinds = {{id = "dive", name = "Dive", keys = {"d"}, gamepad = {"gamepad:b"}}, {id = "float", name = "Float"}, {id = "drop", keys = 1}}}
    Vantora.Mods.getMods = function() return {mod} end
    Vantora.Mods.getMod = function(id) return (id == "diver" or id == "The Diver") and mod or nil end
    withFile({dive = {"v"}}, function()
      t.eq(Input.mod_keybinds, {diver = {"dive", "drop", "kick"}})
      t.eq(Input.getBoundKeys("dive"), {"v"})
      t.eq(Input.key_bindings.float, {})
      t.eq(Input.getText("drop"), "[1]")
      t.eq(Input.getBindName("kick"), "Kick")
      t.ok(Utils.containsValue({"dive", "drop", "float", "kick"}, Input.orderedNumberToKey(13)))
      t.ok(Input.setBind("kick", 1, "q"))
      Input.resetBinds(nil, "VANTORA")
      t.eq({Input.key_bindings.dive, Input.key_bindings.kick}, {{"v"}, {"q"}}, "not the engine's")
      Input.resetBinds(false, "diver")
      t.eq({Input.getBoundKeys("dive"), Input.key_bindings.kick}, {{"d"}, {{"shift", "k"}}})
      t.eq(mod.keybinds[1].keys, {"d"}, "the manifest")
    end)
    Vantora.Mods.getMods, Vantora.Mods.getMod = getMods, getMod
    Input.loadBinds()
  end},
  {name = "a key has one meaning", run = function(t)
    -- action, place, key, for a gamepad; whether it can be done, and what confirm, cancel and console have then
    local choices = {
      {"confirm", 1, "x", nil, true, {"x", "return"}, {"z", "shift"}, {"`"}},
      {"confirm", 3, "x", nil, true, {"z", "return", "x"}, {"shift"}, {"`"}},
      {"confirm", 2, "z", nil, true, {"return", "z"}, {"x", "shift"}, {"`"}},
      {"confirm", 3, "z", nil, false, {"z", "return"}, {"x", "shift"}, {"`"}},
      {"console", 2, "lshift", nil, true, {"z", "return"}, {"x"}, {"`", "shift"}},
      {"console", 2, "up", nil, false, {"z", "return"}, {"x", "shift"}, {"`"}},
      {"console", 1, "escape", nil, true, {"z", "return"}, {"x", "shift"}, {}},
      {"up", 1, "escape", nil, false, {"z", "return"}, {"x", "shift"}, {"`"}},
      {"confirm", 1, "gamepad:b", nil, false, {"z", "return"}, {"x", "shift"}, {"`"}},
      {"confirm", 1, "q", true, false, {"z", "return"}, {"x", "shift"}, {"`"}},
      {"console", 1, {"ctrl", "q"}, nil, true, {"z", "return"}, {"x", "shift"}, {{"ctrl", "q"}}},
      {"nothing", 1, "q", nil, false, {"z", "return"}, {"x", "shift"}, {"`"}},
    }
    for _, choice in ipairs(choices) do
      Input.resetBinds()
      local alias, index, key, gamepad, done, confirm, cancel, console = table.unpack(choice, 1, 8)
      local what = ("%s as %s of %s"):format(Utils.dump(key), index, alias)
      t.eq(Input.setBind(alias, index, key, gamepad), done, what)
      t.eq({Input.key_bindings.confirm, Input.key_bindings.cancel, Input.key_bindings.console}, {confirm, cancel, console}, what)
    end
    Input.resetBinds()
  end},
}
