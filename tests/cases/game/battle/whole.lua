-- Whole battles, from the overworld and back, with keys alone.
local battles, chance = dofile("tests/helpers/battles.lua"), dofile("tests/helpers/chance.lua")
local choose, reach = battles.choose, battles.reach

local function begin(t, encounter)
  Game:encounter(encounter)
  reach(t, "ACTIONSELECT")
  return Game.battle, Game.battle.enemies[1]
end

local function leave(t)
  reach(t, "TRANSITIONOUT")
  t.waitFor(function() return not Game.battle end, "the battle ends")
  t.eq({Game.state, Game.world.player.visible, Game.world.followers[2].visible}, {"OVERWORLD", true, true})
end

local function waitForVictory(t, battle)
  t.waitFor(function() return battles.text():find("EXP") or battles.text():find("won") end, "the victory text", "confirm")
  t.eq(#battle.enemies, 0)
end

return {
  mod = "sparring", state = "game", blind = true,

  {name = "a battle is won by fighting", run = function(t)
    local battle, straw = begin(t, "straw")
    t.eq({Game.world.player.visible, battle:isWorldHidden(), battles.text()}, {false, true, "* Straw bars the way!"})
    straw.max_health, straw.health = 400, 400
    for turn = 1, 2 do
      reach(t, "ACTIONSELECT")
      t.eq(battle.turn_count, turn)
      for _ = 1, 3 do choose(t, "fight", 1) end
      battles.strike(t)
      if turn == 1 then
        local damage = 0
        for _, member in ipairs(Game.party) do damage = damage + Utils.round(member:getStat("attack") * 150 / 20) end
        t.eq({straw.health, Game:getTension()}, {400 - damage, 18}, "three critical hits")
      end
    end
    t.eq(straw.done_state, "VIOLENCED")
    waitForVictory(t, battle)
    t.ok(battles.text():find("became stronger"))
    leave(t)
    t.eq({Game:getFlag("encounter#straw:done"), Game:getFlag("encounter#straw:violenced")}, {true, true})
    t.eq({Game:getTension(), Game.xp, Game.level_up_count > 0}, {0, 2, true})
    t.eq(battle.encounter:getDefeatedEnemies(), {straw})
  end},

  {name = "a battle is won by mercy", run = function(t)
    local battle, straw = begin(t, "straw")
    choose(t, "act", 1, "Praise")
    battles.defend(t)
    reach(t, "DEFENDING")
    t.eq({straw.mercy, battle.party[2].defending, Game:getTension()}, {50, true, 32})
    reach(t, "ACTIONSELECT")
    t.eq({battles.text(), battle.party[2].defending, battle.soul, battle.arena}, {"* Straw sways.", false})
    t.ok(Utils.any(Game.party, function(member) return member:getHealth() < member:getStat("health") end), "the pebble hit")

    Game:setTension(39)
    choose(t, "act", 1, "Praise")
    choose(t, "spare", 1)
    choose(t, "fight", 1)
    waitForVictory(t, battle)
    t.eq({straw.done_state, straw.health}, {"SPARED", 200})
    t.eq(battles.text(), "* 你赢了!\n* 你获得了2 EXP 与48 " .. Game:getConfig("darkCurrencyShort") .. "。")
    leave(t)
    t.eq({Game.money, Game:getFlag("encounter#straw:violenced")}, {48})
  end},

  {name = "a battle is won by a spell", run = function(t)
    local battle, straw = begin(t, "straw")
    choose(t, "act", 1, "Lullaby")
    battles.defend(t)
    t.eq(Game:getTension(), 16, "the helper had no choice of his own")
    reach(t, "DEFENDING")
    reach(t, "ACTIONSELECT")
    choose(t, "defend")
    choose(t, "defend")
    choose(t, "magic", Registry.createSpell("pacify"):getName(), 1)
    waitForVictory(t, battle)
    t.eq(straw.done_state, "PACIFIED")
    leave(t)
  end},

  {name = "a battle is lost, and fought again", run = function(t)
    Game:saveQuick()
    local battle, straw = begin(t, "straw")
    local ended = {}
    Utils.hook(Wave, "onEnd", function(_, _, death) table.insert(ended, death) end)
    straw.attack = 500
    for turn = 1, 3 do
      reach(t, "ACTIONSELECT")
      t.eq(#battle:getActiveParty(), 4 - turn)
      battles.defend(t)
      ended = {}
      reach(t, "DEFENDING")
    end
    t.waitFor(function() return Game.state == "GAMEOVER" end, "the game is over")
    t.eq({{Game.gameover.soul:getPosition()}, ended, battle.music:isPlaying()}, {{battle.soul:getPosition()}, {true}, false})
    battles.goOn(t)
    t.eq({Game.party[1]:getHealth(), Game.world.player.visible, Game:getFlag("encounter#straw:done")}, {Game.party[1]:getStat("health"), true})
    t.eq(#begin(t, "straw"):getActiveParty(), 3)
  end},

  {name = "a battle that an enemy's script ends is over, whatever was still to be read", run = function(t)
    local acts = {
      Text = function(enemy)
        enemy:spare()
        return "* It leaves."
      end,
      Scene = function() Game.battle:startActCutscene(function(_, _, enemy) enemy:spare() end) end,
    }
    for _, choice in ipairs({{"SPARE"}, {"ACT", "Text"}, {"ACT", "Scene"}}) do
      for ending, pay in pairs({VICTORY = 30, TRANSITIONOUT = 0, OVERWORLD = 0}) do
        local battle, straw = begin(t, "straw")
        Game.money, straw.exit_on_defeat, straw.mercy = 0, false, 100
        function straw:onAct(_, name) return acts[name](self) end
        function straw:onSpared()
          self:defeat("SPARED")
          if ending == "OVERWORLD" then battle:returnToWorld() else battle:setState(ending) end
        end
        battle:pushAction(choice[1], straw, {name = choice[2]})
        while Game.battle and battles.isIn("ACTIONSELECT") do battle:pushAction("ATTACK", straw) end
        if ending == "VICTORY" then t.waitFor(function() return battles.text():find("EXP") end, "the victory text", "confirm") end
        t.waitFor(function() return not Game.battle end, "the end", "confirm")
        t.eq(Game.money, pay, table.concat(choice, " ") .. " to " .. ending)
      end
    end
  end},

  {name = "a squish that downs the last member ends the game, and nothing else", run = function(t)
    local battle, ended = begin(t, "straw"), {}
    local wave = Utils.merge(Wave(), {time = -1, onEnd = function(_, death) table.insert(ended, death) end})
    battle:setState("DEFENDINGBEGIN", {wave})
    reach(t, "DEFENDING")
    for index = 1, 2 do battle.party[index]:hurt(9999, true) end
    local press = wave:spawnObject(Solid(true, battle.arena.left, battle.arena.top, 8, 142))
    press.squish_damage, press.physics.speed_x = 9999, 20
    t.waitFor(function() return Game.state == "GAMEOVER" end, "the game is over")
    t.eq({ended, battle.state, battle.soul.parent}, {{true}, "DEFENDING", battle})
  end},

  {name = "battles leave no objects behind", minutes = 60, run = function(t)
    -- BATTLES=100 makes a long run of it.
    local function fight()
      local battle = begin(t, "three")
      battles.defend(t)
      reach(t, "DEFENDING")
      t.ticks(10)
      for _, enemy in ipairs(battle.enemies) do enemy:spare() end
      battle:setState("VICTORY")
      leave(t)
    end
    local function countAfter(fights)
      for _ = 1, fights do fight() end
      t.ticks(2)
      return Cases.countObjects()
    end
    local after_one = countAfter(1)
    t.near(countAfter(tonumber(os.getenv("BATTLES")) or 2), after_one, 0)
  end},

  {name = "keys at random meet no error, and the battle never sticks", minutes = tonumber(os.getenv("TURNS")) or 30, run = function(t)
    -- TURNS=3000 SEED=2 makes a long run of it.
    local seed = tonumber(os.getenv("SEED")) or 1
    Random.seed(seed)
    Game:saveQuick()
    local function idsOf(definitions, wanted)
      local ids = Utils.filter(Utils.getKeys(definitions), wanted)
      table.sort(ids)
      return ids
    end
    local items = idsOf(Registry.items, function(id)
      local item = Registry.createItem(id)
      return item.type == "item" and not item.light
    end)
    local spells = idsOf(Registry.spells, function(id) return id ~= "_act" end)
    local seen = battles.mash(t, chance.dice(seed), tonumber(os.getenv("TURNS")) or 12, function()
      while Game.inventory:getItemCount("items") < 7 do Game.inventory:addItem(Utils.pick(items)) end
      for i = 2, 3 do Game.party[i].spells[1] = Registry.createSpell(Utils.pick(spells)) end
      Game:setTension(Utils.random(0, 200, 1), true)
      Game:encounter(Utils.pick({"straw", "three"}), Utils.pick({true, false}))
      for _, enemy in ipairs(Game.battle.enemies) do enemy.attack = Utils.pick({1, 10, 40, 500}) end
    end)
    t.ok(seen.MENUSELECT and seen.ATTACKING and seen.DEFENDING)
    t.ok(seen.GAMEOVER or not os.getenv("TURNS"), "a long run loses some battles")
  end},
}
