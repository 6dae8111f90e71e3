-- The record of a room of one screen, as the map editor would export it. It is open to the left and to the right.
local properties, objects = ...

local rows, tiles = {0, 23, 23, 27, 7, 11, 11, 11, 11, 15, 0, 0}, {}
for _, tile in ipairs(rows) do
  for _ = 1, 16 do table.insert(tiles, tile) end
end
local function marker(name, x) return {name = name, shape = "point", x = x, y = 300} end
local function wall(y) return {shape = "rectangle", x = 0, y = y, width = 640, height = 40} end
for id, object in ipairs(objects) do object.id = id end

return {
  width = 16, height = 12, tilewidth = 40, tileheight = 40,
  properties = properties,
  tilesets = {{name = "castle", firstgid = 1, tilecount = 40, columns = 4, image = "../../../assets/sprites/tilesets/castle.png"}},
  layers = {
    {type = "tilelayer", name = "tiles", width = 16, height = 12, data = tiles},
    {type = "objectgroup", name = "collision", objects = {wall(120), wall(400)}},
    {type = "objectgroup", name = "objects", objects = objects},
    {type = "objectgroup", name = "markers", objects = {marker("spawn", 100), marker("middle", 320), marker("east", 540)}},
  },
}
