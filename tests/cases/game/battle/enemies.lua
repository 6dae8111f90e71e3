-- Encounters and their enemies: places, acts, mercy, damage, and the ways out of a battle.
local function rules(changed) Mod.info.config = {vantora = changed} end

-- What has popped up in the battle, oldest first.
local function shown(class)
  local texts = {}
  for _, popup in ipairs(Game.battle.children) do
    if popup:includes(class) then table.insert(texts, popup.text or popup.message or popup.type) end
  end
  return texts
end

local function giveRecruit(amount, status)
  local recruit = Recruit()
  recruit.id, recruit.recruit_amount, recruit.recruited = "straw", amount, status
  Game.recruits_data.straw = recruit
  return recruit
end

local function places(enemies)
  local list = {}
  for i, enemy in ipairs(enemies) do list[i] = {enemy:getPosition()} end
  return list
end

return {
  mod = "sparring", state = "battle", encounter = "straw", blind = true,

  {name = "enemies line up, before a battle and in one", state = "game", run = function(t)
    local encounter = Encounter()
    encounter:addEnemy("straw")
    t.eq(places(encounter.queued_enemy_spawns), {{550, 200}})
    encounter:addEnemy("straw", 10)
    encounter:addEnemy("straw", 300, 100)
    t.eq(places(encounter.queued_enemy_spawns), {{540, 155}, {560, 245}, {300, 100}})
    t.fails(function() encounter:addEnemy("stray") end, 'Attempt to create non existent enemy "stray"')

    Game:encounter("three")
    local battle = Game.battle
    t.eq(battle.enemies[3].x, 840)
    t.waitFor(function() return battle.state == "ACTIONSELECT" end)
    t.eq(places(battle.enemies), {{530, 110}, {550, 200}, {570, 290}})
    local late = battle.encounter:addEnemy("straw")
    t.eq({late.x, late.y, late.parent, battle.enemies_index[4], late.encounter}, {580, 335, battle, late, battle.encounter})
  end},

  {name = "where the party stands and the soul comes from", run = function(t)
    local encounter, second = Game.battle.encounter, Game.battle.party[2]
    local ox, oy = second.chara:getBattleOffset()
    t.eq({encounter:getPartyPosition(2)}, {80 + second.width + 2 * ox, 130 + 2 * (second.height + oy)})
    local first = Game.battle.party[1]
    t.eq({encounter:getSoulSpawnLocation()}, {first.x - 9, first.y - first.height})
    first.chara.soul_offset = {0, 0}
    t.eq({encounter:getSoulSpawnLocation()}, {first.x - first.width, first.y - 2 * first.height})
    for _, member in ipairs(Game.party) do member.soul_priority = -1 end
    t.eq({encounter:getSoulSpawnLocation()}, {-9, -9})
  end},

  {name = "flags are kept by id, and without one not at all", run = function(t)
    local encounter, enemy = Game.battle.encounter, Game.battle.enemies[1]
    encounter:setFlag("met", false)
    t.eq({enemy:addFlag("met"), enemy:addFlag("met", 2), encounter:getFlag("met", 7), enemy:getFlag("new", 7)}, {1, 3, false, 7})
    t.eq({Game:getFlag("encounter#straw:met"), Game:getFlag("enemy#straw:met")}, {false, 3})
    local before, nameless = Utils.copy(Game.flags), Encounter()
    nameless:setFlag("done", true)
    t.eq({Game.flags, nameless:getFlag("done", 7)}, {before, 7})
  end},

  {name = "acts and the check", run = function(t)
    local enemy = Game.battle.enemies[1]
    Game:removePartyMember("marvi")
    t.eq(enemy:registerAct("A", "a", "all"), {name = "A", description = "a", party = {"tolan", "pellam"}, tp = 0, short = false})
    t.eq(enemy:registerShortAct("B", nil, "all", 8), {name = "B", party = {"tolan", "marvi", "pellam"}, tp = 8, short = true})
    enemy:registerShortActFor("marvi", "A", nil, "tolan")
    enemy:removeAct("A")
    enemy:removeAct("none")
    t.eq(enemy:getAct("A"), {character = "marvi", name = "A", party = {"tolan"}, tp = 0, short = true})

    enemy.name = "稻草 man"
    t.eq(enemy:onAct(nil, enemy.acts[1].name), "* 稻草 MAN - Stuffed, and proud of it.")
    enemy.check = {"One.", "Two."}
    t.eq(enemy:onAct(nil, "检查"), {"* 稻草 MAN - One.", "* Two."})
    t.eq(enemy:onAct(nil, "Unknown"), nil)
  end},

  {name = "mercy shows what was asked for", run = function(t)
    local enemy, spareable, pitches = Game.battle.enemies[1], 0, {}
    function enemy:onSpareable() spareable = spareable + 1 end
    Utils.hook(Assets, "playSound", function(_, sound, _, pitch) if sound == "mercyadd" then table.insert(pitches, pitch) end end)
    for _, amount in ipairs({-10, 0, 50, 50, 10, -200, 25, 51, 150}) do enemy:addMercy(amount) end
    t.eq(shown(DamageNumber), {"miss", "+50%", "+50%", "-200%", "+25%", "+51%", "+150%"})
    t.eq({enemy.mercy, spareable, pitches}, {100, 2, {1.2, 1.2, 1.4, 1, 0.8}})

    rules({mercyMessages = false})
    enemy.mercy, enemy.auto_spare = 0, true
    enemy:addMercy(100)
    t.eq({enemy.done_state, #shown(DamageNumber)}, {"SPARED", 7})
  end},

  {name = "a SPARE that comes too early", run = function(t)
    local enemy, tolan = Game.battle.enemies[1], Game.battle.party[1]
    local spared = "* " .. tolan.chara:getName() .. " 饶恕了 Straw!"
    local failed = spared .. "\n* 但他的名字还不是[color:yellow]黄色的[color:reset]..."
    t.eq({enemy:getSpareText(tolan, true), enemy:getSpareText(tolan, false)}, {spared, failed})
    enemy:setTired(true)
    for _, member in ipairs(Game.party) do member.spells = {} end
    t.eq(enemy:getSpareText(tolan), {failed, "* (试试[color:blue]行动[color:reset]吧!)"})
    local nap = Spell()
    nap.name, nap.tags = "Nap", {"spare_tired"}
    Game.party[2]:addSpell(nap)
    t.eq(enemy:getSpareText(tolan)[2], "* (试试" .. Game.party[2]:getName() .. "的[color:blue]NAP[color:reset]吧!)")

    enemy.mercy = 80
    t.eq({enemy:onMercy(tolan), enemy.mercy, enemy:getNameColors()}, {false, 100, {{1, 1, 0, 1}, {0, 0.7, 1, 1}}})
    enemy:mercyFlash()
    t.ticks(8)
    t.ok(enemy:getFX(RecolorFX).color[3] < 0.5, "it is yellow")
    t.ticks(10)
    t.eq(enemy:getFX(RecolorFX), nil)
  end},

  {name = "what an enemy chooses in a turn", run = function(t)
    local encounter, enemy = Game.battle.encounter, Game.battle.enemies[1]
    enemy.dialogue_override, enemy.wave_override = {"Once."}, "special"
    t.eq({enemy:getEnemyDialogue(), enemy:getEnemyDialogue()}, {{"Once."}, "Rustle."})
    t.eq({encounter:getNextWaves(), encounter:getNextWaves()}, {{"special"}, {"pebbles"}})
    enemy.waves = {}
    t.eq({encounter:getNextWaves(), enemy.selected_wave}, {{}, "pebbles"})

    enemy.low_health_text, enemy.tired_text, enemy.spareable_text = "low", "tired", "spareable"
    t.eq(encounter:getEncounterText(), "* Straw sways.")
    for _, step in ipairs({{"mercy", 100, "spareable"}, {"tired", true, "tired"}, {"health", 100, "low"}}) do
      enemy[step[1]] = step[2]
      t.eq(encounter:getEncounterText(), step[3])
    end
    rules({prioritySpareableText = true})
    t.eq(encounter:getEncounterText(), "spareable")
    enemy.text = {}
    t.eq(encounter:getEncounterText(), "* Straw bars the way!")
  end},

  {name = "damage, misses and healing", run = function(t)
    local enemy, tolan, dodged = Game.battle.enemies[1], Game.battle.party[1], {}
    function enemy:onDodge(_, attacked) table.insert(dodged, attacked) end
    function tolan.chara:getStat() return 10 end
    enemy.defense = 2
    t.eq({enemy:getAttackDamage(0, tolan, 150), enemy:getAttackDamage(7, tolan, 150), enemy:getAttackTension(150)}, {69, 7, 6})

    enemy:hurt(0, tolan, nil, nil, nil, true)
    enemy:hurt(-20, tolan, nil, nil, false, false)
    rules({damageUnderflowFix = false})
    enemy:hurt(-20)
    t.eq({enemy.health, dodged, enemy.hurt_timer}, {220, {true, false}, 0})

    enemy.actor.animations.hurt = {"idle", 1, false}
    enemy:hurt(120, tolan)
    t.eq({enemy.tired, enemy.comment, enemy:getActiveSprite()}, {true, "(疲惫)", enemy.overlay_sprite})
    t.near(t.waitFor(function() return enemy.sprite.visible end), 30, 1)
    enemy:heal(99)
    enemy:heal(99)
    t.eq({enemy.health, shown(DamageNumber)}, {200, {"miss", "-20", "120", "99", "max"}})
    t.ticks(6)
    t.eq(#Game.stage:getObjects(HealSparkle), 16)
  end},

  {name = "the ways out, and what they do to prize and recruit", run = function(t)
    local battle = Game.battle
    local function beat(enemy) enemy:hurt(999) end
    local function kill(enemy) enemy:hurt(999, nil, enemy.onDefeatFatal) end
    local function resist(enemy)
      enemy.can_freeze = false
      enemy:freeze()
    end
    for _, way in ipairs({
      {"SPARED", EnemyBattler.spare, from = 1, to = 2, stamps = {"recruit"}},
      {"PACIFIED", function(enemy) enemy:spare(true) end, from = 2, to = true, stamps = {"recruit"}},
      {"SPARED", EnemyBattler.spare, from = true, to = true, stamps = {}},
      {"SPARED", EnemyBattler.spare, from = 0, to = 1, stamps = {}, rules = {enableRecruits = false}},
      {"DEFEATED", EnemyBattler.defeat, from = 1, to = 1, stamps = {}, stays = true},
      {"VIOLENCED", beat, from = true, to = false, stamps = {"lost"}, violent = true},
      {"KILLED", kill, from = false, to = false, stamps = {}, violent = true},
      {"FROZEN", EnemyBattler.freeze, from = 1, to = false, stamps = {"frozen"}, violent = true, money = 54, stays = true},
      {"VIOLENCED", resist, from = 1, to = false, stamps = {"lost"}, violent = true},
    }) do
      local enemy, recruit = battle.encounter:addEnemy("straw", 400, 200), giveRecruit(3, way.from)
      rules(way.rules or {})
      battle.money, battle.xp, battle.used_violence = 0, 0, false
      way[2](enemy)
      enemy:hurt(999, nil, nil, nil, false)  -- what comes late pays nothing more
      enemy:spare()
      enemy:freeze()
      if way.violent then t.eq(enemy.hurt_timer, -1, way[1]) end
      t.eq({enemy.done_state, recruit.recruited, shown(RecruitMessage), battle.money, battle.xp, battle.used_violence},
           {way[1], way.to, way.stamps, way.money or 30, 2, way.violent or false})
      t.ticks(50)
      t.eq({enemy.parent ~= nil, #battle.enemies}, {way.stays or false, 1}, way[1])
    end
    t.eq(#battle.encounter:getDefeatedEnemies(), 9)
  end},

  {name = "an enemy that doesn't exit stays, beaten or spared", run = function(t)
    local enemy = Game.battle.enemies[1]
    enemy.exit_on_defeat = false
    enemy:hurt(999)
    enemy:spare()
    t.ticks(40)
    t.eq({enemy.health, Game.battle.money, Game.battle:getActiveEnemies()}, {0, 0, {enemy}})
    t.fails(function() enemy:getRecruitStatus() end, '"straw" has no recruit')
  end},

  {name = "an enemy of a plain picture takes every way out", run = function(t)
    for _, way in ipairs({"spare", "freeze", "onDefeatRun", "onDefeatFatal"}) do
      local enemy = Game.battle.encounter:addEnemy(EnemyBattler())
      enemy:setSprite("enemies/dummy/idle", 0.1)
      enemy:hurt(10)
      enemy:addMercy(100)
      enemy[way](enemy)
    end
    t.ticks(50)
    t.eq(#Game.battle.defeated_enemies, 4)
  end},

  {name = "the blizzard hits everybody once, and finishes the action", encounter = "three", run = function(t)
    local battle, finished = Game.battle, 0
    local weak, strong = battle.enemies[1], battle.enemies[2]
    strong.health, strong.hit_count = 1000, 5
    function battle:finishAction() finished = finished + 1 end
    local spell = battle:addChild(FrostPyreSpell(battle.party[1]))
    spell.damage = 600
    t.ticks(95)
    t.eq(strong.health, 1000)
    t.ticks()
    t.eq({weak.done_state, strong.hit_count, finished}, {"KILLED", 1, 0})
    t.ticks(24)
    t.near(strong.health, 349.5, 49.5)
    t.eq({finished, spell.parent}, {1})
  end},

  {name = "an author's slips name the enemy", run = function(t)
    local Hasty = Class(EnemyBattler, "hasty")
    function Hasty:init() end
    t.fails(function() Game.battle.encounter:addEnemy(Hasty()) end, 'the init of the enemy "hasty" must call super.init(self)')
    local enemy = Game.battle.enemies[1]
    enemy.waves = "pebbles"
    t.fails(function() enemy:selectWave() end, ('the waves of the enemy "%s" must be a list'):format(enemy.id))
  end},
}
