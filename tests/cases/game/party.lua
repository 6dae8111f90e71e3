-- Who is in the party and who comes along, recruits, the soul, tension.
local content = dofile("tests/helpers/content.lua")

local function ids(list)
  local found = {}
  for i, one in ipairs(list) do found[i] = one.id end
  return found
end

return {
  state = "game",
  {name = "the soul has the colour of who carries it, unless the mod says otherwise", run = function(t)
    Game.party = {}
    t.eq({Game:getSoulColor()}, {1, 0, 0, 1})
    for id, priority in pairs({kind = 1, brave = 2, shy = -1}) do
      content.member(id, {soul_priority = priority, soul_color = {0, priority / 2, 0}})
    end
    local function member(id) return Registry.createPartyMember(id) end
    Game.party = {member("shy")}
    t.eq({Game:getSoulColor()}, {1, 0, 0, 1}, "nobody carries it")
    Game.party = {member("shy"), member("kind"), member("brave"), member("brave")}
    t.ok(Game:getSoulPartyMember() == Game.party[3])
    t.eq({Game:getSoulColor()}, {0, 1, 0, 1})
    Mod.getSoulColor = function() return 0, 0, 1 end
    t.eq({Game:getSoulColor()}, {0, 0, 1, 1})
  end},

  {name = "members come, go and change places; an unknown one leaves no hole", run = function(t)
    Game:addPartyMember("carrow", 2)
    Game:movePartyMember(Game.party[1], 4)
    Game:removePartyMember("marvi")
    t.eq(ids(Game.party), {"carrow", "pellam", "tolan"})
    t.eq({Game:getPartyIndex("tolan"), Game:getActLeader().id, Game:hasPartyMember("marvi")}, {3, "tolan", false})
    t.eq({Game:checkPartyEquipped("amber_card")}, {true, 3})

    local line = debug.getinfo(1, "l").currentline + 1
    t.eq({Game:addPartyMember("nobody"), Game:removePartyMember("nobody"), Game:hasPartyMember("nobody")}, {})
    t.fails(function() Game:getPartyIndex("nobody") end, 'there is no party member "nobody"')
    Game:setPartyMembers("marvi", "nobody", Game:getPartyMember("tolan"))
    t.eq({ids(Game.party), t.log()}, {{"marvi", "tolan"}, {
      ('[WARNING] tests/cases/game/party.lua:%d: There is no party member "nobody"'):format(line),
      '[ERROR] Could not load party member "nobody"',
    }})
  end},

  {name = "recruits are listed by how far they are won over", run = function(t)
    local rows = {lost = {false, 1}, unmet = {0, 2}, half = {2, 3}, shy = {true, 4, true}, late = {true, 6}, early = {true, 5}}
    for id in pairs(rows) do Registry.registerRecruit(id, (Class(Recruit, id))) end
    Game:initRecruits()
    for id, row in pairs(rows) do
      local recruit = Game:getRecruit(id)
      recruit.recruited, recruit.index, recruit.hidden = row[1], row[2], row[3]
    end
    Game:load(content.throughFile(Game:save()))
    for id, row in pairs(rows) do Game:getRecruit(id).index = row[2] end
    t.eq(ids(Game:getRecruits()), {"early", "late"})
    t.eq(ids(Game:getRecruits(true, true)), {"half", "shy", "early", "late"})
    t.eq({Game:hasRecruit("half"), Game:hasRecruit("shy")}, {false, true})
  end},

  {name = "tension keeps to its scale and tells what really changed", run = function(t)
    for _, row in ipairs({{90, "giveTension", 30, 10, 100}, {20, "removeTension", 30, 20, 0}, {250, "giveTension", 0, -150, 100},
        {20, "giveTension", -30, -20, 0}}) do
      Game:setTension(row[1], true)
      t.eq({Game[row[2]](Game, row[3]), Game:getTension()}, {row[4], row[5]}, row[2] .. " at " .. row[1])
    end
    Game:setTension(80)
    Game:setMaxTension(50)
    t.eq(Game:getTension(), 80)
  end},

  {name = "the built-in members follow their chapter", run = function(t)
    local function sheet(id)
      local member = Game:getPartyMember(id)
      return {member.level, member.health, member.stats.attack, ids(member:getEquipment()), member:saveSpells(), member:getActor().path}
    end
    t.eq(sheet("marvi"), {2, 140, 16, {"mane_ax", "amber_card", "amber_card"}, {"gruff_cannon", "ultimate_heal"}, "party/marvi/dark"})
    t.eq(sheet("pellam"), {2, 100, 10, {"red_scarf", "amber_card", "white_ribbon"}, {"pacify", "heal_prayer"}, "party/pellam/dark"})
    Mod.info.chapter = 1
    Game:load()
    t.eq(sheet("marvi"), {1, 110, 14, {"mane_ax"}, {"gruff_cannon"}, "party/marvi/dark"})
    t.eq(sheet("pellam"), {1, 70, 8, {"red_scarf"}, {"pacify", "heal_prayer"}, "party/pellam/dark_ch1"})
  end},

  {name = "every animation and offset of the built-in actors has its pictures", run = function(t)
    for _, chapter in ipairs({1, 2}) do
      Game.chapter = chapter
      for id in pairs(Registry.actors) do
        local actor, names = Registry.createActor(id), {}
        for name in pairs(actor.offsets) do names[name] = true end
        for _, list in ipairs({actor.animations, actor.animations_alt}) do
          for _, animation in pairs(list) do names[animation[1]] = true end
        end
        for name in pairs(names) do t.ok(Assets.getFramesOrTexture(actor.path .. "/" .. name), id .. ": " .. name) end
      end
    end
  end},
}
