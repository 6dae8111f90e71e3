return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "abandoned_scene",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 1,
  image = "../../../assets/sprites/tilesets/abandoned_scene.png",
  imagewidth = 40,
  imageheight = 40,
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
  tilecount = 1,
  tiles = {}
}
