-- Texts and scenes that come over what a battle is doing, and what it goes on with afterwards.
local battles = dofile("tests/helpers/battles.lua")

local function battle() return Game.battle end
local function waveOf(seconds) return Utils.merge(Wave(), {time = seconds}) end
local function scene(script) return function() battle():startCutscene(script) end end
local function says(words) return scene(function(cutscene) cutscene:text(words) end) end

local function join(fields)
  local enemy = battle().encounter:addEnemy(EnemyBattler("tolan"))
  return Utils.merge(enemy, Utils.merge({id = "moth", money = 5, dialogue = {"Flap."}, waves = {}}, fields or {}))
end

-- A battle at its first choice, against one enemy.
local function begin(hooks, enemy)
  if battle() then battle():returnToWorld() end
  local encounter = Encounter()
  function encounter:getNextWaves() return {waveOf(0.2)} end
  Game:encounter(Utils.merge(encounter, {onBattleInit = function() join(enemy) end}), "ACTIONSELECT")
  return Utils.merge(encounter, hooks or {})
end

local function defend() while battle().state == "ACTIONSELECT" do battle():pushAction("DEFEND") end end
local function act(onAct)
  local enemy = battle().enemies[1]
  enemy:registerAct("Try")
  enemy.onAct = onAct
  battle():pushAction("ACT", enemy, {name = "Try"})
  defend()
end

-- Reads what comes up until the condition holds. Answers all texts of the panel and of bubbles.
local function read(t, condition, what)
  local texts = {}
  local function note(text)
    if text ~= "" and not Utils.containsValue(texts, text) then table.insert(texts, text) end
  end
  t.waitFor(function()
    if condition() then return true end
    if battle() then
      note(battles.text())
      for _, bubble in ipairs(Game.stage:getObjects(SpeechBubble)) do note(bubble.text.text) end
    end
  end, what, "confirm")
  return texts
end
local function chooses() return battles.isIn("ACTIONSELECT") end
local function isOver() return not battle() end

