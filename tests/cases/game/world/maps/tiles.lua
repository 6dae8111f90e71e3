local rooms = dofile("tests/helpers/rooms.lua")

local letters = {name = "letters", firstgid = 1, filename = "scripts/world/tilesets/letters.tsx"}
local tower = {name = "towers", tilecount = 1, tiles = {{id = 7, image = "assets/sprites/tower.png"}}}
local flipped = 1 << 31

local function pictureOf(width, height, draw)
  local canvas = Graphics.newCanvas(width, height)
  Draw.pushCanvas(canvas, {clear = true})
  Draw.setColor(1, 1, 1, 1)
  draw()
  Draw.popCanvas()
  return canvas:getData()
end

local function samePixels(t, got, want, what)
  for y = 0, got:getHeight() - 1 do
    for x = 0, got:getWidth() - 1 do t.eq({got:getPixel(x, y)}, {want:getPixel(x, y)}, ("%s at %d, %d"):format(what, x, y)) end
  end
end

-- Cells of 8 pixels, all showing the first letter.
local function loadField(side)
  local data = {}
  for i = 1, side * side do data[i] = 1 end
  local map = rooms.load("field", {{type = "tilelayer", name = "floor", data = data}},
    {width = side, height = side, tilewidth = 8, tileheight = 8, tilesets = {letters, tower}})
  return map, map:getTileLayer()
end

return {
  mod = "atlas",
  state = "game",

  -- sampler.png is the editor's own picture: every flip, margin and spacing, large tiles, offsets, turned objects.
  {name = "a map from the editor looks as it does there, also after the window has changed", run = function(t)
    Game.world:loadMap("sampler")
    local function draw()
      for _, layer in ipairs(Game.world.map.tile_layers) do layer:fullDraw() end
      for _, event in ipairs(Game.world.map.events) do event:fullDraw() end
    end
    samePixels(t, pictureOf(64, 48, draw), Assets.getTextureData("sampler"), "at first")
    Vantora.Config.windowScale = 2
    Vantora.resetWindow()
    t.ticks()
    local afterwards = pictureOf(64, 48, draw)
    Vantora.Config.windowScale = 1
    Vantora.resetWindow()
    samePixels(t, afterwards, Assets.getTextureData("sampler"), "afterwards")
  end},

  {name = "gids, names and cells", run = function(t)
    local map = loadField(4)
    local set, towers = map.tilesets[1], map.tilesets[2]
    t.eq({map:getTileset("towers")}, {towers, 7})
    t.eq({towers.id_count, map.max_gid}, {8, 14})
    for gid, want in pairs({[0] = {nil, 0}, [6] = {set, 5}, [14 | flipped] = {towers, 7}, [15] = {nil, 0}}) do
      t.eq({map:getTileset(gid)}, want, "gid " .. gid)
    end

    local top = map:addTileLayer()
    top.name = "top"
    map:setTile(1, 2, "letters", 2, 1)
    map:setTile(1, 2, 3 | flipped, "top")
    t.eq({map:getTile(1, 2)}, {set, 5})
    t.eq({top.tile_data[10], map:getTile(1, 2, "top")}, {3 | flipped, set, 2})

    map:setTile(4, 0, 2)
    map:setTile(0, 0, 2, "missing")
    t.eq({map:getTile(0, 1)}, {set, 0}, "the next row is untouched")
    t.eq({map:getTile(4, 0)}, {nil, 0})
    local log = table.concat(t.log(), "\n")
    t.ok(log:find("lies outside") and log:find('no tile layer "missing"'))
  end},

  {name = "what other versions of the editor write: an export's name, gaps between tilesets, `class` for `type`", run = function(t)
    local exported = {firstgid = 3, filename = "../elsewhere/letters.tsx", exportfilename = "scripts/world/tilesets/letters.lua"}
    local chest = rooms.object("gift", 80, 40, {}, {class = "chest"})
    chest.type = nil
    local map = rooms.load("room", {rooms.layer("objects", {chest})}, {tilesets = {exported, Utils.merge({firstgid = 20}, tower)}})
    local set, towers = Registry.getTileset("letters"), map.tilesets[2]
    for gid, want in pairs({[2] = {nil, 0}, [3] = {set, 0}, [8] = {set, 5}, [19] = {set, 16}, [27] = {towers, 7}}) do
      t.eq({map:getTileset(gid)}, want, "gid " .. gid)
    end
    t.ok(map:getEvent(chest.id):includes(TreasureChest))
  end},

  {name = "an animation follows the engine's clock, over the layer's still picture", run = function(t)
    local map, floor = loadField(1)
    map:setTile(0, 0, 6)
    local set, before = map.tilesets[1], RUNTIME
    for time, frame in pairs({[0] = 5, [1.5] = 3, [2.5] = 4, [3] = 5}) do
      RUNTIME = time
      local still = pictureOf(8, 8, function() Draw.draw(set.texture, set.quads[frame]) end)
      samePixels(t, pictureOf(8, 8, function() floor:fullDraw() end), still, "second " .. time)
    end
    RUNTIME = before
  end},

  {name = "a large layer is painted where it is seen, and again only where it changed", run = function(t)
    local map, floor = loadField(500)
    local painted = 0
    Utils.hook(Tileset, "drawGridTile", function(original, ...)
      painted = painted + 1
      original(...)
    end)
    local function view(draw)  -- around a corner where four blocks meet
      return pictureOf(48, 48, function()
        Graphics.translate(24 - 512, 24 - 512)
        draw()
      end)
    end
    local function cost()
      painted = 0
      view(function() floor:fullDraw() end)
      return painted
    end
    local four_blocks = cost()
    t.ok(four_blocks < 4 * 80 * 80)
    t.eq(cost(), 0)
    map:setTile(10, 10, 2)
    t.eq(floor.drawn, false)
    t.ok(Utils.between(cost(), 0, four_blocks / 3))
    floor.drawn = false
    t.eq(cost(), four_blocks)

    for y = 61, 66 do
      for x = 61, 66 do map:setTile(x, y, 0) end
    end
    cost()
    map:setTile(63, 64, "towers", 7)  -- it reaches into all four
    samePixels(t, view(function() floor:fullDraw() end),
      view(function() Draw.draw(Assets.getTexture("tower"), 63 * 8, 65 * 8 - 24) end), "the tower")
  end},

  {name = "tiles as objects, and tilesets that lack something", run = function(t)
    local function tile(name, gid, properties) return rooms.object(name, 100, 200, properties, {gid = gid}) end
    local strip = {name = "strip", image = "assets/sprites/letters.png", tilecount = 2, tilewidth = 8, tileheight = 8}
    local map = rooms.load("room", {rooms.layer("objects", {
      tile("npc", 1, {actor = "tolan"}), tile("interactable", 2, {usetile = true}), tile("lost", 99), tile("blank", 3),
    })}, {tilesets = {strip, tower}})
    t.ticks()
    t.eq({map.tilesets[1].quads[1]:getViewport()}, {0, 8, 8, 8}, "no columns count as one")
    t.eq({map:getEvent("npc"):getPosition()}, {120, 200})
    local sign = map:getEvent("interactable")
    t.eq({sign:getRelativePos(0, 0)}, {100, 160})
    t.eq({sign.children[1]:getRelativePos(0, 0, Game.world)}, {100, 160})
    t.eq(map:getEvent("lost"), nil)
    t.ok(table.concat(t.log()):find("(lost): its tile is in none", 1, true))
    t.ok(map:getEvent("blank"):includes(TileObject))
  end},
}
