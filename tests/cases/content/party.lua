-- The four members, what they wear, and their spells.
local builtin, battles = dofile("tests/helpers/builtin.lua"), dofile("tests/helpers/battles.lua")

local function stats(member)
  return {member:getStat("health"), member:getStat("attack"), member:getStat("defense"), member:getStat("magic")}
end

-- Cast by somebody with attack 16 and magic 12, at 100 of 1000 HP, before two enemies of which the second is tired.
local spells = {
  heal_prayer = {cost = 32, healed = 60}, dual_heal = {cost = 50, healed = 66}, ultimate_heal = {cost = 100, healed = 13},
  ice_shock = {cost = 16, damage = {150, 160}}, gruff_cannon = {cost = 50, damage = {236, 236}},
  scarlet_cannon = {cost = 60, damage = {370, 370}}, frostpyre = {cost = 200, damage = {1080, 1180}},
  pacify = {cost = 16}, sleep_mist = {cost = 32, spares = true},
}

local function cast(t, id, row)
  local spell = Registry.createSpell(id)
  Game.party[1].spells = {spell}
  Game:setTension(spell.cost, true)
  battles.choose(t, "magic", spell:getName(), (spell.target == "ally" or spell.target == "enemy") and (row or 1) or nil)
end

local function beginCasting(t, chapter, who)
  builtin.newFile(t, chapter, {who})
  Game:setMaxTension(200)
  local member = Game.party[1]
  member.stats, member.health = {health = 1000, attack = 16, defense = 0, magic = 12}, 100
  member:setArmor(2, nil)
  local first, second = builtin.fight(t, 2)
  second:setTired(true)
  return member, first, second
end

