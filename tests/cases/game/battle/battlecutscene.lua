-- Scenes inside a battle.
local battles = dofile("tests/helpers/battles.lua")

local function play(t, script, key)
  Game.battle:startCutscene(script)
  t.eq(Game.battle.state, "CUTSCENE")
  return t.waitFor(function() return not Game.battle.cutscene end, "the scene's end", key)
end

return {
  mod = "sparring", state = "battle", encounter = "three", blind = true,

  {name = "the battle goes back to its state, unless a callback takes over", run = function(t)
    local battle, ended = Game.battle, nil
    play(t, function() end)
    t.eq({battle.state, battle.state_reason}, {"ACTIONSELECT", "CUTSCENE"})
    t.fails(function() battle:startCutscene(function() error("broken") end) end, "broken")
    t.eq(battle.state, "ACTIONSELECT", "also after one that fails at once")
    for _, speak in ipairs({function(scene) scene:text("* Late.") end, function(scene) scene:choicer({"Yes"}) end}) do
      play(t, function(scene)
        scene:wait(0)
        scene:endCutscene()
        speak(scene)
      end)
      t.ticks(2)
      t.eq({battle.state, battle.battle_ui.choice_box.active}, {"ACTIONSELECT", false}, "after one that ends itself, too")
    end
    battle:startCutscene(function(scene)
      battle:battleText("* Read on.")
      scene:endCutscene()
    end)
    t.waitFor(function() return battle.state == "ACTIONSELECT" end, "after one that ends under a text", "confirm")
    local scene = battle:startCutscene(function() end):after(function(scene) ended = scene end)
    t.ticks()
    t.eq({battle.state, ended, battle.cutscene}, {"CUTSCENE", scene})
  end},

  {name = "a scene that fails doesn't stop the battle of a mod that handles errors itself", onError = function() end, run = function(t)
    local battle, failed = Game.battle, 0
    local function fail()
      failed = failed + 1
      error("broken")
    end
    local function begin() battle:startCutscene(fail) end
    battle.encounter.onActionsStart, battle.encounter.onTurnEnd, battle.encounter.onTurnStart = begin, begin, begin
    battle.enemies[1].onAct = function() battle:startActCutscene(fail) end
    function battle.encounter:onActionsEnd() battle:startCutscene(function() end):after(fail) end
    battles.choose(t, "act", 1, "Praise")
    battle:pushAction("ITEM", battle.party[1], {data = Utils.merge(Item(), {onBattleUse = begin})})
    pcall(battle.pushAction, battle, "SPELL", battle.party[1], {data = Utils.merge(Spell(), {onCast = begin})})  -- the last one begins the actions
    t.waitFor(function() return battle.turn_count == 2 and battle.state == "ACTIONSELECT" end, "the next turn", "confirm")
    t.eq(failed, 7)
    battle:pushAction("SPELL", battle.party[1], {data = Utils.merge(Spell(), {onStart = begin})})
    battle:pushAction("DEFEND")
    pcall(battle.pushAction, battle, "DEFEND")
    t.waitFor(function() return battle.turn_count == 3 and battle.state == "ACTIONSELECT" end, "the turn after a spell's own beginning", "confirm")

    for i, speak in ipairs({
      function() battle:battleText("* Hm.", fail) end,
      function() battle:startCutscene(function(scene) scene:text("* Hm.") end):after(fail) end,
    }) do
      battle.encounter.onActionsStart, battle.encounter.onTurnEnd, battle.enemies[1].onAct = nil, speak, speak
      battles.choose(t, "act", 1, "Praise")
      battles.defend(t)
      t.waitFor(function() return battle.turn_count == 3 + i and battle.state == "ACTIONSELECT" end, "the turn after what follows number " .. i, "confirm")
    end

    local acts = 0
    battle.encounter.onTurnEnd = nil
    battle.enemies[1].onAct = function()
      acts = acts + 1
      if acts == 1 then return "* One." end
      if acts == 2 then fail() end
      battle.timer:after(2, function() battle:finishAction() end)
    end
    for _ = 1, 3 do battle:pushAction("ACT", battle.enemies[1], {name = "Praise"}) end
    t.waitFor(function() return acts == 3 end, "the third act", "confirm")
    t.ticks(45)
    t.eq(battle.state, "ACTIONS", "an act that fails ends no other")
  end},

  {name = "one scene or text may hand over to the next: the battle goes on after the last", run = function(t)
    local battle, heard = Game.battle, 0
    local function nextScene() battle:startCutscene(function(scene)
      scene:text("* Next.")
      heard = heard + 1
    end) end
    local function chain() battle:battleText("* One.", function()
      heard = heard + 1
      battle:battleText("* Two.")
      return true
    end) end
    for i, begin in ipairs({
      chain,
      function() battle:startCutscene(chain) end,
      function() battle:battleText("* One.", function()
        battle:battleText("* Two.", function()
          battle:battleText("* Three.", function() heard = heard + 1 end)
        end)
        return true
      end) end,
      function() battle:startCutscene(function(scene) scene:after(nextScene) end) end,
      function() battle:battleText("* One.", function()
        nextScene()
        return true
      end) end,
      function() battle:startCutscene(function(scene) scene:text("* One.") end):after(chain) end,
      function() battle:startCutscene(function(scene)
        scene:endCutscene()
        nextScene()
      end) end,
    }) do
      begin()
      t.waitFor(function() return battle.state == "ACTIONSELECT" end, "number " .. i, "confirm")
      t.eq({heard, battle.cutscene}, {i})
    end
  end},

  {name = "who is there", run = function(t)
    local battle = Game.battle
    battle.enemies[3].id = "marvi"
    play(t, function(scene)
      t.eq({scene:getCharacter("marvi"), scene:getCharacter("straw"), scene:getCharacter("nobody")}, {battle.party[2], battle.enemies[1]})
      t.eq(scene:getEnemies("straw"), {battle.enemies[1], battle.enemies[2]})
      t.fails(function() scene:setSprite("nobody", "idle") end, 'the id "nobody"')
      t.fails(function() scene:getUser() end, "no action")
      battle.current_actions = {{character_id = 3, action = "ACT", target = battle.enemies[2]}}
      t.eq({scene:getUser(), scene:getTarget()}, {battle.party[3], battle.enemies[2]})
      battle.current_actions = {}
    end)
  end},

  {name = "every condition comes true when its thing is over", run = function(t)
    local marvi, straw = Game.battle.party[2], Game.battle.enemies[1]
    straw.actor.animations.nod = {"idle", 0.1, false}
    play(t, function(scene)
      for i, step in ipairs({
        {4, function() return scene:moveTo("marvi", marvi.x + 12, marvi.y - 5) end},
        {15, function() return scene:slideTo("straw", 400, 100, 0.5) end},
        {10, function() return scene:slideToSpeed(straw, 420, 100, 2) end},
        {1, function() return scene:slideTo(straw, 420, 100) end},
        {12, function() return scene:setAnimation(straw, "nod") end},
        {1, function() return scene:setAnimation(straw, "none") end},
        {8, function() return scene:shakeCharacter(marvi, 8) end},
        {6, function() return scene:shakeCamera(6) end},
        {20, function() return select(2, scene:alert("marvi")) end},
        {9, function() return scene:fadeOut(0.3) end},
        {15, function() return scene:fadeIn(0.5) end},
      }) do
        local began = RUNTIME
        scene:wait(step[2]())
        t.near((RUNTIME - began) * 30, step[1], 2.01, "step " .. i)
      end
      for _, replaced in ipairs({
        {scene:slideTo(straw, 500, 100, 9), scene:slideTo(straw, 400, 100, 0.1)},
        {scene:slideToSpeed(straw, 500, 100, 1), scene:slideToSpeed(straw, 420, 100, 20)},
        {scene:setAnimation(straw, "nod"), scene:setAnimation(straw, "idle")},
      }) do
        scene:wait(replaced[1])
      end
      t.fails(function() scene:choicer({}) end, "nothing to choose from")
      scene:setSprite("marvi", "battle/idle", 0.1)
      t.eq({marvi.sprite.visible, straw.sprite.visible}, {false, false})
      scene:moveTo(straw, 0, 0)
    end)
    t.ticks(5)
    t.eq({marvi.sprite.visible, straw.sprite.visible, straw.x > 400}, {true, true, true})
  end},

  {name = "texts and choices wait for the player", run = function(t)
    local panel, said = Game.battle.battle_ui, {}
    local scene = Game.battle:startCutscene(function(scene)
      scene:setSpeaker(Game.battle.party[2])
      scene:text("* Hello.[func:note]", {functions = {note = function() said.actor = panel.encounter_text.actor.id end}})
      said.choice = scene:choicer({"Left", "Right", "Top", "Bottom"})
      local closed = scene:text("* This stays.", {advance = false})
      local _, box = scene:choicer({"Never"}, {wait = false})
      said.open = {closed(), box.visible}
      scene:closeText()
      said.closed = {closed(), box.visible}
    end)
    t.ticks(40)
    t.eq(said, {actor = Game.battle.party[2].actor.id})
    t.tap("confirm")
    t.eq({panel.choice_box.visible, panel.encounter_text.visible}, {true, false})
    t.tap("up")
    t.tap("confirm")
    t.eq({said.choice, said.open, said.closed, scene.ended}, {3, {false, true}, {true, false}, true})
  end},

  {name = "bubbles", run = function(t)
    local battle, over = Game.battle, 0
    battle.enemies[2].dialogue_bubble = "round"
    play(t, function(scene)
      scene:battlerText("nobody", "Silence.")
      scene:battlerText("straw", {"One.", "Two."}, {after = function() over = over + 1 end})
      t.eq({over, battle.enemies[1].bubble}, {3})

      local done, bubbles = scene:battlerText("straw", "Stay.", {advance = false})
      t.eq({bubbles[1].bubble, bubbles[2].bubble, bubbles[3].bubble}, {"cyber", "round", "round"})
      local _, placed = scene:battlerText("marvi", "Here.", {x = 200, wait = false})
      t.eq({placed[1]:getPosition()}, {200, 0})
      scene:closeText()
      t.eq({done(), #Game.stage:getObjects(SpeechBubble)}, {false, 0})
    end, "confirm")
    battle:setState("ACTIONSELECT")
    play(t, function(scene) scene:battlerText(battle.party, "By itself.", {auto = true}) end)
  end},
}
