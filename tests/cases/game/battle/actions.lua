-- Choosing, undoing and performing the party's actions.
local battles = dofile("tests/helpers/battles.lua")
local choose, reach = battles.choose, battles.reach

local function queued()
  local kinds = {}
  for index = 1, 3 do kinds[index] = (Game.battle.character_actions[index] or {action = "-"}).action end
  return table.concat(kinds, " ")
end

local function spellOf(fields) return Utils.merge(Spell(), fields or {}) end

local function addEnemy() return Game.battle.encounter:addEnemy(EnemyBattler("tolan")) end

local function noteBegun()
  local begun = {}
  function Mod:onBattleActionBegin(action, kind) table.insert(begun, kind .. action.character_id) end
  return begun
end

return {
  state = "battle", blind = true,

  {name = "undoing gives back exactly what was charged", run = function(t)
    local refusing = spellOf({onSelect = function() return false end})
    for _, row in ipairs({
      {"DEFEND", {tp = -16}, 90, 100},
      {"SPELL", {tp = 32, data = spellOf()}, 50, 18},
      {"SPELL", {tp = 32, data = refusing}, 50, 50},
      {"xact", {tp = 80}, 50, 0},
    }) do
      Game:setTension(row[3])
      Game.battle:pushAction(row[1], nil, row[2])
      t.eq({Game:getTension(), Game.battle.current_selecting}, {row[4], 2}, row[1])
      t.tap("cancel")
      t.eq({Game:getTension(), Game.battle.current_selecting, queued()}, {row[3], 1, "- - -"}, row[1])
    end
  end},

  {name = "a choice that begins a cutscene hands the turn on when that is over", run = function(t)
    local battle = Game.battle
    local shy = spellOf({onSelect = function() battle:startCutscene(function(cutscene) cutscene:wait(0.2) end) end})
    battle:pushAction("SPELL", nil, {data = shy})
    t.eq({battle.state, battle.current_selecting}, {"CUTSCENE", 1})
    reach(t, "ACTIONSELECT")
    t.eq(battle.current_selecting, 2)
  end},

  {name = "an item leaves the inventory when it is chosen, and comes back to its place", mod = "sparring",
   encounter = "straw", run = function(t)
    local function carried() return table.concat({Game.inventory:getItem("items", 1).id, (Game.inventory:getItem("items", 2) or {}).id}, " ") end
    Game.inventory:addItem("bun")
    Game.inventory:addItem("feast")
    choose(t, "item", "Bun", 2)
    t.eq(carried(), "feast")
    choose(t, "item", "Feast")
    t.eq(carried(), "bun")
    t.tap("cancel")
    t.tap("cancel")
    t.eq(carried(), "bun feast")
    Game.party[2]:setHealth(1)
    choose(t, "item", "Bun", 2)
    battles.defend(t)
    reach(t, "ENEMYDIALOGUE")
    t.eq({carried(), Game.party[2]:getHealth()}, {"feast", 41})
  end},

  {name = "helpers give up their own choice, and get it back with cancel", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    battle:pushAction("DEFEND", nil, {tp = -16})
    battle:pushAction("ACT", enemy, {name = "Duet", party = {"tolan", "marvi", "nobody"}})
    t.eq({queued(), Game:getTension(), battle.party[1].sprite.anim}, {"SKIP ACT -", 0, "battle/act_ready"})
    battle:commitAction(battle.party[3], "ACT", enemy, {party = {"tolan"}})
    t.eq(queued(), "SKIP - ACT", "a helper who is taken away undoes the whole act")
    t.tap("cancel")
    t.eq({queued(), Game:getTension(), battle.current_selecting}, {"DEFEND - -", 16, 2})
  end},

  {name = "an item that is given up goes back to its place, whoever has chosen since", run = function(t)
    local battle, all = Game.battle, "dark_candy dd_burger revivemint"
    for id in all:gmatch("%S+") do Game.inventory:addItem(id) end
    local function stands()
      local carried = {}
      for i, item in ipairs(Game.inventory:getStorage("items")) do carried[i] = item.id end
      return {table.concat(carried, " "), queued()}
    end
    for _, row in ipairs({
      -- what two choose, and what there is once the first of them has to help the third instead
      {"dd_burger", "dark_candy", {"dd_burger revivemint", "SKIP ITEM ACT"}},
      {"dark_candy", "revivemint", {"dark_candy dd_burger", "SKIP ITEM ACT"}},
      {"dd_burger", "darkburger", {all, "SKIP - ACT"}},
    }) do
      for i = 1, 2 do battle:pushAction("ITEM", nil, {data = Game.inventory:getItemByID(row[i])}) end
      battle:commitAction(battle.party[3], "ACT", battle.enemies[1], {party = {"tolan"}})
      t.eq(stands(), row[3], row[1] .. ", " .. row[2])
      t.tap("cancel")
      t.tap("cancel")
      t.eq(stands(), {all, "- - -"}, row[1] .. ", " .. row[2])
    end
  end},

  {name = "an act isn't paid with what its helpers' own choices gave", run = function(t)
    local battle = Game.battle
    local function pays(cost) return battle:canSelectMenuItem({tp = cost, party = {"tolan"}}) end
    Game:setTension(40)
    battle:pushAction("DEFEND", nil, {tp = -16})
    t.eq({Game:getTension(), pays(40), pays(41)}, {56, true, false})
    Game:setTension(10)
    t.eq(pays(0), false, "somebody has spent it")
    t.tap("cancel")
    Game:setTension(0)
    battle:pushAction("ITEM", nil, {data = Game.inventory:addItem("tensionmax")})
    t.eq({Game:getTension(), pays(0), pays(1)}, {100, true, false})
  end},

  {name = "nobody goes back to a forced choice", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    battle:pushForcedAction(battle.party[1], "AUTOATTACK", enemy)
    t.tap("cancel")
    t.eq({queued(), battle.current_selecting}, {"AUTOATTACK - -", 2})
    battle:pushAction("ATTACK", enemy)
    t.tap("cancel")
    t.tap("cancel")
    t.eq({queued(), battle.current_selecting}, {"AUTOATTACK - -", 2})
  end},

  {name = "an item that the turn no longer needs is kept", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    function enemy:onAct()
      self:spare()
      return "* It is over."
    end
    battle:pushAction("ACT", enemy)
    battle:pushAction("ITEM", battle.party[1], {data = Game.inventory:addItem("dark_candy")})
    battle:pushAction("ITEM", battle.party[1], {data = Game.inventory:addItem("tensionbit")})
    reach(t, "TRANSITIONOUT")
    t.ok(Game.inventory:getItemByID("dark_candy"))
    t.eq(Game.inventory:getItemByID("tensionbit"), nil, "it gave its tension when it was chosen")
  end},

  {name = "a helper who falls as an act ends holds nobody up", run = function(t)
    local battle, helper = Game.battle, Game.battle.party[2]
    battle:pushAction("ACT", battle.enemies[1], {name = "检查", party = {"marvi"}})
    battle:pushAction("DEFEND")
    t.waitFor(function() return helper.sprite.anim == "battle/act_end" end, "the act ends", "confirm")
    helper:hurt(9999, true)
    reach(t, "DEFENDING")
  end},

  {name = "a forced action stays, and sleepers are passed over", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    battle:pushAction("ATTACK", enemy)
    battle:pushForcedAction(battle.party[3], "AUTOATTACK", enemy, nil, {points = 150})
    t.tap("cancel")
    t.eq(queued(), "- - AUTOATTACK")
    t.eq(battle:canSelectMenuItem({party = {"pellam"}}), false)
    battle:commitAction(battle.party[1], "ACT", enemy, {party = {"pellam"}})
    t.eq(queued(), "- - AUTOATTACK")
    battle.party[2]:setSleeping(true)
    enemy.health = 1000
    battle:pushAction("ATTACK", enemy)
    reach(t, "ACTIONSDONE")
    t.eq(enemy.health, 1000 - Utils.round(Game.party[3]:getStat("attack") * 7.5), "the bar was missed, the forced blow struck")
  end},

  {name = "acts come first, then spells, items and spares in the party's order", run = function(t)
    local battle, enemy, begun = Game.battle, Game.battle.enemies[1], noteBegun()
    battle:pushAction("SPARE", enemy)
    battle:pushAction("SPELL", nil, {data = spellOf()})
    battle:pushAction("ACT", enemy, {name = "检查"})
    reach(t, "ACTIONSELECT")
    t.eq(begun, {"ACT3", "SPARE1", "SPELL2"})
  end},

  {name = "a mod orders and performs actions of its own", run = function(t)
    local battle, begun = Game.battle, noteBegun()
    function Mod:getActionOrder() return {"SING", "DANCE", "JUGGLE"} end
    function Mod:onBattleAction(_, kind) return ({SING = true, DANCE = false})[kind] end
    for _, kind in ipairs({"juggle", "dance", "sing"}) do battle:pushAction(kind) end
    t.ticks(30)
    t.eq({begun, battle.substate}, {{"SING3", "DANCE2"}, "DANCE"})
    battle:finishAction()
    t.eq({battle.state, t.log()[1]}, {"ACTIONSDONE", "[WARNING] Unhandled battle action: JUGGLE"})
    battle:finishAction()
  end},

  {name = "a spell is cast once its animation is over, and may finish later itself", run = function(t)
    local battle, cast = Game.battle, false
    local spell = spellOf({name = "Heal Prayer", onCast = function() cast = true return false end})
    battle:pushAction("SPELL", nil, {data = spell})
    battles.defend(t)
    t.eq({battles.text(), cast}, {"* " .. Game.party[1]:getName() .. " 释放了 HEAL PRAYER!", false})
    reach(t, "ACTIONS")
    t.ticks(60)
    t.eq({battle.state, cast}, {"ACTIONS", true})
    battle:finishActionBy(battle.party[1])
    reach(t, "DEFENDING")
  end},

  {name = "short acts are answered together, a lone one by onAct", mod = "sparring", encounter = "straw", run = function(t)
    local battle, panel = Game.battle, Game.battle.battle_ui
    choose(t, "act", 1, "Wave")
    choose(t, "magic", Game.party[2]:getXActName(), 1)
    battles.defend(t)
    t.eq({battle.state, #battle.short_actions, panel.short_act_text_3.text}, {"SHORTACTTEXT", 2, ""})
    t.tap("confirm")
    t.eq(battle.state, "SHORTACTTEXT", "the lines are still being typed")
    reach(t, "ACTIONSELECT")
    choose(t, "act", 1, "Wave")
    battles.defend(t)
    t.ok(battles.text():find("all alone"))
  end},

  {name = "an X-Action that the enemy knows nothing of ends too", run = function(t)
    choose(t, "defend")
    choose(t, "magic", Game.party[2]:getXActName(), 1)
    battles.defend(t)
    t.ok(battles.text():find("nothing came of it"))
    reach(t, "ACTIONSELECT")
  end},

  {name = "an act ends that goes on to an enemy who doesn't know it, unless that one answers", run = function(t)
    local battle, first, second = Game.battle, Game.battle.enemies[1], addEnemy()
    first:registerAct("Hug")
    function first:onAct()
      self:spare()
      return "* You hug it."
    end
    function second:onAct(battler)
      if battler == battle.party[2] then return end
      self:addMercy(30)
      return "* It doesn't mind."
    end
    for _ = 1, 3 do battle:pushAction("ACT", first, {name = "Hug"}) end
    reach(t, "ACTIONSELECT")
    t.eq(second.mercy, 30)
  end},

  {name = "the turn goes on without a member whom an act takes out of the party", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    function enemy:onAct()
      if #battle.party == 3 then table.remove(battle.party, 2):remove() end
      return "* Marvi runs home."
    end
    for _ = 1, 3 do battle:pushAction("ACT", enemy, {name = "Shout"}) end
    reach(t, "ACTIONSELECT")

    function enemy:onActStart() table.remove(battle.party):remove() end  -- before anybody has acted
    battle:pushAction("DEFEND")
    battle:pushAction("ACT", enemy, {name = "Shout"})
    reach(t, "ACTIONSELECT")
    t.eq({#battle.party, battle.turn_count}, {1, 3})
  end},

  {name = "an act may be a cutscene, or another member's spell", run = function(t)
    local battle, enemy, got, struck = Game.battle, Game.battle.enemies[1], nil, nil
    function enemy:onAct(battler, name)
      if name == "Scene" then
        battle:startActCutscene(function(cutscene, ...)
          got = {...}
          cutscene:text("* A scene.")
        end)
      else
        battle:powerAct(spellOf({target = "enemy", onCast = function(_, user, target) struck = {user, target} end}), battler, "pellam")
      end
    end
    battle:pushAction("ACT", enemy, {name = "Power", party = {"pellam"}})
    battle:pushAction("ACT", enemy, {name = "Scene"})
    t.eq(battles.text(), "* Your soul shined its power on\nPELLAM!")
    t.waitFor(function() return battle.state == "DEFENDING" or battle.turn_count == 2 end, "both acts end", "confirm")
    t.eq({got, struck}, {{battle.party[2], enemy}, {battle.party[3], enemy}})
  end},

  {name = "an act that nothing will end is named in the console, once", run = function(t)
    local battle, enemy, dancer = Game.battle, Game.battle.enemies[1], Object()
    enemy.id = "moth"
    function enemy:onAct()
      battle.timer:after(6, function() battle:addChild(dancer) end)
    end
    battle:pushAction("ACT", enemy, {name = "Dance"})
    battles.defend(t)
    t.ticks(30 * 12)
    dancer:remove()
    t.ticks(30 * 4)
    t.eq(t.log(), {})
    t.ticks(30 * 12)
    t.eq(#t.log(), 1)
    t.ok(t.log()[1]:find('The act "Dance" of the enemy "moth" doesn\'t end', 1, true))
    battle:finishAction()
    reach(t, "DEFENDING")
  end},

  {name = "an act that begins the attack itself holds nobody up", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    function enemy:onAct() battle:setState("ATTACKING") end
    battle:pushAction("ACT", enemy, {name = "Charge"})
    battle:pushAction("ATTACK", enemy)
    battle:pushAction("AUTOATTACK", enemy)
    reach(t, "DEFENDING")
    t.eq(#battle.attackers, 0)
  end},

  {name = "a press outside the window is no miss, and level bolts are hit together", run = function(t)
    local battle = Game.battle
    for _ = 1, 3 do battle:pushAction("ATTACK", battle.enemies[1]) end
    t.ticks()
    local closes = {14.2, 14.2, 20}
    for _, box in ipairs(battle.battle_ui.attack_boxes) do box.getClose = function() return closes[box.index] end end
    local function points(index) return battle.character_actions[index].points end
    t.tap("confirm")
    t.eq({points(1), points(2), points(3)}, {})
    closes = {14, 14, 14.1}
    t.tap("confirm")
    t.eq({points(1), points(2), points(3)}, {72, 72})
    closes[3] = -2
    t.ticks()
    t.eq(points(3), 0)
  end},

  {name = "attacks go on to the next enemy, and stop with the last", run = function(t)
    local battle, first, second = Game.battle, Game.battle.enemies[1], addEnemy()
    for index = 3, 1, -1 do battle:pushForcedAction(battle.party[index], "AUTOATTACK", first, nil, {damage = 100}) end
    reach(t, "ACTIONSDONE")
    t.eq({first.health, second.health, Game:getTension(), battle.enemies_index}, {0, 0, 8, {false, false}})
    reach(t, "TRANSITIONOUT")
  end},

  {name = "hits find their targets", run = function(t)
    local battle, party = Game.battle, Game.battle.party
    t.eq({battle:hurt(1, true, 2), battle:hurt(1, true, party[3])}, {{party[2]}, {party[3]}})
    t.eq({battle:hurt(1, true, 5), battle:hurt(1, true, "NOBODY")}, {})
    t.eq({battle:getPartyFromTarget("PELLAM"), battle:getPartyFromTarget(9), battle:getPartyFromTarget("x")}, {{party[3]}, {}})
    function Mod:getConfig(key) if key == "targetSystem" then return false end end
    party[2]:hurt(9999, true)
    t.eq({battle:hurt(1, true, "ALL"), battle:target(2), battle:randomTarget()}, {{party[1], party[3]}, "ANY", "ANY"})
    t.ok(battle:hurt(1, true, 2)[1] ~= party[2])

    Random.seed(3)
    Game.party[1]:setHealth(10)
    local hits = {0, 0, 0}
    for index, battler in ipairs(party) do battler.hurt = function() hits[index] = hits[index] + 1 end end
    for _ = 1, 1000 do battle:hurt(1) end
    t.near(hits[1], 250, 50, "a weak leader gets a second draw")
    t.eq(hits[2], 0)
  end},

  {name = "attacks that a mod performs, at once or later, let the others follow", run = function(t)
    local battle, enemy = Game.battle, Game.battle.enemies[1]
    for _, first in ipairs({"ATTACK", "AUTOATTACK"}) do
      for _, at_once in ipairs({true, false}) do
        function Mod:onBattleAction(action)
          if action.character_id == 3 then return end
          if not at_once then battle.timer:after(0.2, function() battle:finishAction(action) end) end
          return at_once
        end
        enemy.health = 100
        for _, kind in ipairs({first, "AUTOATTACK", "AUTOATTACK"}) do battle:pushAction(kind, enemy, nil, nil, {damage = 7}) end
        reach(t, "ACTIONSELECT")
        t.eq(enemy.health, 93, first)
      end
    end
  end},

  {name = "who falls during the attacks strikes no more, and holds nobody up", run = function(t)
    local battle, enemy, fallen = Game.battle, Game.battle.enemies[1], Game.battle.party[1]
    for _, row in ipairs({{"ATTACK", "ready"}, {"ATTACK", "swinging"}, {"AUTOATTACK", "ready"}, {"AUTOATTACK", "swinging"}}) do
      enemy.health = 100
      for _, kind in ipairs({row[1], "AUTOATTACK", "AUTOATTACK"}) do battle:pushAction(kind, enemy, nil, nil, {damage = 7}) end
      if row[2] == "swinging" then t.waitFor(function() return fallen.sprite.anim == "battle/attack" end) end
      fallen:hurt(9999, true)
      reach(t, "ACTIONSDONE")
      t.eq(enemy.health, 86, row[1] .. ", " .. row[2])
      fallen:heal(9999)
      reach(t, "ACTIONSELECT")
    end
  end},

  {name = "a scene or a text in the middle of the attacks: everybody strikes, and once", run = function(t)
    local battle, enemy, hits = Game.battle, Game.battle.enemies[1], 0
    local function scene() battle:startCutscene(function(cutscene) cutscene:wait(2) end) end
    local function text() battle:battleText("* Ouch!") end
    function enemy:onHurt()
      hits = hits + 1
      if hits == 1 then self.interrupt() end
    end
    for _, row in ipairs({{"AUTOATTACK", scene}, {"ATTACK", scene}, {"ATTACK", text}}) do
      hits, enemy.health, enemy.interrupt = 0, 1000, row[2]
      for _ = 1, 3 do battle:pushAction(row[1], enemy, nil, nil, {damage = 7}) end
      battles.strike(t)
      while not battles.isIn("ACTIONSDONE") do
        reach(t, hits < 3 and "ATTACKING" or "ACTIONSDONE")
        if hits < 3 then battles.strike(t) end
      end
      t.eq({hits, enemy.health}, {3, 979}, row[1])
      reach(t, "ACTIONSELECT")
    end
  end},

  {name = "an item that is in use when the battle ends is given back", state = "game", run = function(t)
    for _, ending in ipairs({"VICTORY", "OVERWORLD"}) do
      local encounter, item = Encounter(), Game.inventory:addItem("dark_candy")
      encounter:addEnemy(EnemyBattler("tolan"))
      Game:encounter(encounter, "ACTIONSELECT")
      local battle = Game.battle
      battle:pushAction("ITEM", battle.party[1], {data = item})
      battles.defend(t)
      t.eq({battle.substate, Game.inventory:getItemByID("dark_candy")}, {"ITEM"})
      if ending == "OVERWORLD" then battle:returnToWorld() else battle:setState(ending) end
      t.waitFor(function() return not Game.battle end, ending, "confirm")
      t.eq(Game.inventory:getItemByID("dark_candy"), item, ending)
      Game.inventory:removeItem(item)
    end
  end},
}
