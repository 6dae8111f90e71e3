return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "Merry Playhouse",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 13,
  image = "../../../assets/sprites/tilesets/merry playhouse.png",
  imagewidth = 520,
  imageheight = 720,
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
  tilecount = 234,
  tiles = {}
}
