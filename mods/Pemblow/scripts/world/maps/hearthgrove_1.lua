return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  orientation = "orthogonal",
  renderorder = "right-down",
  width = 16,
  height = 12,
  tilewidth = 40,
  tileheight = 40,
  nextlayerid = 2,
  nextobjectid = 1,
  properties = {},
  tilesets = {
    {
      name = "hearthgrove",
      firstgid = 1,
      filename = "../tilesets/hearthgrove.tsx"
    }
  },
  layers = {
    {
      type = "tilelayer",
      x = 0,
      y = 0,
      width = 16,
      height = 12,
      id = 1,
      name = "Слой тайлов 1",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      encoding = "lua",
      data = {
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 3, 1, 2, 1, 2, 1, 2, 1, 2, 4, 5, 6, 2, 1, 2,
        0, 16, 14, 15, 14, 15, 14, 15, 14, 15, 17, 18, 19, 15, 14, 15,
        0, 29, 27, 28, 27, 28, 27, 28, 27, 28, 30, 31, 32, 28, 27, 28,
        0, 16, 14, 15, 14, 15, 14, 15, 14, 15, 17, 18, 19, 15, 14, 15,
        0, 29, 27, 28, 27, 28, 27, 28, 27, 28, 30, 31, 32, 28, 27, 28,
        0, 16, 14, 15, 14, 15, 14, 15, 14, 15, 17, 18, 19, 15, 14, 15,
        0, 42, 40, 41, 40, 41, 40, 41, 40, 41, 43, 44, 45, 41, 40, 41,
        0, 55, 53, 54, 53, 54, 53, 54, 53, 54, 56, 57, 58, 54, 53, 54
      }
    }
  }
}
