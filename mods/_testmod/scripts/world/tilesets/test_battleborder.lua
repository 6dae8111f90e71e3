return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "test_battleborder",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 5,
  image = "../../../assets/sprites/tilesets/test_battleborder.png",
  imagewidth = 200,
  imageheight = 120,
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
  tilecount = 15,
  tiles = {}
}
