-- Every item of the dark world that can be used up, in the field and in battle, in both chapters.
local builtin, battles = dofile("tests/helpers/builtin.lua"), dofile("tests/helpers/battles.lua")

-- What tolan, marvi, pellam and carrow gain at 100 of 1000 HP: one number for all, or one each.
-- `field` and `battle` hold where the place matters, `first` is what differs in chapter 1.
local rows = {
  butjuice = {100}, cd_bagel = {80}, dark_candy = {40}, favwich = {500}, lightcandy = {120},
  spagetticode = {30}, top_cake = {160}, javacookie = {{100, 90, 90, 90}},
  clubssandwich = {70, first = {30}}, spincake = {140, first = {80}},
  dapplinroux = {50, first = {battle = 60}},
  tollickcookie = {field = 1, battle = 50, first = {field = 4}},
  darkburger = {70, field = {70, 70, 70, 20}},
  dd_burger = {60, field = {60, 60, 60, 20}, left = "darkburger"},
  gigasalad = {4, field = {4, 4, 4, 90}},
  chocdiamond = {{80, 20, 50, 70}, first = {battle = {80, 30, 30, 70}}},
  heartsdonut = {{20, 80, 50, 30}, first = {battle = {10, 90, 60, 30}}},
  tolan_tea = {{10, 120, 120, 70}, battle = {40, 120, 120, 70}},
  marvi_tea = {{120, 10, 120, 400}, battle = {120, 40, 120, 400}},
  pellam_tea = {{60, 120, 10, 50}, battle = {60, 120, 40, 50}},
  carrow_tea = {{70, 120, 50, 10}, battle = {70, 120, 50, 40}},
  revivebrite = {50}, revivedust = {10}, revivemint = {500},
  s_poison = {field = {-20, -20, -20, 0}, battle = 40},
  tensionbit = {0, tension = 32}, tensiongem = {0, tension = 50}, tensionmax = {0, tension = 100},
  dogdollar = {0, left = "dogdollar"}, glowshard = {0, left = "glowshard"}, manual = {0, left = "manual"},
}

local function consumables() return builtin.items(function(item) return item.type == "item" and not item.light end) end

local function gainOf(id, chapter, place, member)
  local row = Utils.mergeMultiple(rows[id])
  if chapter == 1 then for key, value in pairs(row.first or {}) do row[key] = value end end
  local gain = row[place] or row[1]
  return type(gain) == "table" and gain[Utils.getIndex(builtin.members, member.id)] or gain
end

local function prepare(id)
  for _, member in ipairs(Game.party) do member.stats.health, member.health = 1000, 100 end
  Game:setTension(0)
  while Game.inventory:getItem("items", 1) do Game.inventory:removeItemFrom("items", 1) end
  return Game.inventory:addItem(id)
end

local function carried() return (Game.inventory:getItem("items", 1) or {}).id end

local function checkGains(t, item, chapter, place, chosen)
  for index, member in ipairs(Game.party) do
    local gain = (item.target == "party" or index == chosen) and gainOf(item.id, chapter, place, member) or 0
    t.eq(member.health - 100, gain, item.id .. " on " .. member.id)
  end
end

local function useInField(t, item, index)
  builtin.openPage(t, 1, "confirm", "confirm")
  for _ = 2, index do t.tap("right") end
  if item.target ~= "none" then t.tap("confirm") end
  builtin.read(t)
  builtin.closeMenu(t)
end

local function useInBattle(t, item, index)
  battles.choose(t, "item", 1, item.target == "ally" and index or nil)
end

local cases = {state = "game", blind = true, minutes = 20}

