-- The keys in a battle's menus and lists.
local battles = dofile("tests/helpers/battles.lua")

local function openMenu(count)
  Game.battle:clearMenuItems()
  for i = 1, count do Game.battle:addMenuItem({name = "Entry " .. i}) end
  Game.battle:setState("MENUSELECT", "ITEM")
end

return {
  state = "battle", blind = true,

  {name = "the cursor keeps to the entries", run = function(t)
    for _, row in ipairs({
      -- entries, from, key, to
      {7, 6, "down", 7}, {5, 4, "down", 4}, {5, 3, "down", 5}, {6, 6, "down", 6}, {3, 3, "right", 3}, {3, 3, "left", 3},
      {3, 1, "left", 2}, {3, 2, "right", 1}, {3, 2, "up", 2}, {3, 3, "up", 1}, {0, 1, "down", 1}, {0, 1, "confirm", 1},
    }) do
      openMenu(row[1])
      Game.battle.current_menu_x, Game.battle.current_menu_y = (row[2] - 1) % 2 + 1, (row[2] + 1) // 2
      t.tap(row[3])
      t.eq(Game.battle:getItemIndex(), row[4], Utils.dump(row))
    end
    t.tap("cancel")
    t.eq({Game.battle.state, battles.text()}, {"ACTIONSELECT", "[instant]* A skirmish breaks out!"})
  end},

  {name = "an entry's icon is a texture, the id of one, or a list with either and more", run = function(t)
    local icon, places = Assets.getTexture("ui/menu/icon/sword"), {}
    openMenu(0)
    Game.battle:addMenuItem({icons = {icon, "ui/menu/icon/sword", {icon, true, 3, 4}, {"ui/menu/icon/sword", false, 3, 4}}})
    Utils.hook(Draw, "draw", function(draw, texture, x, y, ...)
      if texture == icon then table.insert(places, {x, y}) end
      draw(texture, x, y, ...)
    end)
    t.ticks()
    t.eq(#places, 4)
    local x, y = table.unpack(places[1])
    t.eq({places[2], places[3]}, {{x + icon:getWidth(), y}, {x + 2 * icon:getWidth() + 3, y + 4}})
  end},

  {name = "an entry is chosen if it can be paid and no hook takes the key", run = function(t)
    local battle, chosen, asked = Game.battle, 0, {}
    openMenu(0)
    local entry = battle:addMenuItem({tp = 40, callback = function() chosen = chosen + 1 end, odd = true})
    t.eq({entry.name, entry.party, entry.color, entry.odd}, {"", {}, {1, 1, 1, 1}})
    function Mod:onBattleMenuSelect(reason, _, can_select)
      table.insert(asked, reason .. " " .. tostring(can_select))
      return #asked == 2
    end
    for _, tension in ipairs({32, 40, 40}) do
      Game:setTension(tension)
      t.tap("confirm")
    end
    t.eq({asked, chosen}, {{"ITEM false", "ITEM true", "ITEM true"}, 1})
  end},

  {name = "the items are listed while a scene goes through them", run = function(t)
    for _ = 1, 3 do Game.inventory:addItem("dark_candy") end
    Game.battle:startCutscene(function(cutscene)
      Game.inventory:addItemTo("storage", Game.inventory:getItem("items", 1))
      Game.battle:setState("ACTIONSELECT")
      cutscene:wait(10)
    end)
    t.ticks()
    for _, key in ipairs({"right", "right", "confirm"}) do t.tap(key) end
    t.eq({Game.battle.state, #Game.battle.menu_items}, {"MENUSELECT", 2})
  end},

  {name = "the list of enemies passes over gaps, and survives having nobody to choose", run = function(t)
    local battle = Game.battle
    for _ = 1, 3 do battle.encounter:addEnemy(EnemyBattler("tolan")) end
    local rows = Utils.copy(battle.enemies)
    rows[1].selectable = false
    rows[3]:spare()
    battles.choose(t, "fight")
    t.eq({battle.current_menu_y, battle:isHighlighted(rows[2]), battle:isHighlighted(rows[4])}, {2, true, false})
    t.tap("down")
    t.eq(battle.current_menu_y, 4)
    t.tap("down")
    t.eq(battle.current_menu_y, 2)
    rows[2].selectable, rows[4].selectable = false, false
    t.tap("up")
    t.tap("confirm")
    t.eq({battle.state, battle.current_menu_y}, {"ENEMYSELECT", 2})
    t.tap("cancel")
    t.eq(battle.state, "ACTIONSELECT")
    battle:resetEnemiesIndex()
    t.eq(battle.enemies_index, {rows[1], rows[2], rows[4]})
  end},

  {name = "acts are listed for those who may do them", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    enemy:registerAct("Hidden").hidden = true
    enemy:registerActFor("marvi", "Hers")
    enemy:registerAct("Absent", "", "carrow")
    enemy:registerAct("Asleep", "", "pellam")
    battle.party[3]:setSleeping(true)
    battles.choose(t, "act", 1)
    t.eq({battles.menu(), battle:canSelectMenuItem(battle.menu_items[2]), battle:isHighlighted(enemy)}, {{"检查", "Asleep"}, false, true})
  end},

  {name = "a registered X-Action is aimed, and cancel leads back to the spells", run = function(t)
    local battle = Game.battle
    battle:registerXAction("marvi", "Roar", "Loud", 8)
    battles.choose(t, "defend")
    battles.choose(t, "magic", "Roar")
    t.tap("cancel")
    t.eq({battle.state, battle.state_reason}, {"MENUSELECT", "SPELL"})
    t.tap("cancel")
    battles.choose(t, "magic", "Roar", 1)
    t.eq({battle.character_actions[2].action, battle.character_actions[2].name, Game:getTension()}, {"ACT", "Roar", 8})
  end},

  {name = "a box without buttons ignores the keys", run = function(t)
    Game.battle.battle_ui.action_boxes[1].buttons = {}
    t.tap("left")
    t.tap("confirm")
    t.eq({Game.battle.state, Game.battle.current_selecting}, {"ACTIONSELECT", 1})
  end},

  {name = "developers' keys need the setting", run = function(t)
    local battle, was = Game.battle, Vantora.Config.debug
    local function ctrl(key, debug)
      Vantora.Config.debug = debug
      t.press("lctrl")
      t.tap(key)
      t.release("lctrl")
      Vantora.Config.debug = was
    end
    ctrl("b", false)
    t.eq(#battle:getActiveParty(), 3)
    battle:hurt(30, true, "ALL")
    ctrl("h", true)
    ctrl("k", true)
    t.eq({Game.party[1]:getHealth(), Game:getTension()}, {Game.party[1]:getStat("health"), 200})
    battle:setState("DEFENDINGBEGIN", {Wave()})
    battles.reach(t, "DEFENDING")
    ctrl("j", true)
    t.eq({battle.soul.visible, battle.soul.collidable, battle.soul.parent}, {false, false, battle})
    ctrl("f", true)
    t.eq(battle.state, "DEFENDINGEND")
    battles.reach(t, "ACTIONSELECT")
    ctrl("y", true)
    t.ok(battles.text():find("EXP"))
  end},
}
