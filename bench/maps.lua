-- What maps cost to draw. It needs the whole engine, so the case runner plays it: build/cases bench/maps.lua
-- Pixels are filled.
local aims = dofile("bench/common/aims.lua")
local rooms = dofile("tests/helpers/rooms.lua")
local object, layer = rooms.object, rooms.layer

-- Milliseconds for one drawing of the world: the best of several rounds, which a busy machine disturbs least.
local function measure(before_each)
  local canvas, best, frames = Graphics.newCanvas(), math.huge, 20
  for _ = 1, 7 do
    local began = Cases.realSeconds()
    for _ = 1, frames do
      if before_each then before_each() end
      Draw.pushCanvas(canvas, {clear = true})
      Game.world:fullDraw()
      Draw.popCanvas()
    end
    canvas:getData()  -- waits for the driver
    best = math.min(best, (Cases.realSeconds() - began) * 1000 / frames)
  end
  return best
end

local function loadTiles(width, height)
  local layers = {}
  for depth = 1, 3 do
    local data = {}
    for i = 1, width * height do data[i] = (depth == 1 or i % (depth * 2 + 1) == 0) and 1 or 0 end
    layers[depth] = {type = "tilelayer", name = "tiles", data = data}
  end
  local blocks = {tilerendersize = "grid", tiles = {{id = 0, image = "assets/sprites/world/events/push_block.png"}}}
  return rooms.load("field", layers, {width = width, height = height, tilesets = {blocks}})
end

local function crowd(objects, more_layers)
  for i = 1, 9 do table.insert(objects, object("npc", i * 60, 200 + i % 3 * 30, {actor = "marvi"})) end
  rooms.enter(objects, more_layers)
end

local function report(what, time) print(("%-44s %6.2f ms, %.2f of a tick"):format(what, time, aims.ofATick(time))) end

return {
  state = "game",

  {name = "tiles", run = function(t)
    loadTiles(16, 12)
    t.ticks()
    local screen = measure()
    report("one screen of tiles in three layers", screen)

    local map = loadTiles(500, 500)
    t.ticks()
    local large = measure()
    aims.report("drawing 500 x 500 cells against one screen", large / screen, 1.5)
    local camera = Game.world.camera
    report("500 x 500 cells, scrolling 8 pixels a frame", measure(function() camera.x = camera.x + 8 end))
    report("the same, with a setTile in each frame", measure(function() map:setTile(camera.x // 40, camera.y // 40, 1) end))
  end},

  {name = "areas", run = function(t)
    for _, kind in ipairs({"mirror", "outline", "silhouette"}) do
      local areas = {}
      for i = 1, 3 do areas[i] = object(kind, i * 210 - 200, kind == "mirror" and 0 or 120, {}, {width = 200, height = 200}) end
      crowd(areas)
      t.ticks()
      aims.report("twelve characters in three " .. kind .. " areas, in ticks", aims.ofATick(measure()), 1)
    end

    local fountain = {object("fountainfloor", 0, 200, {}, {width = 640, height = 280}), object("darkfountain", 320, 400)}
    rooms.enter({table.unpack(fountain)}, {layer("controllers", {object("fountainshadow", 0, 0)})})
    t.ticks(2)
    report("a fountain, and the party's shadows", measure())
    crowd(fountain, {layer("controllers", {object("fountainshadow", 0, 0)})})
    t.ticks(2)
    aims.report("a fountain with twelve shadows, in ticks", aims.ofATick(measure()), 1)
  end},
}
