-- What a player has come across in the running mod, so that one can tell where the player is blind.
--
--   local seen = sights.begin()
--   seen.look()     -- now and then
--   seen.report()   -- lines: for each kind, what the mod defines and wasn't seen, or else what was seen
local sights = {}

local definitions = {
  maps = function() return Utils.merge(Utils.copy(Registry.maps), Registry.map_data) end,
  encounters = function() return Registry.encounters end,
  waves = function() return Registry.waves end,
  shops = function() return Registry.shops end,
  ["world cutscenes"] = function() return Registry.world_cutscenes end,
  ["battle cutscenes"] = function() return Registry.battle_cutscenes end,
}

local function sortedKeys(set)
  local keys = Utils.getKeys(set)
  table.sort(keys)
  return keys
end

function sights.begin()
  local seen, kinds = {}, {}

  function seen.note(kind, name)
    kinds[kind] = kinds[kind] or {}
    if name then kinds[kind][name] = true end
  end

  local function noteScreen(screen)
    if not screen then return end
    seen.note("screens", Utils.getClassName(screen) .. (type(screen.state) == "string" and ":" .. screen.state or ""))
  end

  -- A file of several scripts counts as one.
  local function noteCutscene(kind, cutscene) seen.note(kind, cutscene and cutscene.id and cutscene.id:match("^[^.]*")) end

  local function lookAtBattle(battle)
    seen.note("encounters", battle.encounter.id)
    noteCutscene("battle cutscenes", battle.cutscene)
    for _, wave in ipairs(battle.waves) do seen.note("waves", wave.id) end
    for _, action in ipairs(battle.current_actions) do seen.note("actions", action.action) end
    for _, enemy in ipairs(battle.defeated_enemies) do seen.note("ends of enemies", enemy.done_state) end
  end

  function seen.look()
    local world = Game.world
    seen.note("maps", world.map.id)
    seen.note("shops", Game.shop and Game.shop.id)
    noteCutscene("world cutscenes", world.cutscene)
    if Game.battle then lookAtBattle(Game.battle) end
    for _, name in ipairs({"battle", "shop", "gameover", "legend"}) do noteScreen(Game[name]) end
    noteScreen(world.menu)
    if world.menu and isClass(world.menu.box) and not world.menu.box:includes(UIBox) then noteScreen(world.menu.box) end
  end

  function seen.report()
    local lines = {}
    for kind in pairs(definitions) do seen.note(kind) end
    for kind, names in Utils.orderedPairs(kinds) do
      local all = definitions[kind] and sortedKeys(definitions[kind]())
      local missed = all and Utils.filter(all, function(id) return not names[id] end)
      if not all then table.insert(lines, kind .. ": " .. table.concat(sortedKeys(names), ", "))
      elseif missed[1] then table.insert(lines, ("%s: of %d, all but %s"):format(kind, #all, table.concat(missed, ", ")))
      elseif all[1] then table.insert(lines, ("%s: all %d"):format(kind, #all)) end
    end
    return lines
  end

  return seen
end

return sights