for chapter = 1, 2 do
  table.insert(cases, {name = "every item in the field, in chapter " .. chapter, run = function(t)
    t.eq(#consumables(), Utils.tableLength(rows))
    for _, party in ipairs({{"tolan"}, {"marvi", "pellam", "carrow"}}) do
      builtin.newFile(t, chapter, party)
      for _, id in ipairs(consumables()) do
        for index = 1, Registry.createItem(id).target == "ally" and #party or 1 do
          local item = prepare(id)
          useInField(t, item, index)
          checkGains(t, item, chapter, "field", index)
          t.eq(carried(), rows[id].left or rows[id].tension and id, id .. " leaves")
        end
      end
    end
  end})

  table.insert(cases, {name = "every item in battle, in chapter " .. chapter, run = function(t)
    builtin.newFile(t, chapter, {"tolan"})
    builtin.fight(t)
    for _, id in ipairs(consumables()) do
      local item, turn = prepare(id), Game.battle.turn_count
      useInBattle(t, item, 1)
      t.eq(Game:getTension(), rows[id].tension or 0, id)
      if id == "s_poison" then
        t.waitFor(function() return Game.party[1].health > 100 end, "the first bite")
        Game.battle.timer:cancel(Game.battle.party[1].poison_effect_timer)
      end
      builtin.endTurn(t, turn)
      checkGains(t, item, chapter, "battle", 1)
      t.eq(carried(), rows[id].left, id .. " leaves")
      for _, other in ipairs(item:includes(HealItem) and builtin.members or {}) do
        t.eq(item:getBattleHealAmount(other), gainOf(id, chapter, "battle", {id = other}), id .. " on " .. other)
      end
    end
  end})
end

return Utils.merge(cases, {
  {name = "Carrow shares her praline with Tolan", run = function(t)
    builtin.newFile(t, 2, {"tolan", "carrow"})
    useInField(t, prepare("chocdiamond"), 2)
    t.eq({Game.party[1].health, Game.party[2].health, carried()}, {135, 135})
  end},

  {name = "those who are down come back with a share of their health", run = function(t)
    builtin.fight(t)
    local marvi = Game.battle.party[2]
    for id, health in pairs({revivebrite = 1000, revivedust = 250, revivemint = 1000}) do
      local item = prepare(id)
      marvi.chara.health = -12
      marvi:down()
      useInBattle(t, item, 2)
      builtin.endTurn(t, Game.battle.turn_count)
      t.eq({marvi.chara.health, marvi.is_down}, {health, false}, id)
    end
  end},

  {name = "poison takes 60 in 20 seconds, begins anew with a second dose, and never downs", run = function(t)
    builtin.fight(t)
    local poison, tolan = prepare("s_poison"), Game.battle.party[1]
    poison:onBattleUse(tolan, tolan)
    t.ticks(105)
    t.eq(tolan.chara.health, 130)
    poison:onBattleUse(tolan, tolan)
    t.ticks(30 * 22)
    t.eq(tolan.chara.health, 110)
    poison:onBattleUse(tolan, tolan)
    tolan.chara.health = 3
    t.ticks(60)
    t.eq(tolan.chara.health, 1)
    poison:onWorldUse(tolan.chara)
    t.eq(tolan.chara.health, 1)
  end},

  {name = "an encounter gives the shard and the manual a use", run = function(t)
    local encounter = Encounter()
    local function use(_, item, user)
      Game.inventory:removeItem(item)
      return "* " .. user.chara:getName() .. " gave it away."
    end
    encounter.onGlowshardUse, encounter.onManualUse = use, use
    builtin.fight(t, 1, encounter)
    for _, id in ipairs({"glowshard", "manual"}) do
      useInBattle(t, prepare(id))
      battles.defend(t)
      t.waitFor(function() return battles.text():find("Tolan gave it away") end, id)
      battles.reach(t, "ACTIONSELECT")
      t.eq(carried(), nil)
    end
  end},

  {name = "prices follow the chapter", run = function(t)
    for id, prices in pairs({dogdollar = {200, 100, 66}, glowshard = {200, 400, 500}, darkgoldband = {200, 620, 1040}}) do
      for chapter, price in ipairs(prices) do
        Game.chapter = chapter
        t.eq(Registry.createItem(id):getPrice(), price, id)
      end
    end
    Game.chapter = 0  -- a prologue
    t.eq(Registry.createItem("dogdollar"):getPrice(), 200)
  end},
})
