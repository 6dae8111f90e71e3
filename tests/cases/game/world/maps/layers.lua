local rooms = dofile("tests/helpers/rooms.lua")
local object, layer = rooms.object, rooms.layer

local function tiles(name, fields) return Utils.merge({type = "tilelayer", name = name}, fields or {}) end

return {
  state = "game",
  blind = true,

  {name = "the layer that the party walks on", run = function(t)
    local rows = {
      {{}, 1},
      {{"collision", "markers"}, 0.2},
      {{"collision", "objects", "paths"}, 0.2},
      {{"collision", "paths"}, 0.2},
      {{"objects", "paths", "paths", "Markers", "objects_high"}, 0.5},
      {{"objects", "markers", "paths", "Objects_Party", "objects"}, 0.4},
      {{"objects_party", "objects_a!", "objects_b!", "markers"}, 0.3},
    }
    for below = 0, 12 do  -- a tie goes up, at whatever depth
      local names = {}
      for i = 1, below do names[i] = "paths" end
      table.insert(rows, {Utils.merge(names, {"objects_low", "markers", "objects_high"}), (below + 3) / 10})
    end
    for _, row in ipairs(rows) do
      local layers = {}
      for i, name in ipairs(row[1]) do layers[i] = layer(name, {}, {properties = {spawn = name:sub(-1) == "!"}}) end
      local map = rooms.load("room", layers)
      t.near(map.object_layer, row[2], 1e-9, table.concat(row[1], " "))
      t.near(map.battle_fader_layer, row[2] - 0.05, 1e-9)
      t.eq(Game.world.player.layer, map.object_layer)
    end
  end},

  {name = "groups pass on their offset and parallax, and battle borders lie over the fader", run = function(t)
    local inner = tiles("hills", {offsetx = 5, offsety = 5, parallaxx = 0.5})
    local group = {type = "group", name = "far", offsetx = 10, offsety = 20, parallaxx = 0.5, layers = {inner}}
    for _ = 1, 2 do
      local map = rooms.load("room", {group, tiles("BattleBorder"), layer("objects"), tiles("roof")})
      local hills = map:getTileLayer("hills")
      t.eq({hills.x, hills.y, hills.parallax_x, hills.parallax_y, hills.layer}, {15, 25, 0.25, 1, 0.1})
      t.eq(map.battle_borders, {map:getTileLayer("BattleBorder")})
      t.near(map.battle_fader_layer, 0.15, 1e-9)
      t.eq(map.tile_layer, 0.1)
    end
  end},

  {name = "markers, paths and walls move with their layers, each time by as much", run = function(t)
    local points = {{x = 0, y = 0}, {x = 30, y = 0}, {x = 30, y = 40}}
    local wall, pond = object("wall", 0, 0), object("pond", 0, 0, {}, {shape = "ellipse"})
    local layers = {
      layer("markers", {object("well", 100, 100)}, {offsety = 40}),
      layer("Collision", {wall, pond}, {offsetx = 7}),
      layer("paths", {
        object("ring", 100, 100, {}, {shape = "ellipse", width = 80}),
        object("box", 0, 0, {}, {height = 20}),
        object("line", 1, 2, {}, {shape = "polyline", polyline = points}),
        object("loop", 1, 2, {}, {shape = "polygon", polygon = points}),
        rooms.marker("dot", 5, 5),
      }, {offsetx = 10}),
    }
    for _ = 1, 2 do
      local map = rooms.load("room", layers)
      t.eq({map:getMarker("well")}, {120, 160})
      t.eq({map:getMarker("nowhere")}, {320, 240})
      t.eq(map:getPath("ring"), {shape = "ellipse", x = 150, y = 120, rx = 40, ry = 20, length = 60 * math.pi, closed = true})
      for name, want in pairs({box = {5, 120, true}, line = {3, 70}, loop = {4, 120, true}, dot = {0, 0, true}}) do
        local path = map:getPath(name)
        t.eq({#path.points, path.length, path.closed}, want, name)
      end
      t.eq(map:getPath("line").points[3], {x = 41, y = 42})
      t.eq(map.collision, {map:getHitbox("wall")})
      t.eq(map:getHitbox(wall.id).x, 7)
      t.eq(map:getShape("pond"), pond)
      t.eq({#map:getShapes("coll"), #map:getShapes("Coll"), #map:getShapes()}, {2, 0, 8})
    end
    local stone = Game.world:spawnObject(Object())
    stone:slideTo("well", 0.1)
    t.ticks(5)
    t.eq({stone:getPosition()}, {120, 160})
  end},

  {name = "a picture as a layer", run = function(t)
    local sky = {type = "imagelayer", name = "sky", image = "assets/sprites/player/heart.png", opacity = 0.5, repeatx = true,
      parallaxx = 0.5, tintcolor = {255, 0, 51}, properties = {speedx = 2, scalex = 3}}
    local sprite = rooms.load("room", {sky}):getImageLayer("sky")
    t.ticks(2)
    t.eq({sprite.texture_path, sprite.x, sprite.parallax_y, sprite.scale_x, sprite.scale_y}, {"player/heart", 4, 0.5, 3, 1})
    t.eq({sprite:getColor()}, {1, 0, 0.2, 0.5})
    t.eq({sprite.wrap_texture_x, sprite.wrap_texture_y}, {true, false})
  end},

  {name = "a mod takes a layer over", run = function(t)
    function Mod:loadLayer(_, record) return record.name == "mine" end
    local map = rooms.load("room", {tiles("mine"), tiles("floor")})
    t.eq({#map.tile_layers, map.layers.mine, map:getTileLayer().name}, {1, 0.1, "floor"})
  end},

  {name = "what the engine can't read is named, with the setting to change", run = function(t)
    local function from(place, tileset)  -- a map's file, and the path that the editor wrote into it
      return {full_path = Mod.info.path .. "/scripts/world/maps/" .. place, tilesets = {{filename = tileset}}}
    end
    for _, row in ipairs({
      {{tiles("floor", {encoding = "base64", data = "AAAA"})}, 'Map "room", layer "floor": its tiles are packed as base64'},
      {{tiles("floor", {chunks = {}})}, 'Map "room", layer "floor": the map is infinite'},
      {{{type = "imagelayer", name = "sky", image = "../sky.png"}}, 'Invalid image location for layer sky. Map "room"'},
      {{}, 'Failed to load map "room", tileset not found: "../tilesets/gone.tsx". Export the tileset',
        from("room", "../tilesets/gone.tsx")},
      {{}, "If the map was moved, export it again", from("room/data", "../tilesets/stone.tsx")},
      {{}, "If the map was moved, export it again", from("room", "../../tilesets/stone.tsx")},
      {{}, "Could not load tileset texture: gone [", {tilesets = {{image = "assets/sprites/gone.png"}}}},
      {{}, 'Map "room": the property "music" must be a text, not', {properties = {music = true}}},
    }) do
      t.fails(function() rooms.load("room", row[1], row[3]) end, row[2])
    end
  end},

  {name = "a map from a bare record keeps its flags under the record's id", run = function(t)
    local map = Map(Game.world, {id = "bare", properties = {light = true}})
    t.eq(map:addFlag("visits"), 1)
    t.eq(Game:getFlag("#bare:visits"), 1)
    t.eq({map:getBorder(true), (map:getBorder(false))}, {"leaves"})
  end},
}
