return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "city_alley",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 11,
  image = "../../../assets/sprites/tilesets/city_alley.png",
  imagewidth = 440,
  imageheight = 400,
  objectalignment = "unspecified",
  tileoffset = {
    x = 0,
    y = 0
  },
  grid = {
    orientation = "orthogonal",
    width = 40,
    height = 40
  },
  properties = {},
  wangsets = {},
  tilecount = 110,
  tiles = {}
}
