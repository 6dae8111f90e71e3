return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "screenmeadowsDecor",
  tilewidth = 80,
  tileheight = 120,
  spacing = 0,
  margin = 0,
  columns = 0,
  objectalignment = "unspecified",
  tileoffset = {
    x = 0,
    y = 0
  },
  grid = {
    orientation = "orthogonal",
    width = 80,
    height = 120
  },
  properties = {},
  wangsets = {},
  tilecount = 1,
  tiles = {
    {
      id = 0,
      image = "../../../assets/sprites/tilesets/screenmeadows_mush.png",
      width = 80,
      height = 120
    }
  }
}