return {
  state = "game", blind = true, minutes = 10,

  {name = "what the members begin with in each chapter", run = function(t)
    for chapter, rows in ipairs({
      {tolan = {90, 10, 2, 0}, marvi = {110, 14, 2, 1}, pellam = {70, 8, 2, 7}, carrow = {90, 3, 3, 11}},
      {tolan = {120, 12, 4, 0}, marvi = {140, 16, 4, 1}, pellam = {100, 10, 5, 9}, carrow = {90, 3, 6, 12}},
      {tolan = {120, 12, 4, 0}, marvi = {140, 16, 4, 1}, pellam = {100, 10, 5, 9}, carrow = {90, 3, 6, 12}},
    }) do
      builtin.newFile(t, chapter)
      for id, row in pairs(rows) do t.eq(stats(Game:getPartyMember(id)), row, id) end
    end
  end},

  {name = "every spell is cast from the menu, in both chapters", run = function(t)
    t.eq(Utils.tableLength(Registry.spells), Utils.tableLength(spells) + 1, "all but the ACT entry")
    for chapter, who in ipairs({"carrow", "marvi"}) do
      for id, row in Utils.orderedPairs(spells) do
        local member, first, second = beginCasting(t, chapter, who)
        t.eq(Registry.createSpell(id):getTPCost(member), row.cost, id)
        cast(t, id)
        t.eq(Game:getTension(), 0, id)
        t.waitFor(function() return not row.damage or first.health < 5000 end, id .. " to hit")
        builtin.endTurn(t, 1)
        t.ticks(30)
        local least, most = table.unpack(row.damage or {0, 0})
        t.ok(Utils.between(5000 - first.health, least, most, true), id .. " did " .. 5000 - first.health)
        t.eq({member.health - 100, second.done_state, first.done_state}, {row.healed or 0, row.spares and "PACIFIED"}, id)
      end
    end
  end},

  {name = "a lullaby spares the tired, ice freezes the beaten, a cannon answers the key", run = function(t)
    local member, first, second = beginCasting(t, 2, "carrow")
    cast(t, "pacify", 2)
    battles.reach(t, "ACTIONSELECT")
    t.eq(second.done_state, "PACIFIED")

    cast(t, "gruff_cannon")
    t.waitFor(function() return first.health < 5000 end, "the beam", "confirm")
    t.eq(first.health, 5000 - 266)
    battles.reach(t, "ACTIONSELECT")

    t.eq(member:getLevel(), 1)
    first.health = 100
    cast(t, "ice_shock")
    builtin.endTurn(t, 3)
    t.eq({first.done_state, member:getFlag("iceshocks_used"), member:getLevel()}, {"FROZEN", 1, 2})
  end},

  {name = "sleep mist pays for all whom it spares, whoever is in a hurry", run = function(t)
    local _, first, second = beginCasting(t, 2, "carrow")
    first:setTired(true)
    first.money, second.money = 100, 100
    cast(t, "sleep_mist")
    t.press("menu")
    t.waitFor(function() return not Game.battle end, "the battle's end")
    t.release("menu")
    t.eq(Game.money, 200)
  end},

  {name = "outside battles only the prayer works", run = function(t)
    local pellam = Game.party[3]
    for id in pairs(Registry.spells) do t.eq(Registry.createSpell(id):hasWorldUsage(pellam), id == "heal_prayer", id) end
    pellam.stats.health, pellam.health = 1000, 1
    Registry.createSpell("heal_prayer"):onWorldCast(pellam)
    t.eq(pellam.health, 101)
  end},

  {name = "weapons that make spells cheaper", run = function(t)
    local member = Game.party[2]
    for _, row in ipairs({
      {"thornring", "ice_shock", 8}, {"thornring", "frostpyre", 100},
      {"devilsknife", "gruff_cannon", 40}, {"devilsknife", "scarlet_cannon", 60},
    }) do
      member:setWeapon(row[1])
      t.eq(Registry.createSpell(row[2]):getTPCost(member), row[3], row[2])
    end
  end},

  {name = "who may wear what", run = function(t)
    local stranger = PartyMember()
    stranger.id = "stranger"
    for id, wearers in pairs({
      mane_ax = "", brokenswd = "", everybodyweapon = "tolan marvi pellam carrow stranger", trefoil = "tolan",
      chainmail = "tolan marvi pellam carrow stranger", twinribbon = "tolan pellam carrow stranger",
      darkgoldband = "tolan", mannequin = "tolan",
    }) do
      local item, able = Registry.createItem(id), {}
      for _, name in ipairs({"tolan", "marvi", "pellam", "carrow", "stranger"}) do
        if (Game:getPartyMember(name) or stranger):canEquip(item, item.type, 1) then table.insert(able, name) end
      end
      t.eq(table.concat(able, " "), wearers, id)
    end
    local marvi = Game.party[2]
    t.ok(not marvi:canEquip(nil, "weapon", 1) and marvi:getReaction(nil, marvi), "Marvi swaps, but never removes")
  end},

  {name = "the bramble ring drains to a third, five points a second", run = function(t)
    builtin.newFile(t, 2, {"carrow"})
    local carrow = Game.party[1]
    carrow:setWeapon("thornring")
    builtin.fight(t)
    local before = carrow.health
    t.ticks(60)
    t.eq(before - carrow.health, 10)
    t.ticks(30 * 12)
    t.eq(carrow.health, 30)
  end},

  {name = "money bonuses follow one another; Marvi may attack by herself", run = function(t)
    local tolan, marvi, pellam = table.unpack(Game.party)
    tolan:setWeapon("trefoil")
    marvi:setArmor(1, "dealmaker")
    pellam:setArmor(1, "silver_card")
    marvi:setFlag("auto_attack", true)
    local enemy = builtin.fight(t)
    enemy.health, enemy.money = 1, 99
    Game:setMaxTension(0)  -- it would be paid out too
    battles.defend(t)
    builtin.endTurn(t, 1)
    t.eq(Game.money, 139)
  end},

  {name = "where Marvi fights alone and by herself, there are panel and music too", run = function(t)
    builtin.newFile(t, 2, {"marvi"})
    Game.party[1]:setFlag("auto_attack", true)
    local encounter = Encounter()
    encounter:addEnemy(EnemyBattler("tollick_keyitem")).health = 1
    Game:encounter(encounter)
    battles.reach(t, "ATTACKING")
    t.eq({Game.battle.battle_ui.shown, Game.battle.tension_bar.shown, Game.battle.music.current}, {true, true, "battle"})
  end},

  {name = "a mod's item of a built-in id is what the members begin with", mod = "whittler", run = function(t)
    t.eq(Game.party[1]:getStat("attack"), 17)
  end},

  {name = "every animation and offset of an actor has its pictures", run = function(t)
    for chapter = 1, 2 do
      builtin.newFile(t, chapter)
      for id in pairs(Registry.actors) do
        local actor = Registry.createActor(id)
        local names = Utils.getKeys(actor.offsets)
        for _, set in ipairs({actor.animations, actor.animations_alt}) do
          for _, animation in pairs(set) do table.insert(names, animation[1]) end
        end
        for _, name in ipairs(names) do
          t.ok(Assets.getFramesOrTexture(actor.path .. "/" .. name), actor.path .. "/" .. name)
        end
      end
    end
  end},

  {name = "Carrow's other animations, and the snow around her prayer", run = function(t)
    local actor = Registry.createActor("carrow")
    Game:getPartyMember("carrow"):setFlag("weird", true)
    t.eq({actor:getAnimation("battle/idle")[1], actor:getAnimation("battle/act")[1]}, {"battle_alt/idle", "battle/act"})
    local sprite = actor:createSprite()
    sprite:setAnimation("battle/victory")
    local holder = Object()
    holder:addChild(sprite)
    sprite:setAnimation("battle/victory")
    t.eq(#holder.children, 3, "none without a parent, then two")
    Game = GameState()
    t.eq(actor:getAnimation("battle/idle")[1], "battle/idle", "without a game")
  end},
}
