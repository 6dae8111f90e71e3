-- One deed of a script in each hook that a battle calls, and at each fifth of a second of a turn, for a slow player and
-- for a fast one. Whatever the deed is, the battle goes on or ends, pays once, and the overworld is free afterwards.
--
-- MOMENTS=all plays all pairs, which takes ten minutes; else it is some of them.

-- --- the deeds

local voice = "* A voice from afar."

local function scene(script)
  return function(battle)
    if not battle.cutscene then battle:startCutscene(script) end
  end
end

local deeds = {
  {"a text", function(battle) battle:battleText(voice) end, speaks = true},
  {"a scene", scene(function(cutscene) cutscene:wait(0.3) end)},
  {"a scene with a text", scene(function(cutscene) cutscene:text(voice) end), speaks = true},
  {"a scene with two texts", scene(function(cutscene)
    cutscene:text(voice)
    Game.battle:battleText("* And another.")
  end), speaks = true},
  {"a scene that ends with a spare", scene(function(cutscene)
    cutscene:wait(0.3)
    for _, enemy in ipairs(Game.battle:getActiveEnemies()) do enemy:spare() end
  end)},
  {"a spare", function(_, enemy) if not enemy.done_state then enemy:spare() end end},
  {"a blow", function(_, enemy) enemy:hurt(9999) end},
  {"a victory", function(battle) battle:setState("VICTORY") end},
  {"the way home", function(battle) battle:returnToWorld() end},
}

-- --- a battle with all that has hooks

local function newStage()
  local stage = {encounter = Encounter(), enemy = EnemyBattler("tolan"), member = Game.party[1], mod = Mod, paid = 0,
    item = Registry.createItem("dark_candy"), spell = Spell(), wave = {}, bullet = {}}
  local encounter, enemy = stage.encounter, stage.enemy
  encounter:addEnemy(enemy)
  function encounter:getVictoryMoney()
    stage.paid = stage.paid + 1
    return 10
  end
  function encounter:getNextWaves()
    if not Game.battle then return {} end
    local wave = Utils.merge(Wave(), stage.wave)
    wave.time = 0.7
    function wave:onStart()
      if stage.wave.onStart then stage.wave.onStart(self) end
      if not Game.battle or not Game.battle.soul then return end
      local bullet = Utils.merge(Bullet(Game.battle.soul.x, Game.battle.soul.y), stage.bullet)
      bullet.damage = 1
      self:spawnBullet(bullet)
    end
    return {wave}
  end
  enemy.id, enemy.dialogue, enemy.health, enemy.max_health, enemy.spare_points = "moth", {"Flap."}, 9000, 9000, 100
  enemy:registerAct("Talk")
  enemy:registerShortAct("Wave")
  function enemy:onAct() return "* You talk." end
  function enemy:onShortAct() return "* You wave." end
  return stage
end

-- Before the hook's own work.
local function inHook(object, name, deed)
  local own = object[name]
  object[name] = function(...)
    deed()
    if own and (Game.battle or name == "getNextWaves") then return own(...) end
  end
end

-- --- what the party does, by the party's index

local function choose(kind, name, more)
  return function(battle, stage)
    battle:pushAction(kind, kind ~= "ITEM" and battle:getActiveEnemies()[1] or battle.party[1],
      {name = name, data = stage[name]}, nil, more)
  end
end

local plans = {
  talk = {choose("ACT", "Talk"), choose("ITEM", "item"), choose("SPELL", "spell")},
  wave = {choose("ACT", "Wave"), choose("ACT", "Wave"), choose("ATTACK")},
  fight = {choose("ATTACK"), choose("ATTACK"), choose("ATTACK")},
  mercy = {choose("SPARE"), choose("AUTOATTACK", nil, {damage = 1}), choose("DEFEND")},
}

-- --- the player

local choosing = {ACTIONSELECT = true, MENUSELECT = true, ENEMYSELECT = true, PARTYSELECT = true, XACTENEMYSELECT = true}

-- Both hit the bolts. One reads all that there is, the other is in a hurry.
local function press(t, player, tick)
  local battle = Game.battle
  local period = player == "slow" and 40 or 4
  if battle.state == "ATTACKING" and player == "slow" then
    local due = Utils.any(battle.battle_ui.attack_boxes, function(box) return not box.attacked and box:getClose() <= 1 end)
    return due and tick % 2 == 0 and t.press("confirm") or t.release("confirm")
  end
  if player == "fast" and tick == 0 then t.press("menu") end
  if tick % period == 0 then t.press("confirm") elseif tick % period == 2 then t.release("confirm") end
end

-- --- one battle

