local rooms = dofile("tests/helpers/rooms.lua")
local object = rooms.object

-- Just below the player, who looks down.
local function ahead(kind, properties) return object(kind, 300, 242, properties) end

local function reload() Game.world:loadMap("room") end

return {
  state = "game",
  blind = true,

  {name = "texts come in groups, and the last group stays", run = function(t)
    for _, kind in ipairs({"interactable", "npc"}) do
      for _, row in ipairs({
        {{text = "a", text1 = "b"}, {"a"}, {"a"}},
        {{text1 = "a", text2 = "b"}, {"a", "b"}, {"a", "b"}},
        {{text1_1 = "a", text1_2 = "b", text2_1 = "c"}, {"a", "b"}, {"c"}, {"c"}},
        {{}, {}},
      }) do
        rooms.enter({ahead(kind, Utils.merge({actor = "marvi"}, row[1]))})
        for i = 2, #row do t.eq(rooms.talk(t), row[i], kind) end
      end
      rooms.enter({ahead(kind, {actor = "marvi"})}).text = {"flat", "list"}
      t.eq(rooms.talk(t), {"flat", "list"})
    end
  end},

  {name = "an NPC sets its flag before its cutscene begins, an interactable after", run = function(t)
    local seen
    Registry.registerEventScript("town", {knock = function(_, player, facing) seen = {player.is_player, facing} end})
    Registry.registerWorldCutscene("hello", function(cutscene, event)
      table.insert(seen, Game:getFlag("met", "not yet"))
      cutscene:text(event.data.name)
    end)
    for kind, flag in pairs({interactable = "not yet", npc = false}) do
      Game:setFlag("met", nil)
      rooms.enter({ahead(kind, {actor = "marvi", script = "town.knock", cutscene = "hello", text = "no", setflag = "met", setvalue = false})})
      t.eq(rooms.talk(t), {kind})
      t.eq(seen, {true, "down", flag})
      t.eq(Game:getFlag("met"), false)
    end
    local door = rooms.enter({ahead("interactable", {script = "town.nock"})})
    t.fails(function() door:onInteract() end, '(interactable): there is no event script "town.nock"')
  end},

  {name = "an object's script may tell its story: that over, the object goes on", run = function(t)
    Registry.registerEventScript("tell", function() Game.world:showText({"a", "b"}) end)
    for _, kind in ipairs({"interactable", "savepoint"}) do
      local thing, ends = rooms.enter({ahead(kind, {script = "tell"})}), 0
      Utils.hook(thing, "onTextEnd", function(onTextEnd, ...)
        t.ok(not Game.world:hasCutscene())
        ends = ends + 1
        onTextEnd(...)
      end)
      t.tap("confirm")
      t.eq(ends, 0, kind)
      t.eq(rooms.read(t), {"a", "b"}, kind)
      t.eq({ends, Game.world:hasCutscene(), Game.world.menu ~= nil}, {1, false, kind == "savepoint"}, kind)
    end
  end},

  {name = "an object's script may open a menu", run = function(t)
    local menu
    Registry.registerEventScript("open", function() menu = Game.world:openMenu(DarkStorageMenu("items", "storage")) end)
    rooms.enter({ahead("interactable", {script = "open"})})
    t.tap("confirm", 5)
    t.ok(menu and Game.world.menu == menu)
  end},

  {name = "what is used once stays away, also where its cutscene leaves the map at once", run = function(t)
    rooms.enter({ahead("interactable", {text = "a", once = true})})
    t.eq({rooms.talk(t), rooms.talk(t)}, {{"a"}, {}})
    reload()
    t.eq(rooms.talk(t), {})

    Registry.registerWorldCutscene("away", function(cutscene) cutscene:loadMap("empty") end)
    rooms.enter({object("script", 300, 220, {cutscene = "away"}, {id = 9})})
    t.ticks(2)
    t.eq({Game:getFlag("#room#9:used_once"), Game:getFlag("#empty#9:used_once")}, {true})
  end},

  {name = "a script area fires for the player: once, once a visit, or always", run = function(t)
    local fired
    Registry.registerEventScript("count", function() fired = fired + 1 end)
    for want, properties in pairs({[1] = {}, [2] = {temp = true}, [4] = {once = false}}) do
      fired, properties.script = 0, "count"
      rooms.enter({object("script", 360, 200, properties)})
      for _ = 1, 2 do
        rooms.walk(t, "right", 480)
        rooms.walk(t, "left", 320)
        reload()
      end
      t.eq(fired, want)
    end
  end},

  {name = "a save point talks, heals, and opens the menu that fits", run = function(t)
    local point = rooms.enter({ahead("savepoint", {text = "a", text_once = true, marker = "spawn", simple = false})})
    local away = Game:getPartyMember("carrow")
    local function use(pages, class, slot)
      away:setHealth(1)
      t.eq(rooms.talk(t), pages)
      local menu = Game.world.menu
      t.eq({menu:includes(class), menu.marker, menu.save_id}, {true, "spawn", slot})
      t.eq({Game.world.state, away:getHealth()}, {"MENU", away:getStat("health")})
      Game.world:closeMenu()
    end
    use({"a"}, SaveMenu)
    point.simple_menu = true
    use({}, SimpleSaveMenu, 1)
    Game:setLight(true)
    use({}, LightSaveMenu, 1)
    t.eq(point.interact_count, 1)
  end},

  {name = "an NPC turns to the player, and back", run = function(t)
    Registry.registerEventScript("speak", function(npc)
      Game.world:startCutscene(function(cutscene)
        cutscene:setSpeaker(npc)
        cutscene:text("a")
      end)
    end)
    for property, value in pairs({text = "a", script = "speak"}) do
      local npc = rooms.enter({ahead("npc", {actor = "marvi", [property] = value, turn = true, facing = "left", talksprite = "walk/up"})})
      t.tap("confirm")
      t.eq({npc.facing, npc.sprite.sprite, Game.world.cutscene.textbox_actor}, {"up", "walk/up", npc.actor}, property)
      rooms.read(t)
      t.eq({npc.facing, npc.sprite.sprite}, {"left", "walk"}, property)
    end

    for look, change in pairs({
      ["walk/right"] = function(npc) npc:setSprite("walk/right") end,  -- what its script has made of it stays
      walk = function(npc) npc:setAnimation({"walk/left", 0.1, false, temp = true}) end,
    }) do
      Registry.registerEventScript("change", function(npc)
        Game.world:showText("a", function() change(npc) end)
      end)
      local npc = rooms.enter({ahead("npc", {actor = "marvi", script = "change", turn = true, talksprite = "walk/up"})})
      local ended
      function npc:onTextEnd()
        ended = true
        NPC.onTextEnd(self)
      end
      t.tap("confirm")
      rooms.read(t)
      t.ticks(10)
      t.eq({npc.facing, npc.sprite.sprite, ended}, {"down", look, true})
    end
  end},

  {name = "NPCs walk their paths, but not during a cutscene", run = function(t)
    local function walker(path) return object("npc", 0, 0, {actor = "marvi", path = path, speed = 10, progress = 1.25}) end
    local round, along, stuck = rooms.enter({walker("box"), walker("line"), walker("dot")}, {rooms.layer("paths", {
      object("box", 100, 100, {}, {width = 100, height = 100}),
      object("line", 0, 50, {}, {shape = "polyline", polyline = {{x = 0, y = 0}, {x = 200, y = 0}}}),
      rooms.marker("dot", 50, 50),
    })})
    t.ticks(5)
    t.near(round.y, 150, 1e-6)
    t.near(along.x, 100, 1e-6)
    t.ticks(15)
    t.eq({round.reverse_progress, along.reverse_progress, along.facing}, {false, true, "left"})
    t.eq({stuck.x, stuck.y, stuck.progress}, {20, 20, 0.25})
    Game.world:showText("a")
    local before = round.progress
    t.ticks(3)
    t.eq(round.progress, before)
  end},

  {name = "chests and cans give once, and keep what finds no room", run = function(t)
    local function fill() repeat until not Game.inventory:addItem("amber_card") end
    for kind, y in pairs({chest = 242, cybertrash = 254}) do
      Game.inventory:clear()
      fill()
      local box = rooms.enter({object(kind, 300, y, {item = "royalpin", money = 5, setflag = kind})})
      t.ticks(6)
      t.tap("confirm")
      t.eq(box:getFlag("opened"), false, "also while the text is shown: the game may be saved or loaded again then")
      t.ok(table.concat(rooms.read(t)):find("too many"))
      t.eq({box:getFlag("opened"), box.sprite.frame, Game:getFlag(kind)}, {false, kind == "chest" and 1 or 2})
      Game.inventory:clear()
      rooms.talk(t)
      t.eq({Game.inventory:hasItem("royalpin"), Game:getFlag(kind), Game.money}, {true, true, 0})
      reload()
      t.eq(Game.world:getEvent(kind).sprite.frame, 2)
      t.eq(rooms.talk(t), kind == "chest" and {"* (The chest is empty.)"} or {"* (You dug through the trash...)", "* (And found trash!)"})
    end
    rooms.enter({object("cybertrash", 300, 254, {money = 20})})
    t.eq({rooms.talk(t)[2], Game.money}, {"* (And found $20!)", 20})
  end},

  {name = "a doorway leads to a marker or a place", run = function(t)
    rooms.register("hall", {rooms.layer("markers", {rooms.marker("door", 100, 120)})})
    for _, row in ipairs({
      {{marker = "door", x = 1, y = 1, exit_delay = 2}, {100, 120, "right", true}},
      {{x = 60, y = 80, facing = "up"}, {60, 80, "up", false}},
    }) do
      rooms.enter({object("transition", 360, 200, Utils.merge({map = "hall"}, row[1]))})
      t.tap("right", 8)
      t.waitFor(function() return Game.world.map.id == "hall" end, "the hall")
      local player = Game.world.player
      t.eq({player.x, player.y, player.facing, Game.world.door_delay > 0}, row[2])
      Game.world.door_delay = 0
    end
  end},

  {name = "a warp door offers what is known, and takes the party there", run = function(t)
    rooms.register("far hall", {rooms.layer("markers", {rooms.marker("door", 100, 120)})})
    local door = rooms.enter({object("warpdoor", 320, 282, {openflag = "mended", map1 = "secret", flag1 = "known", map2 = "room",
      name2 = "Here", map3 = "far hall", marker3 = "door"})})
    t.ok(rooms.talk(t)[1]:find("lone doorframe"))
    Game:setFlag("mended", true)
    door:updateOpen()
    t.ok(door.light)
    local function choose(key)
      rooms.talk(t)
      t.eq(Game.world.cutscene.choicebox.choices, {"Here", "Far Hall", "Cancel"})
      t.tap(key)
      t.tap("confirm")
      return rooms.read(t)
    end
    t.eq(choose("up"), {"* (You doorn't.)"})
    t.eq(choose("left"), {"* (Amazingly,[wait:5] you are already there.)"})
    t.eq(choose("right"), {"* (The door opened...)"})
    t.ticks(10)
    t.eq({Game.world.map.id, Game.world.player.x, Game.world.fader.alpha}, {"far hall", 100, 0})
  end},

  {name = "a warp door leads everywhere and back, however many places it knows", run = function(t)
    for _, id in ipairs({"a", "b", "c", "d", "e"}) do rooms.register(id, {rooms.layer("markers", {rooms.marker("spawn", 100, 120)})}) end
    for count = 0, 5 do
      for wanted = 0, count do
        local properties = {}
        for i = 1, count do properties["map" .. i] = ("abcde"):sub(i, i) end
        rooms.enter({object("warpdoor", 320, 282, properties)})
        rooms.talk(t)
        local name = wanted == 0 and "Cancel" or ("ABCDE"):sub(wanted, wanted)
        t.waitFor(function()
          local choices = Game.world.cutscene.choicebox.choices
          t.ok(#choices <= 4 and choices[#choices] == "Cancel")
          local place = Utils.getIndex(choices, name)
          t.tap(({"left", "right", "up", "down"})[place or #choices - 1])
          t.tap("confirm")
          return place
        end, name)
        rooms.read(t)
        t.eq(Game.world.map.id, wanted == 0 and "room" or name:lower())
      end
    end
  end},

  {name = "a map that changes while a warp door asks ends the talk", run = function(t)
    rooms.enter({object("warpdoor", 320, 282, {map1 = "empty"})})
    rooms.talk(t)
    Game.world:loadMap("empty")
    t.ticks(2)
    t.eq({Game.world.cutscene, Game.lock_movement, Game.world.map.id}, {nil, false, "empty"})
  end},
}
