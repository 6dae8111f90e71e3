local menus = dofile("tests/helpers/menus.lua")
local content = dofile("tests/helpers/content.lua")

local yellow, red = {1, 1, 0, 1}, {1, 0, 0, 1}

return {
  state = "game", blind = true,

  {name = "a mod's own menu hears what its pages say", run = function(t)
    content.item("pie", {target = "ally"})
    menus.fill("items", {"pie"})
    for _, row in ipairs({
      {"DarkItemMenu", "confirm", "setDescription", "confirm", "partySelect"},
      {"DarkItemMenu", "confirm cancel", "setDescription setDescription", "cancel", "closeBox"},
      {"DarkEquipMenu", "confirm cancel", "setDescription setDescription", "cancel", "closeBox"},
      {"DarkPowerMenu", "confirm cancel", "setDescription setDescription", "cancel", "closeBox"},
      {"DarkConfigMenu", "down", "", "cancel", "closeBox"},
    }) do
      local called, page = menus.openOwn(t, row[1])
      menus.tap(t, row[2])
      t.eq(called(), row[3], row[1])
      menus.tap(t, row[4])
      t.eq(called(), row[5], row[1])
      page:remove()
      t.ticks()
      t.eq(called(), page.party and "updateSelectedBoxes" or "", row[1])
      Game.world:closeMenu()
    end
  end},

  {name = "cancel leaves a page that a mod opened without a menu", run = function(t)
    content.item("pie", {target = "ally"})
    menus.fill("items", {"pie"})
    for _, class in ipairs({"DarkItemMenu", "DarkEquipMenu", "DarkPowerMenu", "DarkConfigMenu", "LightStatMenu"}) do
      local page = Game.world:openMenu(_G[class]())
      t.ticks()
      menus.tap(t, class == "DarkItemMenu" and "confirm cancel cancel" or "cancel")
      t.eq({Game.world.menu, Game.world.state, page:isRemoved()}, {nil, "GAMEPLAY", true}, class)
    end
  end},

  -- --- items
  {name = "the cursor keeps to the list of items", run = function(t)
    local heard = menus.listen()
    content.item("pebble")
    menus.fill("items", {"pebble", "pebble", "pebble", "pebble", "pebble"})
    local page = menus.open(t, "item")
    t.eq(page.state, "MENU", "the press that opened it")
    menus.tap(t, "confirm")
    heard()
    for _, step in ipairs({{"up", 1, ""}, {"left", 2}, {"down", 4}, {"down", 5}, {"right", 5, ""}, {"down", 5, ""}, {"up", 3}}) do
      t.tap(step[1])
      t.eq({page.selected_item, heard()}, {step[2], step[3] or "ui_move"}, step[1])
    end
    Game.inventory:addItem("pebble")
    menus.tap(t, "right down down")
    t.eq(page.selected_item, 6)
  end},
  {name = "what is used up, and on whom", run = function(t)
    content.item("crumb")
    local page, menu = menus.open(t, "item")
    for _, row in ipairs({
      {fields = {target = "ally"}, keys = "confirm right confirm", on = "marvi", left = {}},
      {fields = {target = "ally"}, keys = "confirm cancel", left = {"thing"}},
      {fields = {target = "party", result_item = "crumb"}, keys = "confirm confirm", on = 3, left = {"crumb"}},
      {fields = {}, answer = false, keys = "confirm", on = 3, left = {"thing"}},
      {fields = {type = "key"}, keys = "confirm", on = 3, left = {"thing"}, marks = "xxx"},
      {fields = {type = "key"}, answer = true, keys = "confirm", on = 3, left = {}},
      {fields = {usable_in = "battle"}, keys = "confirm", left = {"thing"}},
    }) do
      local on
      content.item("thing", row.fields).onWorldUse = function(_, target)
        on = target.id or #target
        return row.answer
      end
      menus.fill("items", {"thing"})
      menus.tap(t, "confirm " .. row.keys)
      t.eq({on, menus.ids("items")}, {row.on, row.left})
      t.eq({page.state, menu.description_box.visible}, row.left[1] and {"SELECT", true} or {"MENU", false})
      if row.marks then t.eq(menus.marks(), row.marks) end
      if row.left[1] then t.tap("cancel") end
    end
  end},
  {name = "members react, and an item's text closes the menu", run = function(t)
    content.item("pie", {target = "party", reactions = {marvi = {marvi = "Mine.", pellam = "Share!"}, pellam = "Yum."}})
    content.item("note").onWorldUse = function() Game.world:showText("* A note.") end
    menus.fill("items", {"pie", "note"})
    menus.open(t, "item")
    menus.tap(t, "confirm*3")
    local boxes = Game.world.healthbar.action_boxes
    t.eq({boxes[1].reaction_text, boxes[2].reaction_text, boxes[3].reaction_text}, {"", "Mine.", "Yum."})
    menus.tap(t, "confirm")
    t.eq({Game.world.menu, Game.world:hasCutscene(), menus.ids("items")}, {nil, true, {}})
  end},
  {name = "tossing asks first, and an item may refuse", run = function(t)
    content.item("burr").onToss = function() return false end
    content.item("pebble", {name = "Pebble"})
    menus.fill("items", {"burr", "pebble"})
    local page, menu = menus.open(t, "item")
    menus.tap(t, "right confirm confirm confirm right confirm")
    t.eq({menu.description.text, menus.marks()}, {"Really throw away the\nPebble?", "xxx"})
    menus.tap(t, "cancel")
    t.eq(menus.ids("items"), {"burr", "pebble"})
    menus.tap(t, "confirm confirm")
    t.eq({menus.ids("items"), page.selected_item}, {{"burr"}, 1})
  end},
  {name = "listed items hear when their storage comes and goes", run = function(t)
    local calls = {}
    for _, id in ipairs({"bun", "key"}) do
      local item = content.item(id)
      function item:onMenuOpen(menu) table.insert(calls, "+" .. id .. (menu and "" or "?")) end
      function item:onMenuClose() table.insert(calls, "-" .. id) end
    end
    menus.fill("items", {"bun"})
    menus.fill("key_items", {"key"})
    menus.open(t, "item")
    menus.tap(t, "right right right cancel")
    t.eq(table.concat(calls, " "), "+bun? -bun +key -key +bun")
  end},
  {name = "the key item's figure waves, stays near its strip and falls asleep", run = function(t)
    menus.fill("key_items", {"tollick"})
    local page = menus.open(t, "item")
    menus.tap(t, "left confirm")
    local figure, actions = page:getSelectedItem().actor, {}
    t.eq({figure.movecon, figure:getScreenPos()}, {4, 250, 280})
    local ticks = t.waitFor(function()
      actions[figure.movecon] = true
      t.ok(figure.x > figure.min_x - 100 and figure.x < figure.max_x + 100 and figure.y <= figure.ground_y + 12)
      return figure.movecon == 10
    end)
    t.near(ticks, 920, 30)
    t.ok((actions[0] or actions[1]) and (actions[2] or actions[3]), "it walked and spun")
    figure.movecon = -1
    t.ticks()
    t.eq({figure.movecon, figure.sprite.anim}, {-2, "stone"})
  end},

  -- --- equipment
  {name = "equipment changes places with the list", run = function(t)
    local tolan = Game.party[1]
    tolan:setArmor(2, "amber_card")
    menus.fill("weapons", {[2] = "brave_ax", [3] = "spookysword"})
    menus.fill("armors", {})
    local before = tolan:getWeapon().id
    local page = menus.open(t, "equip")
    menus.tap(t, "confirm confirm confirm down confirm")
    t.eq({page.state, tolan:getWeapon().id}, {"ITEMS", before}, "neither nothing nor another's axe")
    menus.tap(t, "down confirm")
    t.eq({page.state, tolan:getWeapon().id, menus.ids("weapons")}, {"SLOTS", "spookysword", {[2] = "brave_ax", [3] = before}})
    menus.tap(t, "up confirm down*9")
    t.eq({page.selected_item, page.item_scroll}, {{weapons = 3, armors = 10}, {weapons = 1, armors = 5}})
    menus.tap(t, "confirm")
    t.eq({tolan:getArmor(2), menus.ids("armors"), menus.marks()}, {nil, {[10] = "amber_card"}, "x--"})
    menus.tap(t, "cancel cancel")
    t.eq(menus.marks(), "---")
  end},
  {name = "all four hooks are asked, and one refusal is enough", run = function(t)
    local asked, refusing
    local function hook(holder, name, label)
      holder[name] = function()
        table.insert(asked, label)
        return label ~= refusing or nil
      end
    end
    hook(content.item("new", {type = "armor"}), "onEquip", 1)
    hook(content.item("old", {type = "armor"}), "onUnequip", 2)
    hook(Game.party[1], "onEquip", 3)
    hook(Game.party[1], "onUnequip", 4)
    Game.party[1]:setArmor(1, "old")
    menus.fill("armors", {"new"})
    menus.open(t, "equip")
    menus.tap(t, "confirm down confirm")
    for label = 1, 5 do
      asked, refusing = {}, label
      t.tap("confirm")
      t.eq({asked, Game.party[1]:getArmor(1).id}, {{1, 2, 3, 4}, label == 5 and "new" or "old"})
    end
  end},
  {name = "the preview of stats and abilities", run = function(t)
    local function weapon(id, bonuses, ability) content.item(id, {type = "weapon", can_equip = {tolan = true}, bonuses = bonuses, bonus_name = ability}) end
    weapon("worn", {attack = 2}, "Old Trick")
    weapon("better", {attack = 4, luck = 9}, "New Trick")
    weapon("worse", {})
    Game.party[1].stats.attack = 10
    Game.party[1]:setWeapon("worn")
    menus.fill("weapons", {"better", "worse"})
    local page = menus.open(t, "equip")
    menus.tap(t, "confirm confirm")
    local printed = menus.printed(t)
    t.eq({printed["14(+2)"], printed["New Trick"], page:getStatsPreview().luck}, {yellow, yellow})
    Game.chapter = 1
    t.eq(menus.printed(t)["14(2)"], yellow)
    t.tap("down")
    t.eq(menus.printed(t)["10(-2)"], red)
  end},

  -- --- spells
  {name = "a spell is cast until the TP run short", run = function(t)
    local pellam = Game.party[3]
    pellam.spells = {Registry.createSpell("heal_prayer")}
    pellam.spells[1].getTPCost = function(_, caster) return caster == pellam and 16 or 32 end
    Game.tension = 40
    Game.party[1]:setHealth(1)
    local page, menu = menus.open(t, "power")
    menus.tap(t, "left confirm confirm")
    t.eq(page.state, "SPELLS", "not without the rule")
    menus.setRule("overworldSpells", true)
    menus.tap(t, "confirm cancel")
    t.eq({page.state, Game.tension}, {"SPELLS", 40})
    menus.tap(t, "confirm confirm")
    t.eq({menu.state, Game.tension, Game.party[1]:getHealth() > 1}, {"PARTYSELECT", 24, true})
    menus.tap(t, "confirm confirm")
    t.eq({menu.state, page.state, Game.tension}, {"POWERMENU", "SPELLS", 8})
  end},
  {name = "a spell may end the menu while it could be cast again", run = function(t)
    local spell = content.spell("chat", {target = "party"})
    function spell:hasWorldUsage() return true end
    function spell:onWorldCast() Game.world:showText("* Hello.") end
    Game.party[1]:addSpell("chat")
    menus.setRule("overworldSpells", true)
    menus.open(t, "power")
    menus.tap(t, "confirm down confirm confirm")
    t.waitFor(function() return not Game.world:hasCutscene() end, "the text ends", "confirm")
    t.eq({Game.world.menu, Game.world.state}, {nil, "GAMEPLAY"})
  end},
  {name = "members hear of the cursor, and long lists of spells scroll", run = function(t)
    local calls = {}
    for _, member in ipairs(Game.party) do
      function member:onPowerSelect() table.insert(calls, "+" .. self.id) end
      function member:onPowerDeselect() table.insert(calls, "-" .. self.id) end
    end
    Game.party[2].spells = {}
    for _ = 1, 6 do Game.party[1]:addSpell("pacify") end
    local page = menus.open(t, "power")
    menus.tap(t, "right confirm")
    t.eq({calls, page.state}, {{"-tolan", "+marvi"}, "PARTY"})
    menus.tap(t, "left confirm down*8")
    t.eq({page:getSpells()[1].id, page.selected_spell, page.scroll_y}, {"_act", 7, 2})
    menus.tap(t, "cancel confirm")
    t.eq({page.selected_spell, page.scroll_y}, {1, 1})
  end},

  -- --- settings
  {name = "the volume sounds while it changes, and is written once", run = function(t)
    local writes, noises = 0, 0
    Vantora.setVolume(0.373)
    Utils.hook(Vantora, "saveConfig", function(orig) writes = writes + 1 orig() end)
    Utils.hook(Assets, "stopAndPlaySound", function() noises = noises + 1 end)
    menus.open(t, "config")
    t.tap("confirm")
    t.tap("right", 10)
    t.eq({writes, noises, menus.printed(t)["57%"]}, {0, 4, yellow})
    t.tap("cancel")
    t.eq({writes, Vantora.loadConfig().masterVolume}, {1, 0.57})
    Vantora.setVolume(0.6)
  end},
  {name = "the key that the page waits for does nothing else", run = function(t)
    local calls, instant_quit = {}, Vantora.Config.instantQuit
    for _, name in ipairs({"returnToMenu", "resetWindow"}) do
      Utils.hook(Vantora, name, function() table.insert(calls, name) end)
    end
    Vantora.Config.instantQuit = true
    menus.open(t, "config")
    menus.tap(t, "down confirm down confirm escape confirm f4")
    Vantora.Config.instantQuit = instant_quit
    t.eq({calls, Input.key_bindings.right}, {{}, {"f4"}})
    Input.resetBinds()
    Input.saveBinds()
  end},
  {name = "keys are bound, kept for the next start, and reset", run = function(t)
    local heard = menus.listen()
    local page = menus.open(t, "config")
    menus.tap(t, "down confirm down*4 confirm")
    heard()
    menus.tap(t, "escape")
    t.eq({heard(), page.rebinding}, {"ui_cant_select", false})
    menus.tap(t, "confirm x")
    t.eq(page.rebinding, false)
    menus.tap(t, "confirm gamepad:y down*4 confirm")
    t.eq({page.state, page.currently_selected}, {"MAIN", 2})
    Input.loadBinds()
    t.eq({Input.key_bindings.confirm, Input.key_bindings.cancel, Input.gamepad_bindings.confirm},
      {{"x", "return"}, {"z", "shift"}, {"gamepad:y"}})

    Input.connected_gamepad = nil
    menus.tap(t, "confirm down*7 confirm")
    Input.loadBinds()
    t.eq({Input.key_bindings.confirm, Input.gamepad_bindings.confirm}, {{"z", "return"}, {"gamepad:y"}})
    Input.connected_gamepad = 1
    menus.tap(t, "confirm")
    t.eq(Input.gamepad_bindings.confirm, {"gamepad:a"})
  end},
  {name = "switches flip, and the way to the title can't be taken twice", run = function(t)
    local left = 0
    Utils.hook(Game, "returnToMenu", function() left, Game.state = left + 1, "EXIT" end)
    menus.open(t, "config")
    menus.tap(t, "down*4 confirm")
    t.eq({Vantora.Config.autoRun, menus.printed(t)["开"] ~= nil}, {true, true})
    menus.tap(t, "confirm down confirm confirm")
    t.eq({Vantora.Config.autoRun, left, menus.printed(t)["设置"]}, {false, 1})
  end},
}