-- A moment is {plan, owner, hook}, or {plan, seconds} since the first choice. It comes once. From the second turn on, and
-- after that moment, the party spares.
local function play(t, moment, deed, player)
  local plan, owner, hook = table.unpack(moment)
  local stage, done = newStage(), false
  local encounter, enemy = stage.encounter, stage.enemy
  local function doDeed()
    if done or not Game.battle then return end
    done = true
    deed[2](Game.battle, enemy)
  end
  if hook then inHook(stage[owner], hook, doDeed) end

  Game.money = 0
  Game:encounter(encounter, moment.slides or "ACTIONSELECT")
  local tick, chosen_at, seen = 0, nil, false
  while Game.battle do
    local battle = Game.battle
    local may_choose = choosing[battle.state] and not battle.cutscene and battle.current_selecting > 0
    if may_choose and (tick % 5 == 4 or player == "fast" and tick > 0) then
      if #battle:getActiveEnemies() == 0 then error("a choice against nobody") end
      if done or battle.turn_count > 1 then
        enemy.mercy = 100
        choose("SPARE")(battle, stage)
      else
        plans[plan][battle.current_selecting](battle, stage)
        chosen_at = chosen_at or tick
      end
    end
    if not hook and chosen_at and tick - chosen_at >= owner * t.rate then doDeed() end
    if not Game.battle then break end
    local box = battle.battle_ui.encounter_text
    seen = seen or box:getText():find(voice, 1, true) and box.visible and battle.battle_ui.shown and not box:isTyping()
    press(t, player, tick)
    t.ticks()
    tick = tick + 1
    if tick > 45 * t.rate then error("stands still in " .. battle.state) end
  end
  t.release("confirm")
  t.release("menu")
  t.ticks()
  t.ok(done or not hook, "the moment came")
  if done and deed.speaks and player == "slow" then t.ok(seen, "the text was seen") end
  t.eq({Game.money, stage.paid <= 1}, {10 * stage.paid, true}, "the pay")
  t.eq({Game.state, Game.world.player.visible, Game.world.cutscene}, {"OVERWORLD", true})
  local x = Game.world.player.x
  t.tap("left", 3)
  t.ok(Game.world.player.x < x, "the player walks")
end

local moments = {
  {"talk", "encounter", "onBattleInit"},
  {"talk", "encounter", "onBattleStart", slides = true},
  {"talk", "encounter", "onTurnStart"},
  {"talk", "encounter", "onCharacterTurn"},
  {"talk", "encounter", "onActionsStart"},
  {"talk", "encounter", "onActionsEnd"},
  {"talk", "encounter", "getDialogueCutscene"},
  {"talk", "encounter", "onDialogueEnd"},
  {"talk", "encounter", "getNextWaves"},
  {"talk", "encounter", "onWavesDone"},
  {"talk", "encounter", "onTurnEnd"},
  {"talk", "encounter", "getEncounterText"},
  {"talk", "encounter", "getVictoryMoney"},
  {"talk", "encounter", "getVictoryText"},
  {"talk", "encounter", "onBattleEnd"},
  {"talk", "encounter", "onReturnToWorld"},
  {"talk", "enemy", "onTurnStart"},
  {"talk", "enemy", "onActStart"},
  {"talk", "enemy", "onAct"},
  {"talk", "enemy", "getTarget"},
  {"talk", "enemy", "getEnemyDialogue"},
  {"talk", "enemy", "onTurnEnd"},
  {"wave", "enemy", "onShortAct"},
  {"fight", "enemy", "onHurt"},
  {"fight", "enemy", "onHurtEnd"},
  {"mercy", "enemy", "onMercy"},
  {"mercy", "enemy", "getSpareText"},
  {"mercy", "enemy", "onSpareable"},
  {"mercy", "enemy", "onSpared"},
  {"talk", "member", "onTurnStart"},
  {"talk", "member", "onActionSelect"},
  {"fight", "member", "onAttackHit"},
  {"talk", "item", "onBattleSelect"},
  {"talk", "item", "getBattleText"},
  {"talk", "item", "onBattleUse"},
  {"talk", "spell", "onSelect"},
  {"talk", "spell", "getCastMessage"},
  {"talk", "spell", "onCast"},
  {"talk", "wave", "onArenaEnter"},
  {"talk", "wave", "onStart"},
  {"talk", "wave", "beforeEnd"},
  {"talk", "wave", "onEnd"},
  {"talk", "wave", "onArenaExit"},
  {"talk", "bullet", "onDamage"},
  {"talk", "bullet", "onCollide"},
  {"talk", "mod", "onBattleActionCommit"},
  {"talk", "mod", "onBattleActionBegin"},
  {"talk", "mod", "onBattleAction"},
  {"talk", "mod", "onBattleActionEnd"},
}
for _, plan in ipairs({"talk", "wave", "fight", "mercy"}) do
  for fifths = 0, 50 do table.insert(moments, {plan, fifths / 5}) end
end

local cases, turn = {state = "game", blind = true}, 0
for _, moment in ipairs(moments) do
  local where = moment[3] and moment[2] .. "." .. moment[3] or ("%s after %.1f s"):format(moment[1], moment[2])
  for _, deed in ipairs(deeds) do
    for _, player in ipairs({"slow", "fast"}) do
      turn = turn + 1
      local chosen = moment[3] and turn % 5 == 0 or turn % 61 == 0
      if chosen or os.getenv("MOMENTS") == "all" then
        table.insert(cases, {name = ("%s in %s, %s"):format(deed[1], where, player), run = function(t) play(t, moment, deed, player) end})
      end
    end
  end
end
return cases
