-- New files, saves and quick saves; and saves that are damaged or name what is gone.
local content = dofile("tests/helpers/content.lua")

local function newFile(options)
  Utils.merge(Mod.info, options)
  Game:load()
end

local function idAt(storage, slot) return (Game.inventory:getItem(storage, slot) or {}).id end

return {
  state = "game",
  {name = "a new file without options", run = function(t)
    Mod.info.party = nil
    Game:load()
    local record = Game:save()
    for key, want in pairs({chapter = 2, name = "PLAYER", level = 2, party = {"tolan"}, money = 0, lw_money = 2, tension = 0,
        max_tension = 100, default_equip_slots = 48, border = "castle", light = false, room_id = "empty", flags = {}}) do
      t.eq(record[key], want, key)
    end
    t.eq({idAt("key_items", 1), idAt("key_items", 2)}, {"cell_phone"})
  end},

  {name = "a new file begins with what the manifest says", run = function(t)
    newFile({chapter = 1, money = 70, followers = {"carrow"}, inventory = {key_items = {}, armors = {"royalpin", "amber_card"}, attic = {"royalpin"}},
      equipment = {tolan = {weapon = "", armor = {nil, "royalpin"}}}})
    local tolan = Game.party[1]
    t.eq({Game.money, Game.save_level, Game.default_equip_slots, idAt("armors", 2), idAt("key_items", 1)}, {70, 1, 12, "amber_card"})
    t.eq({tolan:getArmor(2).id, tolan:getArmor(1), tolan:getWeapon()}, {"royalpin"})
    t.eq(Game.world.followers[3].actor.id, "carrow")
    Game:removeFollower("carrow")
    t.eq(Mod.info.followers, {"carrow"}, "the manifest stays as it is")

    t.fails(function() newFile({equipment = {tolna = {}}}) end, "names tolna, who is no party member")
    t.fails(function() newFile({money = "plenty"}) end, 'the option "money" of mod.json must be a number')
  end},

  {name = "typos in the manifest are told with what was meant", run = function(t)
    newFile({party = {"tolan", "marvy"}, inventory = {keyitems = {}}, equipment = {tolan = {wepon = ""}},
      config = {vantora = {enableStorge = true, my_own_rule = 1}}})
    local meant = {}
    for _, line in ipairs(t.log()) do table.insert(meant, line:match('Did you mean "(.*)"%?$') or line) end
    table.sort(meant)
    t.eq(meant, {"enableStorage", "key_items", "marvi", "weapon"})
  end},

  {name = "a new file in the light world", run = function(t)
    newFile({map = "empty_light", equipment = {marvi = {armor = {"light/wristwatch", "royalpin"}}}})
    t.eq({Game:getFlag("has_cell_phone"), Game:getBorder(), Game.party[1]:getWeapon().id}, {true, "leaves", "light/pencil"})
    Game:setLight(false)
    t.eq({Game.party[2]:getArmor(1).id, Game.party[2]:getArmor(2).id, idAt("key_items", 1)}, {"silver_watch", "royalpin", "cell_phone"})

    newFile({cell = false, equipment = {}})
    t.eq(Game:getFlag("has_cell_phone"), false)
    t.fails(function() newFile({equipment = {marvi = {armor = {"", "royalpin"}}}}) end, "1st armor must be a LightEquipItem")
  end},

  {name = "the party comes back where the save says", run = function(t)
    function Mod:save(record) record.spawn_facing = "left" end
    Utils.hook(Map, "load", function(_, map) map.markers.well = {center_x = 50, center_y = 90} end)
    for _, row in ipairs({{{"well"}, 50, 90}, {{100, 200}, 100, 200}, {{{7, 8}}, 7, 8}, {{100}, 320, 240}, {{}, 320, 240}}) do
      Game:load(content.throughFile(Game:save(table.unpack(row[1]))))
      local last = Game.world.followers[2]
      t.eq({Game.world.player.x, Game.world.player.y, last.x, last.facing}, {row[2], row[3], row[2], "left"})
    end
  end},

  {name = "playing on changes neither a loaded record nor the quick save", run = function(t)
    Game:setFlag("jars", {plum = 1})
    Game:saveQuick(100, 200)
    local kept = Utils.copy(Game.quick_save, true)
    for _ = 1, 2 do
      Game:getFlag("jars").plum = 2
      Game.party[1]:increaseStat("attack", 5)
      Game:addFollower("carrow")
      Game:loadQuick()
      t.eq({Game.quick_save, Game:save(100, 200)}, {kept, kept})
    end
    Game.money = 9
    Vantora.saveGame(1)
    Game.money = 0
    Game:loadQuick()
    t.eq({Game.money, Game.quick_save}, {9}, "the file has taken its place")
  end},

  {name = "a save goes on without the members, followers, recruits and items that are gone", run = function(t)
    content.item("jam")
    Game.inventory:addItem("jam")
    local record = Game:save()
    Registry.items.jam = nil
    record.party[2], record.party_data.ghost, record.recruits_data.ghost, record.of_a_newer_mod = "ghost", {health = 3}, {}, {1}
    record.temp_followers = {"ghast", "carrow", {"ghast", 1}}
    Game:load(content.throughFile(record))
    t.eq({#Game.party, #Game.world.followers, Game.inventory:getItemCount("items"), #t.log()}, {2, 2, 0, 4})
    t.eq({t.log()[1], t.log()[2], Game.temp_followers},
      {'[ERROR] Could not load party member "ghost"', '[ERROR] Could not load follower "ghast"', {"carrow"}})
  end},

  {name = "a save whose room has changed worlds since keeps both inventories, and dresses everybody", run = function(t)
    content.item("tin_mug", {light = true})
    for _, room in ipairs({"empty", "empty_light"}) do
      Game.inventory:clear()
      for _, id in ipairs({"royalpin", "cell_phone", "tin_mug"}) do Game.inventory:addItem(id) end
      Game.world:loadMap(room)
      local record = content.throughFile(Game:save())
      record.room_id = room == "empty" and "empty_light" or "empty"
      record.party_data.marvi = nil
      Game:load(record)
      for _ = 1, 2 do
        for _, member in ipairs(Game.party) do t.eq(member:getArmor(1).light, Game.light, member.id) end
        t.ok(Game.light == Game.inventory:includes(LightInventory))
        Game:setLight(not Game.light)
      end
      Game:setLight(true)
      t.ok(Game.inventory:hasItem("tin_mug"))
      Game:setLight(false)
      t.ok(Game.inventory:hasItem("royalpin") and idAt("key_items", 1) == "cell_phone", room)
    end
  end},

  {name = "a damaged save says what is wrong with it, and stays as it is", run = function(t)
    local world = Game.world
    for _, row in ipairs({
      {{money = "lots"}, "this save is damaged, or from another version of the game: the key money must be a number or nil, not a text"},
      {{party = "tolan"}, "the key party must be a list"}, {{spawn_position = {3}}, "spawn_position must be a number"},
      {{party_data = {tolan = 4}}, "the record of a member"}, {5, "the whole of it must be a table"},
    }) do
      Vantora.saveGame(3, row[1])
      t.fails(function() Vantora.loadGame(3) end, row[2])
      t.eq(Vantora.getSaveFile(3), row[1])
    end
    t.ok(Game.world == world, "the running game is untouched")

    Vantora.saveGame(3, {room_id = "attic"})
    t.fails(function() Vantora.loadGame(3) end, 'Attempt to create non existent map "attic"')
    t.eq(Vantora.getSaveFile(3), {room_id = "attic"})
    Vantora.eraseData("file_3")
  end},

  {name = "a mod that saves as it is unloaded keeps its file; a hook of the game's end saves in time", run = function(t)
    Utils.hook(Game, "leave", function(leave, self)
      Vantora.saveGame(1)
      leave(self)
    end)
    function Mod:unload() Vantora.saveGame() end
    Game.money = 5
    Vantora.setState({})
    Vantora.callEvent("unload")
    local record = Vantora.getSaveFile(1)
    t.eq({record.money, record.room_id, record.inventory ~= nil}, {5, "empty", true})
    t.ok(t.log()[1]:find("saves.lua:%d+: No game is running"))
  end},

  {name = "a party that was saved while all who fight lay there gets up", run = function(t)
    for _, row in ipairs({
      {{-60, -70, -50}, {15, 18, 13}}, {{-60, -70, -50, 40}, {15, 18, 13, 40}},
      {{1, -70, -50}, {1, -70, -50}, "somebody stands"}, {{-1}, {1}, "an eighth of three hearts", 3},
    }) do
      local before, want, what, most = table.unpack(row)
      Game:setPartyMembers(table.unpack({"tolan", "marvi", "pellam", "carrow"}, 1, #before))
      for i, member in ipairs(Game.party) do member.health, member.stats.health = before[i], most or member.stats.health end
      Game:load(Game:save())
      for i, member in ipairs(Game.party) do t.eq(member.health, want[i], what) end
    end
  end},

  {name = "a flag may count by number which chests are open, whichever came first", run = function(t)
    Game:setFlag("opened", {[12] = true})
    Vantora.saveGame(1)
    Vantora.loadGame(1)
    t.eq(Game:getFlag("opened"), {[12] = true})
  end},
}
