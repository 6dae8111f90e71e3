return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "schooltiles",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 9,
  image = "../../../assets/sprites/tilesets/bg_schooltiles_0.png",
  imagewidth = 360,
  imageheight = 480,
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
  tilecount = 108,
  tiles = {}
}
