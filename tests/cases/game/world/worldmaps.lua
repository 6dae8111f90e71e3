-- Maps coming into the world with their party and their music, and what is spawned on them.
local function room(id, fields)
  local class, super = Class(Map, id)
  function class:init(world, data, ...)
    super.init(self, world, data)
    Utils.merge(self, fields or {})
    self.extra = {...}
    self.markers.door = {center_x = 60, center_y = 80}
  end
  Registry.registerMap(id, class)
  return class
end

local function line()
  local ids = {}
  for i, follower in ipairs(Game.world.followers) do ids[i] = follower.actor.id end
  return table.concat(ids, " ")
end

return {
  state = "game",
  {name = "the arguments behind the map end at the first that is absent", run = function(t)
    room("hall")
    local world, called = Game.world, nil
    local function callback(map) called = map.id end
    for _, row in ipairs({
      {{200, 300, "left"}, {200, 300, "left", {}}},
      {{}, {320, 240, "left", {}}},
      {{"door", nil, callback, 1}, {60, 80, "left", {}}},
      {{"door", "up", callback, 1, 2}, {60, 80, "up", {1, 2}, "hall"}},
      {{"nowhere", "down"}, {320, 240, "down", {}}},
    }) do
      called = nil
      world:loadMap("hall", table.unpack(row[1], 1, 5))
      t.eq({world.player.x, world.player.y, world.followers[2].facing, world.map.extra, called}, row[2])
    end
    t.fails(function() world:loadMap("hlal") end, 'Attempt to create non existent map "hlal"')
    for _, row in ipairs({
      {world, "loadMap", "there is no map to load"}, {world, "mapTransition", "there is no map to load"},
      {world, "shopTransition", "with nil shop"}, {Game, "fadeIntoLegend", "nil cutscene"},
    }) do
      t.fails(function() row[1][row[2]](row[1], nil) end, row[3], "at once, not in the dark")
    end
    t.fails(function() world:mapTransition(3) end, "the first argument is a number")
    t.eq({world.map.id, world.state, #world.followers}, {"hall", "GAMEPLAY", 2}, "all is as it was")
  end},

  {name = "a transition changes maps in the dark; only what is persistent stays", run = function(t)
    local world, log, Hall = Game.world, {}, room("hall", {width = 30})
    local function note(what) return function() table.insert(log, what .. " " .. world.map.id .. " " .. world.state) end end
    local goes, stays = world:spawnObject(Object()), world:spawnObject(Object())
    goes.onRemove, stays.persistent, world.map.onExit, Hall.onEnter = note("removed"), true, note("exit"), note("enter")
    function Hall:load() table.insert(self.events, Utils.merge(Object(), {postLoad = note("postLoad")})) end

    world:mapTransition("hall", "door", "up", function() note("called at " .. Game.fader.alpha)() end)
    t.tap("left", 4)
    t.eq({world.player.x, log}, {320, {}})
    t.ticks(15)
    t.eq(log, {"exit empty FADING", "removed empty FADING", "postLoad hall GAMEPLAY", "enter hall GAMEPLAY", "called at 1 hall GAMEPLAY"})
    t.eq({goes.stage, stays.stage, world.width, Game.fader.alpha, #Game.stage:getObjects(Player)}, {nil, Game.stage, 1200, 0, 1})
  end},

  {name = "music changes by what plays and what is asked for", run = function(t)
    local music, did, playing = Game.world.music, nil, nil
    function music:isPlaying() return playing end
    for _, name in ipairs({"play", "stop"}) do music[name] = function(_, ...) did = {name, ...} end end
    function music:fade(to, _, after)
      did = {"fade", to}
      if after then after() did = {"fade", to, did[1]} end
    end
    music.current = "old"
    local fade_out = {"fade", 0, "stop"}
    for i, row in ipairs({  -- request, playing, without fade_out, with
      {"new", true, {"play", "new", 1, 1}, fade_out}, {{"new", 0.5, 2}, false, {"play", "new", 0.5, 2}},
      {{"old", 0.3}, true, {"fade", 0.3}, {"fade", 0.3}}, {"old", false, {"play", "old", 1, 1}},
      {"", true, {"stop"}, fade_out}, {nil, false},
    }) do
      for column, fading in ipairs({false, true}) do
        did, playing = nil, row[2]
        Game.world:transitionMusic(row[1], fading)
        t.eq(did, row[2 + column], "row " .. i)
      end
    end
  end},

  {name = "a map's music and border are the mod's to change, and may be kept", run = function(t)
    room("hall", {music = "waltz", border = "simple"})
    room("porch", {keep_music = true})
    local asked = {}
    function Game.world:transitionMusic(...) table.insert(asked, {...}) end
    function Mod:onMapMusic(map, music) return music .. " of " .. map.id end
    function Mod:onMapBorder(_, border) return border == "simple" and "leaves" end
    for _, id in ipairs({"hall", "porch"}) do
      Game.world:mapTransition(id)
      t.ticks(20)
    end
    t.eq({asked, Game.border.id}, {{{"waltz of hall", true}, {"waltz of hall"}}, "leaves"})
  end},

  {name = "followers come along to the next map only where that is wanted", run = function(t)
    local world = Game.world
    world:spawnFollower("carrow", {index = 1, temp = false})
    world:spawnFollower("tolan_lw")
    t.eq(line(), "carrow marvi pellam tolan_lw")
    world:loadMap("empty")
    t.eq({line(), Game.temp_followers}, {"carrow marvi pellam", {{"carrow", 1}}})

    local left = world:removeFollower("carrow")
    t.eq({line(), Game.temp_followers, left.parent, world:removeFollower("carrow")}, {"marvi pellam", {}, world})
    world:detachFollowers()
    t.tap("right", 30)
    t.eq(world.followers[1].x, 320)
    world:attachFollowersImmediate()
    t.ok(world.followers[1].x > 320 and left.x == 320)

    local player = world.player
    Game:setPartyMembers()
    world:loadMap("empty")
    t.ok(world.player == player and line() == "", "nobody is spawned")
  end},

  {name = "characters are found by member and by actor", state = "light", run = function(t)
    local world = Game.world
    local double, carrow = world:spawnObject(Character("marvi_lw")), world:spawnObject(Character("carrow_lw"))
    t.eq({world:getCharacter("marvi"), world:getCharacter("marvi_lw", 2), world:getCharacter("marvi", 2)}, {world.followers[1], double})
    t.eq({world:getPartyCharacter("tolan"), world:getPartyCharacter("carrow")}, {world.player, carrow})
    Game:removePartyMember("marvi")
    t.eq({world:getPartyCharacterInParty("pellam"), world:getPartyCharacterInParty("marvi"), world:getPartyCharacterInParty("nobody")},
      {world.followers[2]})
  end},

  {name = "objects and bullets are spawned on their layers", run = function(t)
    local world = Game.world
    world.map.layers.roof = 3.5
    for layer, want in pairs({[7] = 7, ui = 600, roof = 3.5, cellar = 1}) do t.eq(world:spawnObject(Object(), layer).layer, want) end
    Registry.registerWorldBullet("pea", (Class(WorldBullet, "pea")))
    local pea, heart = world:spawnBullet("pea", 5, 6), world:spawnBullet("player/heart", 7, 8)
    t.eq({pea.id, pea.y, pea.layer, heart.x, heart.sprite ~= nil, world:spawnBullet().sprite}, {"pea", 6, 400, 7, true})

    local bare = world.bullets[3]
    t.eq(world.bullets, {pea, heart, bare})
    for _, bullet in ipairs(world.bullets) do if bullet ~= heart then bullet:remove() end end
    t.ticks()
    t.eq(world.bullets, {heart})
    world:loadMap("empty")
    t.eq(world.bullets, {})
  end},
}
