-- What the cases of the built-in content share: a new file in a chapter, a battle, and reading what comes up.
local battles = dofile("tests/helpers/battles.lua")
local builtin = {}

builtin.members = {"tolan", "marvi", "pellam", "carrow"}

-- From the state "game" or "light". Nothing is carried.
function builtin.newFile(t, chapter, party)
  Mod.info.chapter, Mod.info.party = chapter, party or {"tolan", "marvi", "pellam"}
  Mod.info.inventory = {key_items = {}}
  Vantora.setState("Game", nil, nil, false)
  t.ticks()
end

-- The ids of the items that pass the test, in order.
function builtin.items(test)
  local ids = {}
  for id in Utils.orderedPairs(Registry.items) do
    if not test or test(Registry.createItem(id)) then table.insert(ids, id) end
  end
  return ids
end

-- Against so many sturdy enemies that never attack, at the first choice.
function builtin.fight(t, count, encounter)
  encounter = encounter or Encounter()
  for _ = 1, count or 1 do
    local enemy = encounter:addEnemy(EnemyBattler("tollick_keyitem"))
    enemy.id, enemy.max_health, enemy.health = "post", 5000, 5000
  end
  Game:encounter(encounter, "ACTIONSELECT")
  t.waitFor(function() return Game.battle.battle_ui.animation_done end, "the panel")
  return table.unpack(Game.battle.enemies)
end

-- The others defend, and that turn runs to its end, or the battle does.
function builtin.endTurn(t, turn)
  while battles.isIn("ACTIONSELECT") and Game.battle.turn_count == turn do battles.choose(t, "defend") end
  t.waitFor(function()
    if battles.isIn("BATTLETEXT") then t.tap("confirm") end
    return not Game.battle or Game.battle.turn_count > turn and battles.isIn("ACTIONSELECT")
  end, "the next turn")
end

-- Reads the running cutscene to its end, and answers the texts of its boxes. A question is answered with that key.
function builtin.read(t, answer)
  local texts, last = {}, nil
  t.waitFor(function()
    local scene = Game.world.cutscene
    if not scene then return true end
    if scene.textbox and scene.textbox ~= last then
      last = scene.textbox
      table.insert(texts, last.text.text)
    end
    if scene.choicebox and not scene.choicebox.done then t.tap(answer or "left") end
    t.tap("cancel")
    t.ok(not last or last.text.state.current_line <= 3, "the box holds " .. tostring(texts[#texts]))
  end, "the scene's end", "confirm")
  return texts
end

-- Opens the dark menu's page of that place, then taps the keys.
function builtin.openPage(t, page, ...)
  t.tap("menu")
  t.waitFor(function() return Game.world.menu.animation_done end, "the menu")
  for _ = 2, page do t.tap("right") end
  for _, key in ipairs({"confirm", ...}) do t.tap(key) end
end

function builtin.closeMenu(t)
  t.waitFor(function() return not Game.world.menu end, "the menu's end", "cancel")
  t.ticks(10)
end

function builtin.throughSave(t)
  Vantora.saveGame(3)
  Vantora.setState("Game", 3, nil, false)
  t.ticks()
end

return builtin
