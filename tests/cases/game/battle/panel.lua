-- The battle's panel: its slide, action boxes and buttons, attack bars, menus and the tension bar.
local follow = dofile("tests/helpers/common.lua").follow

local function setRules(rules)
  function Mod:getConfig(key) return rules[key] end
end

local function collect(list, read)
  local values = {}
  for i, entry in ipairs(list) do values[i] = type(read) == "string" and entry[read] or read(entry) end
  return values
end

local function press(kind, member)
  Game.battle:setSelectedParty(member or 1)
  for _, button in ipairs(Game.battle.battle_ui.action_boxes[member or 1].buttons) do
    if button.type == kind then return button:select() end
  end
  error("no button " .. kind)
end

-- What an object prints as it draws: "text@x,y", in order.
local function printed(draw)
  local texts, print = {}, Graphics.print
  function Graphics.print(text, x, y) table.insert(texts, ("%s@%g,%g"):format(text, x, y)) end
  draw()
  Graphics.print = print
  return texts
end

local function menuTexts() return printed(function() Game.battle.battle_ui:drawState() end) end

return {
  mod = "sparring", state = "battle", encounter = "three", blind = true,

  {name = "the panel slides out and in", run = function(t)
    local ui = Game.battle.battle_ui
    local function y() return ui.y end
    ui:transitionIn()
    t.ok(ui.animation_done, "it is there already")
    ui:transitionOut()
    t.eq(follow(t, 7, y), {355, 385, 415, 451, 501, 480, 480})
    t.eq({ui.animation_done, follow(t, 1, function() return ui.animation_done end)}, {false, {true}})
    ui:transitionIn()
    t.eq(follow(t, 14, y), {450, 420, 390, 360, 346, 337, 332, 329, 327, 326, 325, 325, 325, 325})
    t.eq({ui.animation_done, ui.action_boxes[1].data_offset}, {true, 0})
  end},

  {name = "while the panel slides in, no health bar runs over the buttons", blind = false, run = function(t)
    local ui = Game.battle.battle_ui
    ui:transitionOut()
    t.ticks(8)
    ui:transitionIn()
    local colour = {Game.battle.party[1].chara:getColor()}
    for _ = 1, 12 do
      t.ticks()
      local screen = SCREEN_CANVAS:getData()
      for y = ui.y + 8, SCREEN_HEIGHT - 1 do t.ok(not Utils.equal({screen:getPixel(202, y)}, colour), "y " .. y) end
    end
  end},

  {name = "boxes stand by the party's size, and rise for who chooses", run = function(t)
    local battle = Game.battle
    local boxes = battle.battle_ui.action_boxes
    battle:setSelectedParty(2)
    t.eq(follow(t, 7, function() return {boxes[1].box.y, boxes[2].box.y} end),
      {{-17, -12}, {-2, -18}, {0, -24}, {0, -26}, {0, -28}, {0, -30}, {0, -32}})

    t.eq(collect(boxes, "x"), {0, 213, 426})
    table.remove(battle.party)
    t.eq(collect(BattleUI().action_boxes, "x"), {108, 322})
    setRules({oldUIPositions = true})
    t.eq(collect(BattleUI().action_boxes, "x"), {106, 326})
    table.remove(battle.party)
    t.eq(collect(BattleUI().action_boxes, "x"), {213})
  end},

  {name = "libraries and the mod change the row of buttons", run = function(t)
    local box = Game.battle.battle_ui.action_boxes[1]
    t.eq(collect(box.buttons, "type"), {"fight", "act", "item", "spare", "defend"})
    t.eq(collect(box.buttons, "x"), {35.5, 70.5, 105.5, 140.5, 175.5})

    local own = ActionButton("magic")
    Mod.info.lib_order, Mod.libs.extra = {"extra"}, {getActionButtons = function() return {"fight", false} end}
    function Mod:getActionButtons(_, list) return {list[1], list[2], own} end
    box.selected_button = 5
    box:createButtons()
    t.eq({collect(box.buttons, "x"), box.selected_button}, {{70.5, 140.5}, 2})
    t.ok(own.battler == box.battler and own.actbox == box)

    function Mod:getActionButtons() return {"dance"} end
    t.fails(function() box:createButtons() end, "needs the sprite ui/battle/btn/dance")
    function Mod:getActionButtons() return {} end
    box:createButtons()
    t.tap("confirm")
    t.tap("right")
    t.eq(Game.battle.state, "ACTIONSELECT")
  end},

  {name = "a box shows head, name and health", run = function(t)
    local box = Game.battle.battle_ui.action_boxes[1]
    local member, folder = box.battler.chara, box.battler.chara:getHeadIcons()
    box:setHeadIcon("defend")
    t.ticks()
    t.ok(box.head_sprite:isSprite(folder .. "/defend"))
    box:setHeadIcon("no_such_face")
    t.ok(box.head_sprite:isSprite(folder .. "/head"))

    member.health, member.name, box.name_sprite = -45, "Jo", nil
    local texts = printed(function() box:draw() end)
    t.eq({texts[2], texts[4], texts[5]}, {"-45@136,9", "J@51,-19", ("O@%g,-19"):format(54 + Assets.getFont("name"):getWidth("J"))})
  end},

  {name = "buttons open their menus, unless a hook takes the press or there is nothing to list", run = function(t)
    local battle, heard = Game.battle, 0
    press("item")
    t.eq(battle.state, "ACTIONSELECT")
    local marvi = battle.party[2].chara
    marvi.spells, marvi.has_xact = {}, false
    press("magic", 2)
    t.eq(battle.state, "ACTIONSELECT")

    function Mod:onActionSelect() heard = heard + 1 end
    function battle.encounter:onActionSelect(_, button) return button.type == "fight" end
    press("fight")
    t.eq({battle.state, heard}, {"ACTIONSELECT", 0})
    press("defend")
    t.eq({Game:getTension(), battle.current_selecting, heard}, {16, 2, 1})

    Game.inventory:addItem("bun").usable_in = "world"
    Game.inventory:addItem("feast")
    press("item", 2)
    t.eq(collect(battle.menu_items, function(entry) return entry.unusable end), {true, false})
    t.tap("right")
    t.tap("confirm")
    t.ok(battle.character_actions[2].target == battle.party)
  end},

  {name = "the magic menu lists X-Actions and spells, and recommends one for the tired", run = function(t)
    local battle, pellam = Game.battle, Game.battle.party[3].chara
    local doze = Spell()
    doze.name, doze.cost, doze.target, doze.tags = "Doze", 16, "enemy", {"spare_tired"}
    pellam.spells = {doze}
    battle:registerXAction("marvi", "Not hers")
    battle:registerXAction("pellam", "Hum", "Softly", 4)
    battle.enemies[2]:setTired(true)
    local magic = battle.battle_ui.action_boxes[3].buttons[2]
    t.eq(magic:hasSpecial(), false)
    Game:setTension(16)
    t.eq(magic:hasSpecial(), true)

    press("magic", 3)
    t.eq(collect(battle.menu_items, "name"), {pellam:getXActName(), "Hum", "Doze"})
    t.eq(battle.menu_items[3].color, {0, 178 / 255, 1, 1})
    t.tap("right")
    t.tap("confirm")
    t.eq({battle.state, battle.selected_xaction.id, battle.selected_xaction.tp}, {"XACTENEMYSELECT", 2, 4})
    t.eq(menuTexts()[3], ("Hum@%g,50"):format(142 + Assets.getFont("main"):getWidth("Straw")))
    press("magic", 3)
    battle.menu_items[3].callback(battle.menu_items[3])
    t.eq({battle.state, battle.state_reason, battle.selected_spell.name}, {"ENEMYSELECT", "SPELL", "Doze"})
  end},

  {name = "the menu shows a page, and the cost of the entry under the cursor", run = function(t)
    local battle = Game.battle
    for i = 1, 6 do battle:addMenuItem({name = "Act " .. i, tp = i == 1 and 32 or 0}) end
    table.insert(battle.menu_items, {name = "Bare", tp = 57})
    battle:setState("MENUSELECT", "ACT")
    t.eq(menuTexts(), {"Act 1@30,50", "Act 2@260,50", "Act 3@30,80", "Act 4@260,80", "Act 5@30,110", "Act 6@260,110",
      "@500,50", "32% TP@500,82"})
    t.eq(battle.tension_bar.tension_preview, 32)
    battle.current_menu_y = 4
    t.eq(menuTexts(), {"Bare@30,50", "56% TP@500,50"})
    battle:clearMenuItems()
    t.eq({menuTexts(), battle.tension_bar.tension_preview}, {{}, 0})
  end},

  {name = "the list of enemies follows the rules of the game", run = function(t)
    local battle = Game.battle
    battle.enemies[1].health, battle.enemies[1].mercy = 101, 33.3
    battle.enemies_index[2] = false
    battle.enemies[3].selectable = false
    press("fight")
    local function texts() return Utils.filter(menuTexts(), function(text) return text:sub(1, 1) ~= "@" end) end
    t.eq(texts(), {"HP@424,39", "仁慈@524,39", "Straw@80,50", "51%@424,55", "34%@524,55", "Straw@80,110"})
    setRules({mercyBar = false})
    t.eq(texts(), {"Straw@80,50", "51%@514,55", "Straw@80,110"})
    for _, colors in ipairs({false, {1, 0, 0}}) do
      battle.enemies[1].getNameColors = function() return colors or nil end
      t.eq(texts()[1], "Straw@80,50", "no colour, or one that isn't in a list")
    end
  end},

  {name = "a name of several colours runs through them", blind = false, run = function(t)
    local enemy = Game.battle.enemies[1]
    enemy.name = "MMMMMMMMMM"
    function enemy:getNameColors() return {{1, 0, 0}, {0, 0, 1}} end
    press("spare")
    t.ticks()
    local screen, lit = SCREEN_CANVAS:getData(), {}
    for x = 80, 400 do
      local r, g, b = screen:getPixel(x, 325 + 50 + 16)
      if r + b > 0.9 and g == 0 then table.insert(lit, r) end
    end
    t.ok(lit[1] > 0.9 and lit[#lit] < 0.1)
  end},

  {name = "bolts start apart or in pairs, and score by their distance", run = function(t)
    local battle, ui = Game.battle, Game.battle.battle_ui
    battle.normal_attackers = Utils.copy(battle.party)
    local seen = {}
    for _ = 1, 120 do
      ui:beginAttack()
      local offsets = collect(ui.attack_boxes, "offset")
      seen[table.concat(offsets, " ")] = true
      for _, box in ipairs(ui.attack_boxes) do t.eq(box.y, 2 + 38 * box.index) end
    end
    t.eq({Utils.tableLength(seen), seen["29 29 29"], seen["29 29 39"], seen["29 44 44"]}, {8, nil, true, true})
    t.eq(ui.attack_boxes[1]:getClose(), 28.75)

    for x, points in pairs({[84] = 150, [86] = 150, [94] = 120, [70] = 110, [104] = 110, [108] = 94, [196] = 72}) do
      local box = ui:addChild(AttackBox(battle.party[1], 29, 1, 0, 40))
      box.bolt.x = x
      t.eq(box:hit(), points, "at " .. x)
      t.ok(box.bolt.parent == ui and box.bolt.y == 40 and box.attacked)
    end

    ui:endAttack()
    t.eq(t.waitFor(function() return not ui.attacking end), 14)
    t.eq(ui.attack_boxes, {})
  end},

  {name = "the tension bar follows the tension, and comes and goes", run = function(t)
    local bar = Game.battle.tension_bar
    t.eq(bar.x, 38)
    Game:setTension(50)
    t.eq(follow(t, 7, function() return bar.apparent end), {20, 40, 60, 80, 100, 120, 125})
    t.ok(bar.current < 125)
    t.waitFor(function() return bar.current == 125 end)
    t.eq(Utils.copy(bar:getDebugInfo()), {"Tension: 50%", "Apparent: 50", "Current: 50"})
    t.eq(printed(function() bar:drawText() end), {"50@-30,70", "%@-25,95"})
    Game:setTension(100)
    t.waitFor(function() return bar.maxed end)
    Game:setTension(0)
    t.waitFor(function() return bar.current == 0 and not bar.maxed end)

    bar:hide()
    t.ticks(20)
    t.ok(bar.x < -200)
    bar:show()
    t.eq(bar.x, -25)
    t.ticks(13)
    t.eq({bar.x, bar.animating_in}, {38, false})
  end},
}
