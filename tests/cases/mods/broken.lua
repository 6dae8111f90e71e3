-- What a mod's author reads when something is wrong: what it is, where, and what to do.
local common = dofile("tests/helpers/common.lua")
local rooms = dofile("tests/helpers/rooms.lua")

local function find(t, name) common.load(t, "tests", "mods", name) end

-- Loads a mod as far as it gets. Gives the error, if there is one.
local function start(t, id)
  local problem
  local function try(step, ...)
    local fine, trouble = pcall(step, ...)
    if not fine then problem = trouble end
  end
  try(Vantora.loadMod, id, nil, nil, function() try(Vantora.preInitMod, id) end)
  while MOD_LOADING do t.ticks(1) end
  return problem
end

local function said(t, text)
  for _, line in ipairs(t.log()) do
    if line:find(text, 1, true) then return true end
  end
end

return {
  mod = false,
  {name = "a damaged manifest puts its mod on the failed list", run = function(t)
    for name, want in pairs({
      broken_comma = {"mod.json", "line 3, column 3", 'Mod "broken_comma" has an invalid mod.json!'},
      broken_list = {"mod.json", "must hold an object", "invalid mod.json!"},
      broken_id = {"mod.json", '"id" must be a text, not a list', "invalid mod.json!"},
      broken_options = {"mod.json", '"vantora" must be an object, not a number', "invalid mod.json!"},
      broken_library = {"lib.json", "libraries/half/lib.json: line 2", "has a library with an invalid lib.json!"},
      broken_dependency = {"lib.json", "Library 'needy' depends on library 'colors' but it could not be found.",
        'Issue loading mod "broken_dependency" - Library'},
      ["broken_zip.zip"] = {"mod.json", "broken_zip.zip is no zip archive, or a damaged one", 'Mod "broken_zip"'},
    }) do
      Vantora.Mods.clear()
      find(t, name)
      local failure = Vantora.Mods.failed_mods[1]
      t.ok(failure, name)
      t.eq({failure.path, failure.file}, {name:match("^[^.]+"), want[1]}, name)
      t.ok(failure.error:find(want[2], 1, true), name .. ": " .. failure.error)
      t.ok(said(t, want[3]), name .. " is also told at the console")
      t.eq(Vantora.Mods.getMod(name), nil)
      t.eq(Vantora.loadMod(name), false)
    end
  end},

  {name = "a broken script is named with its line", run = function(t)
    for name, message in pairs({
      broken_syntax = "tests/mods/broken_syntax/scripts/battle/enemies/slime.lua:4: ",
      broken_entry = "tests/mods/broken_entry/mod.lua:4: attempt to call a nil value (method 'inti')",
      broken_record = "tests/mods/broken_record/mod.lua:2: this replaces the engine's own Mod",
      broken_return = 'tests/mods/broken_return/scripts/data/items/potion.lua: "items/potion.lua" does not return value',
      broken_base = 'Couldn\'t find dependency in scripts/data/items for potion (tests/mods/broken_base/scripts/data/items/potion.lua needs "HealItme")',
    }) do
      find(t, name)
      local problem = start(t, name)
      t.ok(type(problem) == "string" and problem:find(message, 1, true), name .. ": " .. tostring(problem))
      Vantora.clearModState()
      t.eq(Mod, nil)
    end
  end},

  {name = "files that can't be read are named, and the mod runs without them", run = function(t)
    find(t, "broken_files")
    t.eq(start(t, "broken_files"), nil)
    for _, text in ipairs({
      '[WARNING] Image "town/house.png" is invalid or corrupted!',
      '[WARNING] "intro.mp4" unsupported - must use Ogg Theora videos.',
      '[WARNING] Bubble "round.json" has an invalid json file!',
      '[WARNING] Sound "bell.ogg" is invalid or corrupted!',
      "tests/mods/broken_files/assets/sprites/town/house.png",
    }) do t.ok(said(t, text), text) end
    t.eq(Assets.getTexture("town/house"), nil)
    Vantora.clearModState()
  end},

  {name = "libraries that a mod lists and doesn't have are passed over, as is a handler of no event", run = function(t)
    find(t, "broken_order")
    t.ok(said(t, "lists library 'gone' in \"lib_order\", but has no such library"))
    t.eq(start(t, "broken_order"), nil)
    t.eq(Mod.info.lib_order, {"here"})
    t.ok(said(t, 'broken_order/mod.lua:1: the engine doesn\'t call "postinit". Did you mean "postInit"?'))
    Vantora.clearModState()
  end},

  {name = "a manifest can't speak of files outside its mod", run = function(t)
    find(t, "broken_reach")
    local mod = Vantora.Mods.getMod("../../reach")
    t.eq({mod.path, mod.folder, mod.preview_script_path, mod.icon, mod.libs}, {"tests/mods/broken_reach", "broken_reach", nil, nil, {}})
  end},

  {name = "libraries load after what they depend on, also when some wait for each other", run = function(t)
    local libs = {
      a = {dependencies = {"b"}, optionalDependencies = {"gone"}},
      b = {optionalDependencies = {"c"}}, c = {},
      x = {dependencies = {"y"}}, y = {dependencies = {"x"}}, z = {dependencies = {"x"}},
    }
    t.eq(Vantora.Mods.sortLibraries({id = "m", libs = libs}), {"c", "b", "a", "x", "y", "z"})
    for _, id in ipairs({"x", "y", "z"}) do
      t.ok(said(t, ("Issue loading mod 'm' - Dependencies for library '%s' failed to load, likely circular dependency"):format(id)))
    end
  end},

  {name = "names that stand for nothing are told", run = function(t)
    local warnings = {
      ['broken.lua:%d: There is no sound "ouhc"'] = function() Assets.playSound("ouhc") end,
      ['broken.lua:%d: Texture not found: "hreo"'] = function() Sprite("hreo") end,
      ['"ui_selcet". Did you mean "ui_select"?'] = function() Assets.playSound("ui_selcet") end,
      ['"player/haert". Did you mean "player/heart"?'] = function() Sprite("player/haert") end,
      ['"player/heart.png". Did you mean "player/heart"?'] = function() Sprite("player/heart.png") end,
      ['"assets/sprites/player/heart". Did you mean "player/heart"?'] = function() Sprite("assets/sprites/player/heart") end,
      ['"party/tolan/dark/battle/ilde". Did you mean "party/tolan/dark/battle/idle"?'] = function() Sprite("party/tolan/dark/battle/ilde") end,
      ['"mod_mneu". Did you mean "mod_menu"?'] = function() Music("mod_mneu") end,
      ['There is no music "toun"'] = function() Music("toun") end,
      ['There is neither an action nor a key "enter"'] = function() Input.pressed("enter") end,
      ["broken.lua:%d: the base of this class is nil"] = function() Class(Nothing) end,
    }
    for text, run in pairs(warnings) do
      run()
      t.ok(said(t, text:format(debug.getinfo(run, "S").linedefined)), text)
    end
    for _, name in ipairs({"return", "lshift", "kp5", "ctrl", "é", "gamepad:a", "confirm"}) do Input.pressed(name) end
    t.ok(not said(t, 'key "return"') and not said(t, 'key "kp5"') and not said(t, 'key "lshift"'))
    t.fails(function() Utils.hook(Nothing, "draw", print) end, "a class or another table for its 'draw', not nil")
  end},

  {name = "slips are told once, with their line, and what is nearly a slip isn't", run = function(t)
    find(t, "slips")
    t.eq(start(t, "slips"), nil)
    Vantora.setState("Game", nil, nil, false)
    Game.inventory:addItem("pear")
    t.ticks(60)
    local told = {}
    rooms.enter({rooms.object("zone", 0, 0, {speed = 3})})
    for _, line in ipairs(t.log()) do table.insert(told, (line:match("^%[WARNING%] (.*)"):gsub("^tests/mods/slips/", ""))) end
    table.sort(told)
    local later = ', since the game is loaded after that. Do it in "function Mod:load(data, is_new_file)", if is_new_file is true.'
    t.eq(told, {
      'libraries/glow/lib.lua: the engine never calls Glow:init. End the file with "return Glow"',
      'mod.json:1: the engine\'s config has no "enableStorages". Did you mean "enableStorage"?',
      'mod.lua:11: There is no party member "carow". Did you mean "carrow"?',
      'mod.lua:12: The player has no state "WLAK", and stands still: player.state_manager:addState makes one. Did you mean "WALK"?',
      "mod.lua:13: A text doesn't wait at [wait:soon]. Write [wait:30] for 30 frames, or [wait:1s] for a second.",
      "mod.lua:13: A text has [func:absent], but its addFunction got no such function",
      'mod.lua:14: There is no border "caslte", neither in scripts/borders nor in assets/sprites/borders. Did you mean "castle"?',
      'mod.lua:21: the engine doesn\'t call "setStaet". Did you mean "setState"?',
      'mod.lua:23: the engine doesn\'t call "udpate". Did you mean "update"?',
      'mod.lua:2: the flag "plot" that init sets is lost' .. later,
      "mod.lua:2: the money that init sets is lost" .. later,
      'mod.lua:5: the engine doesn\'t call "drwa". Did you mean "draw"?',
      'mod.lua:8: the engine doesn\'t call "postLaod". Did you mean "postLoad"?',
      'scripts/battle/waves/rain.lua:3: the engine doesn\'t call "onStrat". Did you mean "onStart"?',
      'scripts/data/items/plum.lua: its id "pear" is also that of tests/mods/slips/scripts/data/items/pear.lua, which it replaces. Give it an id of its own: Class(..., "plum")',
      'scripts/data/items/plum.lua:3: "pear" has target = "alyl". Did you mean "ally"?',
      'scripts/hooks/Player.lua:4: the engine doesn\'t call "hanldeMovement". Did you mean "handleMovement"?',
      'scripts/objects/Leaf.lua:4: the engine doesn\'t call "udpate". Did you mean "update"?',
    })
    t.fails(function() Registry.createItem("plum") end, 'scripts/data/items/plum.lua defines "pear"')
    for _, id in ipairs({"date", "fig"}) do
      t.fails(function() Game.inventory:addItem(id) end, ('slips/scripts/data/items/%s.lua: the item "%s" must be a class that begins with Class(Item)'):format(id, id))
    end
    Vantora.clearModState()
  end},

  {name = "a mod whose manifest is damaged fails at that line", run = function(t)
    for name, place in pairs({broken_comma = "mod.json:3", broken_library = "libraries/half/lib.json:2"}) do
      find(t, name)
      t.fails(function() Vantora.startMod(name) end, ("mods/%s/%s: Failed to load mod"):format(name, place))
    end
  end},
}
