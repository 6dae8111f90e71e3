-- A battle's beginning, the order within a change of state, and its end.
local battles = dofile("tests/helpers/battles.lua")
local reach = battles.reach

local function encounterOf(count, fields)
  local encounter = Encounter()
  for _ = 1, count do encounter:addEnemy(EnemyBattler("tolan")).id = "moth" end
  return Utils.merge(encounter, fields or {})
end

local function listen(battle)
  local heard = {}
  function battle.encounter:onStateChange(old, new) table.insert(heard, old .. ">" .. new) end
  return heard
end

local function waveOf(fields) return Utils.merge(Wave(), fields or {}) end

return {
  state = "battle", blind = true,

  {name = "the party slides in from where it stood, and back there", state = "game", run = function(t)
    Game:addPartyMember("carrow")
    local x, y = Game.world.player:getScreenPos()
    Game:encounter(encounterOf(1, {no_end_message = true}))
    local battle, leader, enemy = Game.battle, Game.battle.party[1], Game.battle.enemies[1]
    t.eq({#battle.party, leader.x, leader.y, enemy.x, battle:isWorldHidden()}, {3, x, y, 840, false})
    t.near(t.waitFor(function() return battle.state == "INTRO" end), 10, 1)
    t.eq({battle.afterimage_count, {leader.x, leader.y}, enemy.x}, {9, battle.battler_targets[1], 550})
    t.near(t.waitFor(function() return battle.state == "ACTIONSELECT" end), 15, 1)
    t.eq({battle.turn_count, battle.current_selecting, battle.music.current}, {1, 1, "battle"})

    local heard = listen(battle)
    battle:setState("VICTORY")
    t.eq(heard, {"VICTORY>TRANSITIONOUT", "ACTIONSELECT>VICTORY"}, "the inner change reports first")
    t.waitFor(function() return battle.transition_timer < 2 end)
    t.near(leader.x, x, math.abs(x - battle.battler_targets[1][1]) / 5)
    t.ok(enemy:getFX("battle_end").alpha < 0.2)
    t.waitFor(function() return not Game.battle end)
  end},

  {name = "characters of the overworld become their enemies", state = "game", run = function(t)
    local function character() return Game.world:spawnObject(Character("tolan", 200, 100)) end
    local first, second, stranger, returned = character(), character(), character(), nil
    function second:onReturnFromBattle(_, enemy) returned = enemy end
    Game:encounter(encounterOf(2), true, {first, {"moth:2", second}, {"moth:3", stranger}})
    local battle = Game.battle
    t.eq({battle:getEnemyFromCharacter(first), second.battler}, {battle.enemies[1], battle.enemies[2]})
    t.eq({first.visible, second.visible, stranger.visible}, {false, false, true})
    t.ok(t.log()[1]:find('no enemy "moth:3"'))
    t.eq({battle.enemies[2]:getPosition()}, {second:getScreenPos()})
    battle.enemies[2].exit_on_defeat = false
    battle:returnToWorld()
    t.eq({first.visible, second.visible, returned}, {true, true, battle.enemies[2]})
  end},

  {name = "the chasers that began it hear of its stages, and the world's music waits", state = "game", run = function(t)
    local heard, chasers = {}, {}
    for i = 1, 2 do
      chasers[i] = Game.world:spawnObject(ChaserEnemy("tolan", 60 * i, 60, {group = "pack"}))
      for _, stage in ipairs({"Start", "TransitionOut", "End"}) do
        chasers[i]["onEncounter" .. stage] = function(_, primary) table.insert(heard, stage .. i .. (primary and "!" or "")) end
      end
    end
    Game.world.music:play("battle")
    Game:encounter(encounterOf(1, {no_end_message = true}), false, nil, chasers[2])
    t.eq(Game.world.music:isPlaying(), false)
    Game.battle:setState("VICTORY")
    t.waitFor(function() return not Game.battle end)
    t.eq(heard, {"Start2!", "Start1", "TransitionOut2!", "TransitionOut1", "End2!", "End1"})
    t.eq(Game.world.music:isPlaying(), true)
  end},

  {name = "a veto leaves the new name and nothing else", run = function(t)
    local battle = Game.battle
    local heard = listen(battle)
    function battle.encounter:beforeStateChange() return true end
    battle:setState("DEFENDINGBEGIN", {waveOf()})
    t.eq({battle.state, #battle.waves, #heard, battle.arena}, {"DEFENDINGBEGIN", 0, 0})
    battle.encounter.beforeStateChange = nil
    battle:setState("DANCING")
    t.eq(heard, {"DEFENDINGBEGIN>DANCING"})
  end},

  {name = "a hook may hold the next turn", run = function(t)
    local battle = Game.battle
    function battle.encounter:onTurnEnd() return true end
    battles.defend(t)
    reach(t, "DEFENDINGEND")
    t.ticks(20)
    t.eq({battle.state, battle.turn_count}, {"DEFENDINGEND", 2})
    battle:setState("ACTIONSELECT")
    t.tap("confirm")
    t.eq(battle.current_selecting, 0)
  end},

  {name = "nobody keeps the pose of a turn that an act cut short", run = function(t)
    local battle, enemy, cut = Game.battle, Game.battle.enemies[1], nil
    enemy:registerAct("Provoke")
    function enemy:onAct() battle:setState(cut) end
    function battle.encounter:getNextWaves() return {waveOf({time = 0.1})} end
    for turn, state in ipairs({"ENEMYDIALOGUE", "DEFENDINGBEGIN", "ACTIONSELECT"}) do
      cut = state
      battle:pushAction("ACT", enemy, {name = "Provoke", party = {battle.party[2].chara.id}})
      battle:pushAction("DEFEND")
      t.waitFor(function() return battle.turn_count > turn and battle.state == "ACTIONSELECT" end, state)
      for _, member in ipairs(battle.party) do t.eq({member.sprite.anim, member.defending}, {"battle/idle", false}, state) end
    end
  end},

  {name = "a pose that a spell has set for longer outlasts a turn that the next spell cuts short", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    local charge, provoke = Spell(), Spell()
    function charge:onStart(user)
      user:setAnimation("battle/victory")
      battle:finishAction(nil, {user.chara.id})
    end
    function provoke:onStart() battle:setState("ENEMYDIALOGUE") end
    function battle.encounter:getNextWaves() return {waveOf({time = 0.1})} end
    battle:pushAction("SPELL", enemy, {data = charge})
    battle:pushAction("SPELL", enemy, {data = provoke})
    battle:pushAction("DEFEND")
    t.waitFor(function() return battle.turn_count > 1 and battle.state == "ACTIONSELECT" end)
    local poses = {}
    for i, member in ipairs(battle.party) do poses[i] = member.sprite.anim end
    t.eq(poses, {"battle/victory", "battle/idle", "battle/idle"})
  end},

  {name = "the wishes of waves are merged, and the longest one ends the phase", run = function(t)
    local battle = Game.battle
    battle:setState("DEFENDINGBEGIN", {
      waveOf({time = 1, arena_width = 200, arena_height = 60, arena_x = 100, soul_offset_x = 30}),
      waveOf({time = 0.5, arena_width = 100, arena_x = 300, soul_start_y = 170}),
    })
    reach(t, "DEFENDING")
    t.eq({battle.arena.x, battle.arena.width, battle.arena.height, battle.soul.x, battle.soul.y}, {300, 200, 60, 330, 170})
    t.near(t.waitFor(function() return battle.state ~= "DEFENDING" end), 30, 1)
    t.near(t.waitFor(function() return battle.state == "ACTIONSELECT" end), 15, 1)
    t.eq({#battle.waves, battle.soul, battle.arena}, {0})
  end},

  {name = "a wave that removes itself is over, and the others go on", run = function(t)
    local battle, heard = Game.battle, {}
    local function leaving(after)
      return waveOf({time = 60, onStart = function(wave)
        wave:spawnBullet(Bullet(0, 0))
        wave.timer:after(after, function() wave:remove() end)
      end, onEnd = function() table.insert(heard, after) end})
    end
    battle:setState("DEFENDINGBEGIN", {leaving(0.2), leaving(0.5)})
    reach(t, "DEFENDING")
    t.near(t.waitFor(function() return battle.state ~= "DEFENDING" end), 15, 2)
    reach(t, "ACTIONSELECT")
    t.eq({battle.turn_count, heard, #Game.stage:getObjects(Bullet)}, {2, {0.2, 0.5}, 0})
  end},

  {name = "a wave that wins the battle begins no further turn", run = function(t)
    local battle = Game.battle
    battle:setState("DEFENDINGBEGIN", {waveOf({time = 0.1, onEnd = function() battle:setState("VICTORY") end})})
    reach(t, "DEFENDING")
    reach(t, "BATTLETEXT")
    t.ticks(30)
    t.eq({battle.state, battle.turn_count}, {"BATTLETEXT", 1})
    reach(t, "TRANSITIONOUT")
  end},

  {name = "a turn's end that wins the battle begins no further turn", run = function(t)
    function Game.battle.encounter:onTurnEnd() Game.battle:setState("VICTORY") end
    Game.battle:setState("DEFENDINGBEGIN", {waveOf({time = 0.1})})
    reach(t, "BATTLETEXT")
    reach(t, "TRANSITIONOUT")
  end},

  {name = "a battle may go on after its victory", run = function(t)
    local battle = Game.battle
    for turn, state in ipairs({"DEFENDINGBEGIN", "ENEMYDIALOGUE", "ACTIONSELECT"}) do
      local resumed = false
      function battle.encounter:beforeStateChange(_, new)
        if new ~= "TRANSITIONOUT" or resumed then return end
        resumed = true
        battle:setState(state)
      end
      battle:setState("VICTORY")
      reach(t, "ACTIONSELECT")
      t.eq({resumed, battle.turn_count}, {true, turn + 1}, state)
    end
  end},

  {name = "when nobody is left, a victory pays once, whatever a script begins after it", state = "game", run = function(t)
    for _, state in ipairs({"ACTIONSELECT", "MENUSELECT", "ENEMYDIALOGUE", "DEFENDINGBEGIN"}) do
      Game.money = 0
      Game:encounter(encounterOf(1, {getVictoryMoney = function() return 10 end}), "ACTIONSELECT")
      Game.battle.enemies[1]:spare()
      reach(t, "BATTLETEXT")
      Game.battle:setState(state)
      t.waitFor(function() return not Game.battle end, state, "confirm")
      t.eq(Game.money, 10, state)
    end
  end},

  {name = "the victory is told where a script has fought on before that, and an enemy who rises is beaten anew", state = "game", run = function(t)
    for _, rises in ipairs({false, true}) do
      local fought_on, victories = false, 0
      local encounter = encounterOf(1, {getVictoryText = function() return "* Told." end})
      function encounter:getVictoryMoney() victories = victories + 1 end
      function encounter:getNextWaves() return {waveOf({time = 0.1})} end
      function encounter:onStateChange(_, new)
        if new ~= "VICTORY" or fought_on then return end
        fought_on = true
        local battle = Game.battle
        local boss = table.remove(rises and battle.defeated_enemies or {})
        if boss then
          boss.done_state, battle.enemies_to_remove = nil, {}
          battle.timer:after(2, function() boss:spare() end)
        end
        battle:setState("DEFENDINGBEGIN", {waveOf({time = 0.1})})
      end
      Game:encounter(encounter, "ACTIONSELECT")
      Game.battle.enemies[1]:spare()
      t.waitFor(function() return battles.isIn("BATTLETEXT") end)
      t.eq({battles.text(), victories}, {"* Told.", rises and 2 or 1})
      Game.battle:returnToWorld()
    end
  end},

  {name = "a scene that ends the battle ends it, whenever it began", state = "game", run = function(t)
    local moments = {
      choice = function(battle, scene) battle:startCutscene(scene) end,
      selection = function(battle, scene)
        battle:pushAction("SPELL", nil, {data = Utils.merge(Spell(), {onSelect = function() battle:startCutscene(scene) end})})
      end,
      attack = function(battle, scene)
        local enemy = battle.enemies[1]
        function enemy:onHurt()
          if not battle.cutscene then battle:startCutscene(scene) end
        end
        for _ = 1, 3 do battle:pushAction("AUTOATTACK", enemy, nil, nil, {points = 150}) end
      end,
      dialogue = function(battle, scene)
        function battle.encounter:getDialogueCutscene() return scene end
        battle:setState("ENEMYDIALOGUE")
      end,
      wave = function(battle, scene)
        battle:setState("DEFENDINGBEGIN", {waveOf({onStart = function() battle:startCutscene(scene) end})})
      end,
    }
    for moment, begin in pairs(moments) do
      for _, ending in ipairs({"VICTORY", "TRANSITIONOUT"}) do
        Game:encounter(encounterOf(1))
        reach(t, "ACTIONSELECT")
        local battle, heard = Game.battle, nil
        begin(battle, function(cutscene)
          cutscene:wait(0.1)
          heard = listen(battle)
          battle:setState(ending)
          if ending == "VICTORY" then cutscene:text("* Farewell!") end
        end)
        t.waitFor(function() return not Game.battle end, moment .. " to " .. ending, "confirm")
        t.eq(#heard, ending == "VICTORY" and 3 or 1, moment .. ": " .. table.concat(heard, " "))
      end
    end
  end},

  {name = "a victory in the middle of the attacks ends them", run = function(t)
    local battle, hits = Game.battle, 0
    local enemy = battle.enemies[1]
    function enemy:onHurt()
      hits = hits + 1
      battle:setState("VICTORY")
    end
    for _ = 1, 3 do battle:pushAction("AUTOATTACK", enemy, nil, nil, {points = 150}) end
    reach(t, "BATTLETEXT")
    t.ticks(60)
    t.eq({hits, battle.party[2].sprite.anim, battle.battle_ui.attacking}, {1, "battle/victory", false})
  end},

  {name = "a new turn in the middle of the attacks begins new ones", run = function(t)
    local battle = Game.battle
    for turn = 1, 2 do
      while battle.state == "ACTIONSELECT" do battle:pushAction("ATTACK", battle.enemies[1]) end
      if turn == 1 then
        t.waitFor(function()
          local first = battle.battle_ui.attack_boxes[1]
          return first and first.attacked
        end, "the first attack")
        battle:setState("ACTIONSELECT")
      end
    end
    t.waitFor(function() return battle.state == "ACTIONSDONE" end, "the attacks' end")
  end},

  {name = "a wave from a list knows its attackers as it is made", run = function(t)
    local battle, attackers = Game.battle, nil
    local Asking, super = Class(Wave, "asking")
    function Asking:init()
      super.init(self)
      attackers = self:getAttackers()
    end
    Registry.registerWave("asking", Asking)
    battle:setState("DEFENDINGBEGIN", {"asking", "asking"})
    t.eq({attackers, #battle.waves}, {{battle.enemies[1]}, 1})
    t.eq({#battle:setWaves({Asking(), "asking"}), #battle:setWaves({"asking", "asking"}, true)}, {1, 2})
    battle.enemies = {}
    battle:setState("DEFENDINGBEGIN", {"asking"})
    t.eq({attackers, #battle.waves}, {{}, 1})
  end},

  {name = "every wave has attackers, whoever has chosen it", run = function(t)
    local battle = Game.battle
    for _, id in ipairs({"one", "two", "three"}) do Registry.registerWave(id, Class(Wave, id)) end
    battle.encounter:addEnemy(EnemyBattler("tolan"))
    local first, second = table.unpack(battle.enemies)
    local function attackers()
      battle:setState("DEFENDINGBEGIN")
      return {battle.waves[1]:getAttackers(), battle.waves[2]:getAttackers()}
    end

    function first:selectWave() return "one" end
    function second:selectWave() return "two" end
    t.eq(attackers(), {{first}, {second}}, "a selectWave that only returns it")

    function battle.encounter:getNextWaves() return {"three", "two"} end
    second.selected_wave, second.waves = nil, {"three"}
    t.eq(attackers(), {{second}, {second}}, "the encounter names them")
    local bullet = battle.waves[2]:spawnBullet("player/heart", 0, 0)
    t.eq(bullet:getDamage(), second.attack * 5)

    first.selected_wave, second.selected_wave = "one", nil
    for _, next in ipairs({{"one", "three"}, {"three", "one"}}) do
      function battle.encounter:getNextWaves() return next end
      t.eq(attackers(), {{first}, {first}}, "an enemy has chosen one of them")
    end
  end},

  {name = "a wave may keep the arena; a cutscene keeps it and ends the waves", run = function(t)
    local battle, wave = Game.battle, waveOf({time = -1, beforeEnd = function() return true end})
    battle:setState("DEFENDINGBEGIN", {wave})
    reach(t, "DEFENDING")
    battle.encounter:onWavesDone()
    t.ticks(20)
    t.ok(battle.state == "DEFENDINGEND" and battle.arena and battle.soul and wave.parent)

    wave.beforeEnd = nil
    battle:setState("DEFENDING")
    battle:startCutscene(function(cutscene) cutscene:wait(1) end)
    t.fails(function() battle:startCutscene("a", "b") end, "Attempt to start a cutscene a.b while already in cutscene <function>")
    t.ticks(20)
    t.ok(battle.state == "CUTSCENE" and battle.arena and battle.soul and not wave.parent)
    reach(t, "ACTIONSELECT")
  end},

  {name = "the soul is made by the encounter, can be swapped, and carries its invulnerability", run = function(t)
    local battle = Game.battle
    function Mod:getConfig(key) if key == "soulInvBetweenWaves" then return true end end
    battle:swapSoul(Soul())
    t.eq(battle.soul, nil)
    function battle.encounter:createSoul() return Soul() end
    battle:spawnSoul(200, 100)
    t.eq({battle.soul:getPosition()}, {battle:getSoulLocation(true)})
    t.ticks(10)
    local other = Soul()
    battle:swapSoul(other)
    t.ticks(2)
    t.eq({battle.soul, other.x, other.y}, {other, 200, 100})
    other.inv_timer = 0.5
    battle:returnSoul()
    t.ticks(10)
    t.eq(battle.soul, nil)
    battle:spawnSoul()
    t.eq({battle.soul.inv_timer, Game.old_soul_inv_timer}, {0.5, 0})
  end},

  {name = "bubbles go on by themselves, unless a cutscene speaks for them", run = function(t)
    local battle = Game.battle
    battle.enemies[1].dialogue = {{"One", "Two"}}
    battle:setState("ENEMYDIALOGUE")
    t.near(t.waitFor(function() return battle.state == "DEFENDINGBEGIN" end), 180, 2)
    reach(t, "ACTIONSELECT")
    local got
    function battle.encounter:getDialogueCutscene() return function(_, word) got = word end, "hello" end
    battle:setState("ENEMYDIALOGUE")
    t.ticks(2)
    t.eq({got, battle.state, battle.enemies[1].bubble}, {"hello", "DEFENDINGBEGIN"})
  end},

  {name = "victory pays for tension, rounds each bonus, and lets the fallen stand up", run = function(t)
    local battle, fallen, asked = Game.battle, Game.battle.party[2], nil
    for slot = 1, 2 do
      Game.party[1]:setArmor(slot, Utils.merge(Item(), {applyMoneyBonus = function(_, money) return money * 1.05 end}))
    end
    function battle.encounter:getVictoryMoney(money)
      asked = money
      return -500
    end
    fallen:hurt(9999, true)
    Game.money, battle.money = 100, 1
    Game:setTension(39)
    battle:setState("VICTORY")
    t.eq({asked, Game.money}, {19, 0}, "1 + 9 * 2, and twice 19.95 rounded down")
    t.eq({fallen.is_down, fallen.chara:getHealth()}, {false, Utils.round(fallen.chara:getStat("health") / 8)})
  end},

  {name = "a battle that ends in an update updates nothing more", run = function(t)
    local battle, late = Game.battle, false
    battle:addChild(Utils.merge(Object(), {layer = 5000, update = function() battle:returnToWorld() end}))
    battle:addChild(Utils.merge(Object(), {layer = 5001, update = function() late = true end}))
    t.ticks(2)
    t.eq({late, Game.state, Game.battle}, {false, "OVERWORLD"})
  end},

  {name = "a script may end the battle from wherever it is called", state = "game", run = function(t)
    local function flee() Game.battle:returnToWorld() return true end
    local function scene(say) return function(battle) battle:startCutscene(function(cutscene) say(cutscene) flee() end) end end
    for name, arrange in pairs({
      ["a text's callback"] = function(battle) battle:battleText("* Bye.", flee) end,
      ["a scene's text"] = scene(function(cutscene) cutscene:text("* Bye.") end),
      ["a scene's choice"] = scene(function(cutscene) cutscene:choicer({"Bye"}) end),
      ["a scene's bubble"] = scene(function(cutscene) cutscene:battlerText("moth", "Bye.") end),
      ["a text beside the attack bars"] = function(battle)
        battle.normal_attackers = {battle.party[1]}
        battle.battle_ui:beginAttack()
        battle:battleText("* Bye.", flee)
      end,
      ["the first of two bullets"] = function(battle)
        local wave = waveOf({time = -1})
        battle:setState("DEFENDINGBEGIN", {wave})
        reach(t, "DEFENDING")
        wave:spawnBullet(Bullet(battle.soul.x, battle.soul.y)).onCollide = flee
        wave:spawnBullet(Bullet(battle.soul.x, battle.soul.y)).damage = 5
      end,
    }) do
      Game:encounter(encounterOf(1), "ACTIONSELECT")
      Game.battle.party[2]:hurt(9999, true)
      arrange(Game.battle)
      t.tap("left")
      t.waitFor(function() return not Game.battle end, name, "confirm")
      t.ok(Game.party[2]:getHealth() > 0, "whoever fell gets up")
      t.ticks(2)
    end
  end},

  {name = "a battle that takes another one's place as that begins comes to the stage once", state = "game", run = function(t)
    local next = encounterOf(1)
    Game:encounter(encounterOf(1, {onBattleInit = function()
      Game.battle:returnToWorld()
      Game:encounter(next, false)
    end}))
    t.eq({Game.battle.encounter, #Utils.filter(Game.stage.children, function(child) return child == Game.battle end)}, {next, 1})
  end},

  {name = "an enemy that has only just left comes back to the world once", state = "game", run = function(t)
    local character, heard = Game.world:spawnObject(Character("tolan", 200, 100)), 0
    function character:onReturnFromBattle() heard = heard + 1 end
    Game:encounter(encounterOf(1), "ACTIONSELECT", {character})
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    enemy.exit_on_defeat = false
    enemy:defeat()
    t.eq({battle.enemies, battle.defeated_enemies}, {{enemy}, {enemy}})
    battle:returnToWorld()
    t.eq(heard, 1)
  end},

  {name = "a handler in the place of the music's id is the encounter's own", state = "game", run = function(t)
    local own = Music()
    Game.world.music:play("battle")
    Game:encounter(encounterOf(1, {music = own}), "ACTIONSELECT")
    t.eq({Game.battle.music:isPlaying(), own:isPlaying(), Game.world.music:isPlaying()}, {false, false, false})
    Game.battle:returnToWorld()
    t.eq(Game.world.music:isPlaying(), true)
    own:remove()
  end},

  {name = "an enemy with nothing to say leaves the turn's text to the encounter", run = function(t)
    local battle = Game.battle
    for _, texts in ipairs({{}, false}) do
      battle.enemies[1].text = texts or nil
      battle:nextTurn()
      t.eq(battles.text(), battle.encounter.text)
    end
  end},
}
