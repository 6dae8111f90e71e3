local rooms = dofile("tests/helpers/rooms.lua")
local object, layer = rooms.object, rooms.layer

local function logged(t, text) return table.concat(t.log(), "\n"):find(text, 1, true) ~= nil end

return {
  state = "game",
  blind = true,

  {name = "flags and conditions decide whether an object loads", run = function(t)
    for _, row in ipairs({
      {{}, {["#room#12:dont_load"] = true}, false},
      {{uid = "gate"}, {["#room#12:dont_load"] = true}, true},
      {{uid = "gate"}, {["gate:dont_load"] = true}, false},
      {{uid = 7.0}, {["7:dont_load"] = true}, false},
      {{flagcheck = "plot"}, {plot = 0}, false},
      {{flagcheck = "plot"}, {plot = 2}, true},
      {{flagcheck = "!plot"}, {}, true},
      {{flagcheck = "!plot"}, {["#room#12:plot"] = true}, false},
      {{flagcheck = "plot", flagvalue = 2}, {plot = 2}, true},
      {{flagcheck = "plot", flagvalue = 2}, {plot = "2"}, false},
      {{cond = "plot > 1 and Game.chapter == 2", flagcheck = "never"}, {plot = 2}, true},
      {{cond = "plot > 1"}, {plot = 2, ["#room#12:plot"] = 1}, false},
      {{cond = "unheard_of"}, {}, false},
    }) do
      Game.flags = row[2]
      local made = rooms.enter({object("interactable", 0, 0, row[1], {id = 12})})
      t.eq(made ~= nil, row[3], Utils.dump(row))
      t.ok(Game.world.map:getShape(12), "it stays a shape")
    end
  end},

  {name = "the mod, the registry, libraries and the engine are asked in this order", run = function(t)
    local function maker(who)
      return function(record)
        local event = Event(record)
        event.who = who
        return event
      end
    end
    local function who(kind)
      local made = rooms.enter({object("named", 0, 0, {}, {type = kind})})
      return made and (made.who or made.id)
    end
    t.eq(who("chest"), "chest")
    Mod.info.lib_order, Mod.libs = {"kit"}, {kit = {Events = {chest = maker("library")}}}
    t.eq(who("chest"), "library")
    Registry.registerEvent("chest", maker("registry"))
    t.eq(who("chest"), "registry")
    Mod.Events = {chest = maker("mod's table")}
    t.eq(who("chest"), "mod's table")
    function Mod:loadObject(_, kind) return kind == "chest" end
    t.eq(who("chest"), nil)
    t.eq(who("Chest"), "chest", "only the engine ignores the letters' case")
    t.eq(who("unknown"), nil)

    SlideArea = Class(SlideArea, "mine")
    t.eq(who("slidearea"), "mine")
  end},

  {name = "objects are measured, placed, found and forgotten", run = function(t)
    local corners = {{x = 0, y = 0}, {x = -40, y = 0}, {x = -40, y = 40}}
    local record = object("interactable", 200, 100, {}, {id = 40, shape = "polygon", polygon = corners, width = 0, height = 0})
    local map = rooms.load("room", {layer("objects", {record}, {offsety = 8}), layer("controllers", {
      object("fountainshadow", 0, 0, {}, {id = 3})})})
    local event = map:getEvent("interactable")
    t.eq({record.width, record.height, record.center_x, record.center_y}, {40, 40, 180, 120})
    t.eq({event.x, event.y, event.layer, event.data, event:getUniqueID()}, {200, 108, 0.1, record, "#room#40"})
    t.ok(event.collider:includes(PolygonCollider))
    t.eq(map:getEvent(3).parent, Game.world.controller_parent)
    t.eq({event:clone().object_id, event:clone().object_id}, {41, 42})

    event:remove()
    t.ticks()
    t.eq({map:getEvent(40), map:getEvents("interactable"), #map:getEvents(), event.world}, {nil, {}, 2})
  end},

  {name = "who has left the world isn't among the map's events", run = function(t)
    local kinds = {npc = {actor = "marvi"}, enemy = {actor = "marvi"}, sprite = {texture = "player/heart"}, interactable = {}}
    local objects = {}
    for kind, properties in pairs(kinds) do
      for _ = 1, 2 do table.insert(objects, object(kind, 500, 300, properties)) end
    end
    local map = rooms.load("room", {layer("objects", objects)})
    local signs = map:getEvents("interactable")
    for kind in pairs(kinds) do
      for left = 1, 0, -1 do
        map:getEvents(kind)[1]:remove()
        t.eq(#map:getEvents(kind), left, kind)
      end
    end
    t.ticks()
    t.eq(#signs, 0, "a list that a script has kept")
    Game.world:addChild(map:getEvent("npc"))
    t.eq(#map:getEvents("npc"), 1, "somebody comes back")
  end},

  {name = "an event's first sprite gives it its box, and without an id it remembers nothing", run = function(t)
    local event = Event(1, 2, 3, 4)
    t.fails(function() event:flash() end, "no sprite")
    event:setSprite("world/events/push_block")
    event:setSprite("world/events/shortcut_door")
    t.eq({event.collider.width, event.width, event.height}, {40, 72, 98})
    event:setFlag("seen", true)
    t.eq({event:getFlag("seen", 5), event:addFlag("seen")}, {5})
    t.eq({event.onInteract, event.onCollide, event.onEnter, event.onExit}, {})
  end},

  {name = "a mistake in a property names the map and the object", run = function(t)
    for _, row in ipairs({
      {"npc", {actor = "tolan", speed = "fast"}, ': the property "speed" must be a number, not the text "fast"'},
      {"npc", {}, ': it needs the property "actor"'},
      {"enemy", {actor = "nobody"}, ': Attempt to create non existent actor "nobody"'},
      {"npc", {actor = "tolna"}, ': Attempt to create non existent actor "tolna". Did you mean "tolan"?'},
      {"chest", {item = {id = 3}}, ': the property "item" must be a text, not'},
      {"hideparty", {alpha = "half"}, ': the property "alpha" must be a number'},
      {"script", {cond = "plot >"}, ", cond:1:"},
    }) do
      t.fails(function() rooms.enter({object(row[1], 0, 0, row[2], {id = 5})}) end, ('Map "room", object 5 (%s)%s'):format(row[1], row[3]))
    end

    rooms.register("hall", {layer("markers", {rooms.marker("door", 0, 0)})})
    Registry.registerWorldCutscene("town", {hello = function() end})
    rooms.enter({object("transition", 0, 0, {map = "hall", marker = "door"}), object("script", 0, 0, {cutscene = "town.hello"})})
    t.ok(not logged(t, "which is no"), "what is there passes")
    rooms.enter({object("spot", 0, 0, {}), object("ncp", 0, 0, {actor = "tolan"})})
    t.ok(logged(t, 'no kind of object "ncp"') and not logged(t, '"spot"'), "a bare shape is no mistake")
    rooms.enter({object("savepiont", 0, 0, {}), object("chest2", 0, 0, {})})
    t.ok(logged(t, 'left out. Did you mean "savepoint"?') and not logged(t, '"chest2"'), "unless it is nearly a kind")
    t.fails(function() Game.world:startCutscene("twon", "hello") end, 'twon.hello. Did you mean "town.hello"?')
    for _, row in ipairs({
      {"transition", {map = "hall", marker = "dor"}, '"marker" is "dor", which is no marker of the map "hall". Did you mean "door"?'},
      {"warpdoor", {map1 = "hall", map2 = "hal"}, '"map2" is "hal", which is no map'},
      {"npc", {actor = "tolan", path = "round"}, '"path" is "round", which is no path'},
      {"chest", {item = "swrod"}, '"item" is "swrod", which is no item'},
      {"script", {cutscene = "town.helo"}, '"cutscene" is "town.helo", which is no cutscene. Did you mean "town.hello"?'},
      {"script", {cutscene = "town"}, '"cutscene" is "town", which is no cutscene. Did you mean "town.hello"?'},
      {"script", {cutscne = "town.hello"}, '"cutscne" is not one of the engine\'s. Did you mean "cutscene"?'},
      {"savepoint", {marker = "here"}, '"marker" is "here", which is no marker'},
      {"interactable", {solid = "false"}, '"solid" must be true or false'},
    }) do
      rooms.enter({object(row[1], 0, 0, row[2], {id = 5})})
      t.ok(logged(t, ('Map "room", object 5 (%s): the property %s'):format(row[1], row[3])), row[3])
    end
  end},
}
