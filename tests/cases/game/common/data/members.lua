local content = dofile("tests/helpers/content.lua")

local function member(id)
  content.member(id or "tolan", {name = "Tolan"})
  return Registry.createPartyMember(id or "tolan")
end

return {
  state = "game",
  {name = "stats add up from base, equipment and buffs", run = function(t)
    content.startBare()
    content.item("helm", {type = "armor", bonuses = {defense = 3, health = 10, graze_tp = 0.5}})
    local tolan = member()
    tolan:setArmor(2, "helm")
    tolan:setStatBuff("defense", 4)
    t.eq({tolan:getStat("defense"), tolan:getStat("health"), tolan:getStat("graze_tp"), tolan:getStat("luck", 7)},
      {9, 110, 0.5, 7})
    t.eq(tolan:getStats(), {health = 110, attack = 10, defense = 5, magic = 0, graze_tp = 0.5})
    t.eq(tolan:getStat("magic", nil, true), 0)
    t.eq(tolan:getStat("attack", 0, true), 10)
    tolan:addStatBuff("defense", 4, 6)
    t.eq(tolan:getStatBuff("defense"), 6)
    tolan:resetBuffs()
    t.eq(tolan:getStat("defense"), 5)
    t.ok(rawequal(tolan:getBaseStats(), tolan.stats))
    Game.light = true
    t.ok(rawequal(tolan:getBaseStats(), tolan.lw_stats))
    t.eq(tolan:getBaseStats(false).magic, 0)
  end},

  {name = "health heals up to the full maximum, and grows up to the base", run = function(t)
    content.startBare()
    content.item("helm", {type = "armor", bonuses = {health = 10}})
    local tolan = member()
    tolan:setArmor(1, "helm")
    t.eq({tolan:heal(5, false), tolan.health}, {false, 105})
    t.eq({tolan:heal(50, false), tolan.health}, {true, 110})
    tolan:setHealth(200)
    t.eq({tolan:heal(0, false), tolan.health}, {true, 110})
    for _, row in ipairs({{119, 2, 120, 120}, {130, 2, 120, 120}, {100, 5, 105, 105}}) do
      tolan.stats.health, tolan.health = row[1], row[1]
      tolan:increaseStat("health", row[2], 120)
      t.eq({tolan.stats.health, tolan.health}, {row[3], row[4]})
    end
    tolan.max_stats = {attack = 11}
    tolan:increaseStat("attack", 5)
    t.eq(tolan.stats.attack, 11)
    for _, row in ipairs({{100, 14}, {90, 13}, {82, 12}, {110, 15}}) do
      tolan.stats.health = row[1]
      t.eq(tolan:autoHealAmount(), row[2], "an eighth, halves go up")
    end
  end},

  {name = "titles, colours and what is missing", run = function(t)
    content.startBare()
    local tolan = member()
    t.eq(tolan:getTitle(), "LV1 Player")
    tolan.level, tolan.title = 3, "Knight"
    t.eq(tolan:getTitle(), "LV3 Knight")
    t.eq({tolan:getLightEXPNeeded(2), tolan:getLightEXPNeeded(20), tolan:getLightEXPNeeded(21)}, {10, 99999, 0})
    tolan.color = {0, 1, 1}
    t.eq({tolan:getAttackBoxColor()}, {0, 0.5, 0.5, 1})
    t.eq({tolan:getDamageColor()}, {0, 1, 1, 1})
    tolan.dmg_color, tolan.soul_color = {1, 0, 0, 0.5}, nil
    t.eq({tolan:getDamageColor()}, {1, 0, 0, 0.5})
    t.eq({tolan:getSoulColor()}, {1, 0, 0, 1})
    t.eq({tolan:getBattleOffset()}, {0, 0})
    tolan:setActor(Actor())
    t.eq(tolan:getActor(true), tolan.actor, "without a light actor")
    t.ok(not tolan:canEquip(nil, "weapon", 1) and tolan:canEquip(nil, "armor", 2))
    t.eq(Utils.copy({tolan}, true)[1], tolan, "copies of records share members")
  end},

  {name = "spells and equipment by id or object", run = function(t)
    content.startBare()
    for _, id in ipairs({"heal", "pacify", "burn"}) do content.spell(id) end
    content.item("ring", {type = "armor"})
    local tolan = member()
    local known = tolan:getSpells()
    for _, id in ipairs({"heal", "pacify", "heal"}) do tolan:addSpell(id) end
    t.eq(#known, 3, "the list is the member's own")
    tolan:replaceSpell("heal", "burn")
    t.eq(tolan:saveSpells(), {"burn", "pacify", "burn"})
    tolan:removeSpell("burn")
    tolan:removeSpell(tolan:getSpells()[1])
    t.eq(tolan:saveSpells(), {"burn"})
    t.eq({tolan:hasSpell("burn"), tolan:hasSpell("pacify")}, {true, false})
    t.fails(function() tolan:addSpell("gone") end, 'Attempt to create non existent spell "gone"')
    t.fails(function() tolan:replaceSpell("burn", "gone") end, 'Attempt to create non existent spell "gone"')
    t.eq(tolan:saveSpells(), {"burn"}, "a typo costs no spells")

    tolan:setArmor(1, "ring")
    tolan:setArmor(2, "ring")
    t.eq({tolan:checkArmor("ring")}, {true, 2})
    t.eq({tolan:checkWeapon("ring"), #tolan:getEquipment()}, {false, 2})
    tolan:setArmor(1)
    t.eq(tolan:getEquipment()[1], tolan:getArmor(2))
  end},

  {name = "equipment crosses over and back", run = function(t)
    content.startBare()
    local asked = {}
    for _, id in ipairs({"mail", "ring"}) do
      local armor = content.item(id, {type = "armor"})
      function armor:convertToLightEquip() table.insert(asked, id) return id == "mail" end
    end
    local tolan = member()
    Game.party = {tolan}
    tolan:setWeapon("wood_blade")
    tolan:setArmor(1, "mail")
    tolan:setArmor(2, "ring")
    local blade = tolan:getWeapon()
    tolan:getArmor(2):setFlag("stone", "red")
    tolan.lw_health = 1
    content.cross()
    t.eq(asked, {"mail"}, "an answer ends the search")
    t.eq({tolan:getWeapon().id, tolan:getArmor(1).id, tolan:getArmor(2)}, {"light/pencil", "light/bandage"})
    t.eq(tolan.lw_health, 20)
    tolan:load(content.throughFile(tolan:save()))
    content.cross()
    t.eq({tolan:getWeapon().id, tolan:getArmor(1).id, tolan:getArmor(2):getFlag("stone")}, {"wood_blade", "mail", "red"})
    tolan:setWeapon(blade)
    content.cross()
    content.cross()
    t.eq(tolan:getWeapon(), blade, "the same object")

    local bare = member("bare")
    bare:convertToLight()
    t.eq({bare:getWeapon().dark_item, bare:getArmor(1):getFlag("dark_armors")}, {nil, {}})
    bare:convertToDark()
    t.eq(bare:getEquipment(), {})
  end},

  {name = "a record restores what it has", run = function(t)
    content.startBare()
    content.spell("heal")
    content.item("mail", {type = "armor", bonuses = {health = 10}})
    local tolan = member()
    tolan:setArmor(1, "mail")
    tolan:addSpell("heal")
    tolan:load({})
    t.eq({tolan.health, tolan.lw_health, #tolan.spells, #tolan:getEquipment()}, {110, 30, 1, 1})
    tolan:load({spells = {}, title = "Knight", health = 3, flags = {met = false},
      equipped = {weapon = "gone", armor = {["2"] = "mail"}}})
    t.eq({tolan.title, tolan.health, tolan:getFlag("met", 1), #tolan.spells}, {"Knight", 3, false, 0})
    t.eq({tolan:getArmor(2).id, tolan:getArmor(1), tolan:getWeapon()}, {"mail"})
    tolan:load(content.throughFile(tolan:save()))
    t.eq({tolan:getArmor(2).id, tolan:getArmor(1)}, {"mail"}, "an empty first slot stays empty")
    tolan:load({spells = {"old", "heal"}, equipped = {armor = {["1"] = {}}}})
    t.eq(#tolan.spells, 1)
    t.eq(t.log(), {'[ERROR] Could not load weapon "gone"', '[ERROR] Could not load spell "old"',
      '[ERROR] Could not load armor ""'})
  end},

  {name = "a spell has no tags and costs nothing at first", run = function(t)
    local spell = Spell()
    t.eq({spell:hasTag("spare_tired"), spell:getTPCost(), spell:hasWorldUsage()}, {false, 0, false})
    spell.tags = {"spare_tired"}
    t.ok(spell:hasTag("spare_tired"))
  end},

  {name = "recruits remember that they are lost, and that they are shown", run = function(t)
    content.startBare()
    local Blob, super = Class(Recruit, "blob")
    function Blob:init()
      super.init(self)
      self.hidden = true
    end
    local blob = Blob()
    t.eq({blob:getRecruited(), blob:getHidden(), blob:getBoxSprite()}, {0, true, {nil, 0, 0, 4 / 30}})
    blob:setRecruited(false)
    blob:setHidden(false)
    function blob:onSave(record) record.mood = "sad" end
    local record, mood = content.throughFile(blob:save()), nil
    local again = Blob()
    function again:onLoad(data) mood = data.mood end
    again:load(record)
    t.eq({again.recruited, again.hidden, mood}, {false, false, "sad"})
    again:load({})
    t.eq({again.recruited, again.hidden}, {false, false})
  end},
}