return {
  state = "game", blind = true,

  {name = "a state that a hook has held back is begun afterwards, and one that a text names", run = function(t)
    local goal = {
      ENEMYDIALOGUE = function() return battle().enemy_dialogue[1] end,
      DEFENDINGBEGIN = function() return battle().arena end,
      DEFENDINGEND = function() return battle().turn_count == 2 end,
      VICTORY = function() return battle().state == "TRANSITIONOUT" end,
    }
    for state, hasBegun in pairs(goal) do
      for what, interrupt in pairs({
        ["a scene"] = says("* Wait."),
        ["a scene without words"] = scene(function(cutscene) cutscene:wait(0.2) end),
        ["a scene that sets it"] = function()
          battle():startCutscene(function(cutscene) cutscene:text("* Wait.") end):after(function() battle():setState(state) end)
        end,
        ["a text"] = function() battle():battleText("* Wait.") end,
        ["a text that leads to it"] = function() battle():battleText("* Wait.", state) end,
      }) do
        local held = false
        begin({beforeStateChange = function(_, _, new)
          if new ~= state or held then return end
          held = true
          interrupt()
          return true
        end})
        battle():setState(state == "DEFENDINGEND" and "DEFENDINGBEGIN" or state)
        read(t, hasBegun, state .. " after " .. what)
      end
    end
  end},

  {name = "what goes on after a text or a scene goes on where it was", run = function(t)
    local heard = {}
    begin({onStateChange = function(_, old, new) table.insert(heard, old .. ">" .. new) end})
    battle():setState("DANCING")
    battle():battleText("* A step.")
    read(t, function() return battle().state == "DANCING" end, "the dance")
    t.eq(heard, {"ACTIONSELECT>DANCING", "DANCING>BATTLETEXT", "BATTLETEXT>DANCING"})

    begin()
    for _ = 1, 4 do battle():addMenuItem({name = "Row"}) end
    battle():setState("MENUSELECT", "SPELL")
    battle().current_menu_y = 2
    battle():battleText("* Not now.")
    read(t, function() return battle().state == "MENUSELECT" end, "the menu")
    t.eq({battle().current_menu_y, battle().state_reason}, {2, "SPELL"})

    begin()
    battle():startCutscene(function(cutscene)
      cutscene:text("* A sign.", {advance = false})
      battle():battleText("* A voice.")
    end)
    t.eq(read(t, chooses, "the choice"), {"* A voice."})

    battle():battleText("* Nobody reads this.")
    says("* Hello.")()
    t.ticks(30)
    t.tap("confirm")
    t.ticks(2)
    t.eq({battle().state, battles.text()}, {"ACTIONSELECT", "[instant]" .. battle().encounter.text}, "one press for one text")
    battle():battleText("")
    t.ticks(10)
    t.eq(battle().state, "BATTLETEXT", "an empty one is a pause")

    begin()
    battle():battleText("* Stay.")
    battle():startCutscene(function(cutscene) cutscene:wait(0.2) end)
    t.ticks(30)
    t.eq(battles.text(), "* Stay.", "a scene without words leaves those of others")

    begin()
    battle():setState("DEFENDINGBEGIN")
    battle():startCutscene(function(cutscene) cutscene:wait(0.1) end)
    t.ticks(6)
    t.eq(battle().state, "DEFENDING", "the arena has opened meanwhile")

    local dialogue = {"One.", "Two."}
    begin({}, {dialogue = {dialogue}})
    battle():setState("ENEMYDIALOGUE")
    says("* Psst.")()
    t.eq(read(t, function() return battle().arena end, "the wave"), {"* Psst.", "One.", "Two."})
  end},

  {name = "a hook that interrupts a change without refusing it is called once", run = function(t)
    begin({beforeStateChange = function(_, _, new) if new == "ENEMYDIALOGUE" then battle():battleText("* Listen!") end end})
    battle():setState("ENEMYDIALOGUE")
    t.eq(read(t, function() return battle().arena end, "the wave"), {"* Listen!", "Flap."})

    begin({beforeStateChange = function(_, _, new)
      if new ~= "ENEMYDIALOGUE" then return end
      battle():setState("DEFENDINGBEGIN")
      battle():battleText("* Quick!")
    end})
    battle():setState("ENEMYDIALOGUE")
    t.eq(read(t, function() return battle().state == "DEFENDING" end, "the wave in its place"), {"* Quick!"})
  end},

  {name = "whoever sets another state has moved the battle on", run = function(t)
    begin()
    battle():startCutscene(function(cutscene)
      cutscene:text("* Here it comes.")
      battle():setState("DEFENDINGBEGIN", {waveOf(1)})
      cutscene:wait(0.3)
    end)
    for _, wave in ipairs({"the wave", "one that takes its place"}) do
      read(t, function() return battle().state == "DEFENDING" end, wave)
      if wave == "the wave" then battle():setState("DEFENDINGBEGIN", {waveOf(1)}) end
    end
    t.near(t.waitFor(function() return battle().state ~= "DEFENDING" end), 30, 1)

    begin()
    battle():startCutscene(function(cutscene)
      battle():setState("ACTIONSELECT")
      cutscene:wait(0.2)
    end)
    t.ticks(10)
    t.eq({battle().cutscene, battles.text()}, {nil, battle().encounter.text}, "the turn's text stays")

    begin()
    battle():startCutscene(function(cutscene) cutscene.last_battle_state = "ENEMYDIALOGUE" end)
    t.waitFor(function() return battle().state == "ENEMYDIALOGUE" end, "where the scene leads")

    begin({getDialogueCutscene = function()
      return function(cutscene)
        cutscene:text("* Your turn again.")
        battle():nextTurn()
      end
    end})
    defend()
    read(t, function() return battle().turn_count == 2 end, "the next turn")
    t.ticks(10)
    t.eq({battle().state, battle().current_selecting}, {"ACTIONSELECT", 1})

    begin()
    battle():battleText("* One.", function()
      battle():nextTurn()
      battle():battleText("* Two.")
    end)
    t.eq(read(t, chooses, "the choice"), {"* One.", "* Two."})

    local held, own = false, waveOf(1)
    begin({beforeStateChange = function(_, _, new)
      if new ~= "DEFENDINGBEGIN" or held then return end
      held = true
      battle():startCutscene(function(cutscene) cutscene:wait(0.2) end):after(function() battle():setState(new, {own}) end)
      return true
    end})
    battle():setState("DEFENDINGBEGIN")
    t.waitFor(function() return battle().state == "DEFENDING" end, "the wave")
    t.ok(battle().waves[1] == own, "the wave that the scene has chosen")

    begin()
    battle():startCutscene(function(cutscene)
      battle():nextTurn()
      cutscene:wait(0.2)
      battle():setState("CUTSCENE")
      cutscene:wait(0.5)
    end)
    t.ticks(3)
    t.eq(battle().state, "ACTIONSELECT")
    t.ticks(10)
    t.eq(battle().state, "CUTSCENE", "a scene may take the battle back")
    t.waitFor(chooses, "the choice")
  end},

  {name = "a choice that ends in a text is made again, one that ends in a scene is made", run = function(t)
    for chooser, interrupt in pairs({
      function() battle():battleText("* No.") end,
      says("* Yes."),
      [1.5] = function() battle():battleText("* No.", "ACTIONSELECT") end,
      [2.5] = function()
        battle():startCutscene(function(cutscene) cutscene:text("* Yes.") end):after(function() battle():setState("ACTIONSELECT") end)
      end,
    }) do
      begin()
      battle():pushAction("SPELL", nil, {data = Utils.merge(Spell(), {onSelect = function()
        interrupt()
        return false
      end})})
      read(t, chooses, "the choice")
      t.eq(battle().current_selecting, chooser // 1)
    end
  end},

  {name = "the text of an act is read at once, unless a scene speaks already", run = function(t)
    local function isEmpty() return battles.text() == "" end
    for what, row in pairs({
      ["a scene that is over at once"] = {function() end, "* Returned."},
      ["a scene without words"] = {function(cutscene) cutscene:wait(0.2) end, "* Returned."},
      ["one that waits for it"] = {function(cutscene)
        cutscene:wait(isEmpty)
        cutscene:wait(0.3)
        cutscene:text("* I yield.")
      end, "* Returned.", "* I yield."},
      ["one that speaks"] = {function(cutscene) cutscene:text("* Oh!") end, "* Oh!", "* Returned."},
      ["one with a bubble"] = {function(cutscene) cutscene:battlerText("moth", "Oh!") end, "Oh!", "* Returned."},
    }) do
      for how, start in pairs({
        ["a scene"] = function(script) battle():startCutscene(script) end,
        ["an act's scene"] = function(script) battle():startActCutscene(script) end,
        ["a scene that leads back"] = function(script)
          battle():startCutscene(script):after(function() battle():setState("ACTIONS") end)
        end,
      }) do
        begin()
        local texts, ended = {table.unpack(row, 2)}, 0
        function Mod:onBattleActionEnd(_, kind) if kind == "ACT" then ended = ended + 1 end end
        act(function()
          start(row[1])
          return "* Returned."
        end)
        t.eq(read(t, function() return battle().state == "ENEMYDIALOGUE" end, what), texts, what .. ", " .. how)
        t.eq(ended, 1)
      end
    end

    begin()
    act(function()
      battle():startActCutscene(function(cutscene) cutscene:text("* Oh!") end)
      return "* Returned."
    end)
    read(t, function() return battles.text() == "* Returned." end, "the text")
    t.ticks(30)
    t.eq(battle().party[1].sprite.anim, "battle/act", "the act lasts as long as its text")

    local ended = 0
    begin()
    function Mod:onBattleActionEnd(_, kind) if kind == "ACT" then ended = ended + 1 end end
    act(function()
      battle():startActCutscene(function()
        battle():finishAction()
        battle():setState("ACTIONS")
      end)
    end)
    read(t, function() return battle().state == "ENEMYDIALOGUE" end, "an act that its scene has finished")
    t.eq(ended, 1)
  end},

  {name = "beside a turn, only the words of a scene hold the choice", run = function(t)
    Game:encounter(Utils.merge(Encounter(), {onBattleInit = function() join() end, onTurnStart = says("* Hello.")}), "ACTIONSELECT")
    t.ok(battle().started, "music and panel come with the first words")

    local steps = {}
    local function chosen() return battle().current_selecting == 2 end
    begin({onTurnStart = scene(function(cutscene)
      cutscene:text("* Press Z.")
      table.insert(steps, "text")
      cutscene:wait(chosen)
      cutscene:battlerText("moth", {"Well", "done."})
      table.insert(steps, "bubble")
      local _, bubbles = cutscene:battlerText("moth", "Go on!", {advance = false})
      cutscene:wait(function() return battle().turn_count > 2 end)
      bubbles[1]:remove()
    end)})
    battle():nextTurn()
    t.ticks(30)
    t.ok(not chooses(), "the text comes first")
    t.tap("confirm")
    t.eq({steps, battle().state, battles.text()}, {{"text"}, "ACTIONSELECT", battle().encounter.text})
    t.ticks(5)
    battle():pushAction("DEFEND")
    t.ticks(30)
    t.eq({battle().state, #steps}, {"CUTSCENE", 1})
    t.tap("confirm")
    t.ticks(30)
    t.eq({battle().state, #battle().menu_items}, {"CUTSCENE", 0}, "the press has turned the page, and opened no menu")
    t.tap("confirm")
    t.ticks(2)
    t.eq({battle().state, steps}, {"ACTIONSELECT", {"text", "bubble"}})
    defend()
    t.waitFor(function() return battle().state == "ENEMYDIALOGUE" end, "the enemies' turn")
  end},

  {name = "a scene beside the turn may teach, ask and praise", run = function(t)
    begin({onTurnStart = function()
      if battle().turn_count > 2 then return end
      battle():startCutscene(function(cutscene)
        cutscene:text("* Your turn.")
        cutscene:text("* Choose!", {advance = false})
        cutscene:wait(function() return battle().current_selecting == 2 end)
        cutscene:choicer({"Again", "Enough"})
        cutscene:text("* And you!", {advance = false})
        cutscene:wait(function() return battle().state == "DEFENDINGEND" end)
        cutscene:text("* Well done.")
      end):after(function() end)
    end})
    battle():nextTurn()
    read(t, chooses, "the choice")
    t.eq(battles.text(), "* Choose!")
    battle():pushAction("DEFEND")
    t.ticks(5)
    t.eq(battle().state, "CUTSCENE", "nobody chooses in two places")
    t.press("left")
    t.ticks()
    t.release("left")
    t.tap("confirm")
    t.ticks(5)
    t.eq({battle().state, battles.text()}, {"ACTIONSELECT", "* And you!"})
    defend()
    read(t, function() return battles.text() == "* Well done." end, "the praise")
    t.ticks(30)
    t.eq({battle().turn_count, battles.text()}, {2, "* Well done."})
    read(t, function() return battle().turn_count == 3 end, "the next turn")
  end},

  {name = "nobody chooses while a bubble waits to be read", run = function(t)
    for what, speak in pairs({
      ["an enemy's"] = function() battle().enemies[1]:spawnSpeechBubble("Psst.") end,
      ["one that stays"] = function() battle():addChild(SpeechBubble("Psst.", 100, 100)) end,
    }) do
      begin()
      speak()
      t.ticks(30)
      t.tap("confirm")
      t.eq(battle().state, "ACTIONSELECT", what)
      t.tap("confirm")
      t.ok(battle().state ~= "ACTIONSELECT", "the next press chooses")
    end
  end},

  {name = "what nobody can read in this battle doesn't hold the choice", run = function(t)
    for what, speak in pairs({
      ["a bubble on the map"] = function() Game.world:addChild(SpeechBubble("Psst.", 100, 100)) end,
      ["one that stands still"] = function() battle().enemies[1]:spawnSpeechBubble("Psst.").active = false end,
    }) do
      begin()
      speak()
      t.ticks(30)
      t.tap("confirm")
      t.ok(not chooses(), what)
    end

    begin()
    battle().encounter.background = false
    local bubble = Game.world:addChild(SpeechBubble("Psst.", 100, 100))
    t.ticks(30)
    t.tap("confirm")
    t.ok(bubble:isDone() and chooses(), "a bubble on the map is read first where the map is visible")

    local read = 0
    begin()
    battle().battle_ui.encounter_text:setText("* A note.", function() read = read + 1 end)
    t.ticks(30)
    t.tap("confirm")
    t.eq({read, battle().state}, {1, "ACTIONSELECT"}, "a text with a callback is read first")
    t.tap("confirm")
    t.ok(not chooses(), "then the party chooses")
  end},

  {name = "who speaks before each wave speaks once", run = function(t)
    for what, speak in pairs({
      ["a scene"] = says("* Here it comes."),
      ["a text"] = function() battle():battleText("* Here it comes.") end,
    }) do
      local heard = {}
      begin({onStateChange = function(_, old, new)
        if new == "DEFENDINGBEGIN" or new == "DEFENDING" then table.insert(heard, new) end
        if new == "DEFENDINGBEGIN" then speak() end
      end})
      for turn = 1, 2 do
        defend()
        read(t, function() return battle().state == "DEFENDING" end, "the wave after " .. what)
        t.eq({heard, #battle().waves}, {{"DEFENDINGBEGIN", "DEFENDING"}, 1}, what)
        heard = {}
        read(t, function() return battle().turn_count > turn and chooses() end, "the next turn")
      end
    end
  end},

  {name = "whoever finishes the action after a scene has moved the battle on", run = function(t)
    local user
    local function isNext() return battle().state == "ENEMYDIALOGUE" end
    local function finish() battle():finishActionBy(user) end
    local function talk(follow_up) battle():startCutscene(function(cutscene) cutscene:text("* Magic!") end):after(follow_up) end
    local function use(kind, run)
      begin()
      user = battle().party[1]
      local data = kind == "ITEM" and Item() or Spell()
      data.target = "ally"
      data[kind == "ITEM" and "onBattleUse" or "onCast"] = run
      battle():pushAction(kind, user, {data = data})
      defend()
    end
    for _, kind in ipairs({"ITEM", "SPELL"}) do
      for what, follow_up in pairs({
        ["at once"] = finish,
        ["after a while"] = function() battle().timer:after(0.5, finish) end,
        ["all of them"] = function() battle():finishAllActions() end,
      }) do
        for _, lasts in ipairs({true, false}) do
          use(kind, function()
            talk(follow_up)
            if lasts then return false end
          end)
          read(t, isNext, kind .. ", " .. what .. ", " .. tostring(lasts))
        end
      end
    end

    local flag
    use("ITEM", function() talk(function() flag = true end) end)
    read(t, function() return flag end, "the flag")
    t.ticks(4 * 30)
    t.eq(t.log(), {}, "it may still go on")
    t.ticks(2 * 30)
    t.ok(battle().state == "CUTSCENE" and t.log()[1]:find("interruptions.lua:%d+: a function that follows"))
    battle():setState("ACTIONS")
    read(t, isNext, "what the author does next")
  end},

  {name = "a blow waits until a beaten boss has spoken, and is gone", run = function(t)
    local function leave(boss)
      boss:defeat("KILLED", true)
      boss:remove()
    end
    local function win(boss)
      leave(boss)
      battle():setState("VICTORY")
    end
    for what, row in pairs({
      ["in the scene"] = {[1] = leave},
      ["after it"] = {[2] = win},
      ["after it has faded"] = {[2] = function(boss) boss:fadeTo(0, 2, function() win(boss) end) end},
      ["after it, and the action is finished"] = {[2] = function(boss)
        leave(boss)
        battle():finishAction()
      end},
      ["after it, and nobody moves the battle on"] = {[2] = leave},
    }) do
      local words = 0
      begin({}, {health = 1, exit_on_defeat = false, onDefeat = function(boss)
        words = words + 1
        local scene = battle():startCutscene(function(cutscene)
          cutscene:text("* No...")
          if row[1] then row[1](boss) end
        end)
        if row[2] then scene:after(function() row[2](boss) end) end
      end})
      while chooses() do battle():pushAction("ATTACK", battle().enemies[1]) end
      battles.strike(t)
      read(t, isOver, "the end, " .. what)
      t.eq(words, 1, what)
    end

    local hits = 0
    begin({}, {health = 900, onHurt = function()
      hits = hits + 1
      if hits == 1 then battle():startCutscene(function(cutscene) cutscene:text("* Ow!") end):after(function() battle():setState("ACTIONS") end) end
    end})
    while chooses() do battle():pushAction("ATTACK", battle().enemies[1]) end
    battles.strike(t)
    t.ticks(30)
    t.eq(hits, 1, "the others wait")
    read(t, function() return battle().state == "ENEMYDIALOGUE" end, "the enemy's turn")
    t.eq(hits, 3, "and strike once")
  end},

  {name = "a blow that had to wait goes on to somebody else only where another blow has felled its enemy", run = function(t)
    local child
    local function bringChild() child = join({id = "child", health = 300}) end
    for what, row in pairs({
      ["the fallen one's child comes"] = {health = 1, onDefeat = function(enemy, ...)
        EnemyBattler.onDefeat(enemy, ...)
        battle():battleText("* A child comes.", bringChild)
      end},
      ["one of two yields"] = {health = 900, onHurt = function(enemy)
        if child then return end
        bringChild()
        battle():startCutscene(function(cutscene)
          cutscene:text("* It yields.")
          enemy:spare()
        end)
      end},
      ["a member runs away"] = {health = 900, onHurt = function()
        if child then return end
        bringChild()
        battle():battleText("* Pellam runs home.", function() table.remove(battle().party):remove() end)
      end},
      ["a member runs away at once"] = {health = 900, onHurt = function()
        if child then return end
        bringChild()
        table.remove(battle().party, 2):remove()
      end},
      ["it is only taken off the screen"] = {health = 900, onHurt = function(enemy)
        if child then return end
        bringChild()
        battle():battleText("* It is gone.", function() enemy:remove() end)
      end},
      ["another blow has felled it"] = {health = 900, onHurt = function(enemy)
        if child then return end
        bringChild()
        enemy.health = 1
        battle():battleText("* Ouch.")
      end},
    }) do
      child = nil
      begin({}, row)
      while chooses() do battle():pushAction("ATTACK", battle().enemies[1]) end
      battles.reach(t, "ATTACKING")
      t.ticks()
      local boxes = battle().battle_ui.attack_boxes
      for _, box in ipairs(boxes) do box.bolt.x = boxes[1].bolt.x end  -- one press hits them all
      battles.strike(t)
      read(t, function() return battle().state == "ENEMYDIALOGUE" end, what)
      t.eq(child.health < 300, what == "another blow has felled it", what)
    end
  end},

  {name = "a second form may come a while after the first has left, and the action is finished", run = function(t)
    local function come()
      join({id = "second"})
      battle():setState("ACTIONS")
    end
    for what, later in pairs({
      ["by a job"] = function() battle().timer:after(1, come) end,
      ["by a job of a job"] = function() battle().timer:after(0.5, function() battle().timer:after(0.5, come) end) end,
    }) do
      begin()
      act(function(enemy)
        battle():startCutscene(function(cutscene) cutscene:text("* You hug it.") end):after(function()
          enemy:spare()
          battle():finishAction()
          later()
        end)
      end)
      read(t, function() return battle().state == "ENEMYDIALOGUE" end, what)
      t.eq(battle().enemies[1].id, "second", what)
    end

    local function takesLong() battle().timer:after(4, function() end) end
    for what, job in pairs({
      {0, function() battle().timer:every(0.1, function() end) end},
      {0, function() battle().timer:after(60, function() end) end},
      {5, function() battle().timer:script(function(wait) while true do wait(0.1) end end) end},
      {4, takesLong, 0},  -- it may show the end of whoever lies there
      {1.5, takesLong, 100},
    }) do
      begin()
      act(function(enemy)
        battle():startCutscene(function() end):after(function()
          if job[3] then enemy.health = job[3] else enemy:spare() end
          battle():finishAction()
          job[2]()
        end)
      end)
      local ticks = t.waitFor(function() return battle().state ~= "CUTSCENE" end, "what comes next")
      t.near(ticks / 30, job[1], 0.5, "job " .. what)
    end
  end},

  {name = "a dialogue whose bubbles are closed is over", run = function(t)
    begin()
    battle():setState("ENEMYDIALOGUE")
    battle():startCutscene(function(cutscene)
      cutscene:closeText()
      cutscene:text("* Hush!")
    end)
    read(t, function() return battle().arena end, "the wave")

    begin({onTurnStart = scene(function(cutscene) cutscene:wait(1) end)})
    battle():setState("ENEMYDIALOGUE")
    battle():nextTurn()
    t.waitFor(chooses, "the next turn, which cuts it short")
    t.eq(#Game.stage:getObjects(SpeechBubble), 0)
  end},

  {name = "a scene goes on where others come in between", run = function(t)
    for what, interfere in pairs({
      ["a scene that its first step begins"] = scene(function(cutscene) cutscene:wait(0.2) end),
      ["one with words"] = says("* Oh!"),
      ["a note in the place of its words"] = function() battle().timer:after(0.1, function() battle():infoText("* A note.") end) end,
      ["an enemy's bubble"] = scene(function(cutscene) cutscene:battlerText("moth", "Oh!") end),
    }) do
      for _, state in ipairs({"ACTIONSELECT", "ENEMYDIALOGUE"}) do
        begin()
        battle():setState(state)
        battle():startCutscene(function(cutscene)
          interfere()
          cutscene:text("* You hug it.")
          cutscene:text("* It smiles.")
        end)
        local texts = read(t, function() return chooses() or battle().arena end, what)
        t.eq(Utils.containsValue(texts, "* It smiles."), true, what)
      end
    end
  end},

  {name = "a scene may end with the next one", run = function(t)
    begin()
    battle():startCutscene(function(cutscene)
      battle():startCutscene(function(following)
        following:wait(0.2)
        following:text("* Next.")
      end)
      cutscene:endCutscene()
    end)
    t.eq(read(t, chooses, "the choice"), {"* Next."})
  end},

  {name = "a callback may leave the battle", run = function(t)
    local function leave() battle():returnToWorld() end
    local function mustRun() t.ok(battle(), "nothing is called after the end") end
    for what, interrupt in pairs({
      ["of a text"] = function(leave) battle():battleText("* Bye.", leave) end,
      ["of a scene"] = function(leave) battle():startCutscene(function(cutscene) cutscene:wait(0.1) end):after(leave) end,
    }) do
      begin({beforeStateChange = function() t.ok(battle(), what .. ": no change after the end") end})
      interrupt(leave)
      read(t, isOver, what)
    end

    for _, row in ipairs({
      {"DIALOGUEEND", {onDialogueEnd = leave, onStateChange = mustRun}},
      {"VICTORY", {beforeStateChange = leave, getVictoryMoney = mustRun}},
      {"ACTIONSELECT", {onCharacterTurn = leave, getSoulSpawnLocation = mustRun}},
      {"DEFENDINGEND", {onStateChange = mustRun}, {onEnd = leave}},
      {"ENEMYDIALOGUE", {getDialogueCutscene = leave}, {onEnd = mustRun}},
    }) do
      local state, hooks, wave = table.unpack(row)
      begin()
      local left = battle()
      if wave then
        left:setState("DEFENDINGBEGIN", {Utils.merge(waveOf(9), wave)})
        t.ticks(20)
      end
      Utils.merge(left.encounter, hooks)
      left.enemies[1].getEnemyDialogue = mustRun
      left:setState(state)
      t.eq(battle(), nil, state)
      left.encounter.beforeStateChange = mustRun
      left:setState("ENEMYDIALOGUE")
    end

    for hook, state in pairs({getTarget = "ENEMYDIALOGUE", getEnemyDialogue = "ENEMYDIALOGUE", selectWave = "DEFENDINGBEGIN",
      onTurnEnd = "DEFENDINGEND", onShortAct = "ACTIONS"}) do
      begin({getNextWaves = Encounter.getNextWaves}, {[hook] = leave})
      join({[hook] = mustRun})
      for _, enemy in ipairs(battle().enemies) do
        enemy:registerShortAct("Wave")
        battle():pushAction("ACT", enemy, {name = "Wave"})
      end
      if state == "ACTIONS" then battle():pushAction("DEFEND") else battle():setState(state, state == "DEFENDINGEND" and "WAVEENDED" or nil) end
      read(t, isOver, hook)
    end
  end},

  {name = "a wave that an act begins at once has its arena and its soul", run = function(t)
    for what, speak in pairs({
      ["and nothing else"] = function() end,
      ["and a text"] = function() battle():battleText("* Watch out!") end,
      ["and a scene"] = says("* Watch out!"),
    }) do
      begin()
      act(function()
        battle():setState("DEFENDINGBEGIN", {waveOf(1)})
        speak()
      end)
      read(t, function() return battle().state == "DEFENDING" end, what)
      t.ok(battle().arena and battle().soul, what)
      read(t, chooses, "the next turn, " .. what)
      t.eq({battle().turn_count, battle().arena}, {2}, what)
    end
  end},

  {name = "a battle that is won ends, wherever a text leads then", run = function(t)
    local paid = 0
    begin({getVictoryMoney = function() paid = paid + 1 end, onStateChange = function(_, _, new)
      if new == "DEFENDINGEND" then battle():setState("VICTORY") end
    end})
    battle():setState("DEFENDINGBEGIN")
    t.waitFor(function() return battle().state == "BATTLETEXT" end, "the victory")
    t.ticks(30)
    battle():setState("VICTORY")
    read(t, isOver, "the end")
    t.eq(paid, 1)

    begin({no_end_message = true, onStateChange = function(_, _, new)
      if new == "DEFENDINGEND" then battle().timer:after(0.3, function() battle():setState("VICTORY") end) end
    end})
    battle():setState("DEFENDINGBEGIN")
    t.waitFor(isOver, "no next turn after the victory")

    begin({no_end_message = true})
    act(function()
      battle():setState("VICTORY")
      return "* Too late."
    end)
    t.eq(read(t, isOver, "the end"), {})

    for _, state in ipairs({"VICTORY", "ACTIONSELECT", "ACTIONS", "DIALOGUEEND"}) do
      for what, goal in pairs({[state] = state, ["a callback to " .. state] = function()
        battle():setState(state)
        return true
      end}) do
        local said = false
        begin({onBattleEnd = function()
          if not said then battle():battleText("* Farewell.", goal) end
          said = true
        end})
        battle().enemies[1]:spare()
        local panel = battle().battle_ui
        read(t, isOver, "the end after " .. what)
        t.eq(panel.shown, false)
      end
    end
  end},

  {name = "a boss who rises can be beaten and spared again", run = function(t)
    for _, leave in ipairs({"spare", "freeze"}) do
      begin()
      local boss = battle().enemies[1]
      boss.exit_on_defeat = leave == "spare"
      boss[leave](boss)
      t.ticks(2)
      boss.done_state, boss.health = nil, boss.max_health
      table.insert(battle().enemies, boss)
      battle():resetEnemiesIndex()
      boss[leave](boss)
      t.ticks(2)
      t.eq({#battle().enemies, #battle().defeated_enemies, boss.done_state ~= nil}, {0, 1, true}, leave)
    end
  end},

  {name = "a successor may join as long as nobody has to choose", run = function(t)
    for _, hook in ipairs({"onTurnEnd", "onTurnStart"}) do
      for _, state in ipairs({"ENEMYDIALOGUE", "DEFENDINGBEGIN"}) do
        begin()
        battle().encounter[hook] = function()
          if #battle():getActiveEnemies() > 0 then return end
          battle():startCutscene(function(cutscene)
            if state == "ENEMYDIALOGUE" then cutscene:wait(0.3) end
            join({id = "second"})
          end)
        end
        battle():setState(state)
        battle().enemies[1]:spare()
        read(t, function() return battle().turn_count == 2 and chooses() end, hook)
        t.eq(battle().enemies[1].id, "second", hook .. " after " .. state)
      end
    end
    begin()
    battle().enemies[1]:spare()
    t.ticks()
    t.eq(battle().state, "BATTLETEXT", "a choice against nobody is a victory")
  end},

  {name = "a second wave may follow a scene that is over at once", run = function(t)
    for what, ends_first in pairs({["in place of the end"] = false, ["after the end"] = true}) do
      local has_begun
      begin({onWavesDone = function(encounter)
        if ends_first or has_begun ~= nil then Encounter.onWavesDone(encounter) end
        if has_begun ~= nil then return end
        has_begun = false
        local second = Utils.merge(waveOf(0.2), {onStart = function() has_begun = true end})
        battle():startCutscene(function() end):after(function() battle():setState("DEFENDINGBEGIN", {second}) end)
      end})
      defend()
      read(t, function() return battle().turn_count == 2 end, "the next turn")
      t.ok(has_begun, what)
    end
  end},

  {name = "words after a wave, and the next turn", run = function(t)
    for what, onWavesDone in pairs({
      ["a scene's callback"] = function(encounter)
        battle():startCutscene(function(cutscene) cutscene:text("* Phew.") end):after(function() Encounter.onWavesDone(encounter) end)
      end,
      ["a scene, and nothing else"] = says("* Phew."),
      ["a text's callback"] = function(encounter)
        battle():battleText("* Phew.", function()
          Encounter.onWavesDone(encounter)
          return true
        end)
      end,
    }) do
      begin({onWavesDone = onWavesDone})
      battle():setState("DEFENDINGBEGIN")
      read(t, function() return battle().turn_count == 2 and chooses() end, what)
      t.eq({#battle().waves, battle().arena}, {0})
    end
    begin({onDialogueEnd = says("* Here it comes.")})
    battle():setState("DIALOGUEEND")
    read(t, function() return battle().arena end, "the wave after a scene, and nothing else")

    begin()
    battle():setState("DEFENDINGBEGIN")
    t.waitFor(function() return battle().state == "DEFENDINGEND" end, "the end of the wave")
    battle().encounter:onWavesDone()
    t.ticks(40)
    t.eq(battle().turn_count, 2, "it ends once")
  end},

  {name = "a wave that is interrupted, and speaks as it ends", run = function(t)
    for what, interrupt in pairs({
      ["by a scene"] = scene(function(cutscene) cutscene:battlerText("moth", "Take this!") end),
      ["by a text"] = function() battle():battleText("* Take this!") end,
    }) do
      begin({getNextWaves = function()
        local wave = waveOf(1)
        function wave:onStart() self.timer:after(0.2, interrupt) end
        function wave:onEnd() if not battle().cutscene then says("* Phew.")() end end
        return {wave}
      end})
      battle():setState("DEFENDINGBEGIN")
      read(t, function() return battle().turn_count == 2 end, what)
    end
  end},

  {name = "after attacks without a bar that beat the last enemy, the next attacks hit whoever joins", run = function(t)
    begin({onActionsEnd = function() if #battle():getActiveEnemies() == 0 then join({id = "second"}) end end})
    for turn = 1, 2 do
      local enemy = battle().enemies[1]
      battle():pushAction("AUTOATTACK", enemy, nil, nil, {damage = 9999})
      defend()
      read(t, function() return battle().state == "ACTIONSDONE" end, "the attack")
      t.eq(enemy.done_state, "VIOLENCED", "turn " .. turn)
      read(t, function() return battle().turn_count > turn and chooses() end, "the next turn")
    end
  end},
}
