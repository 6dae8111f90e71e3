return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "letters",
  tilewidth = 8,
  tileheight = 8,
  spacing = 1,
  margin = 2,
  columns = 3,
  image = "../../../assets/sprites/letters.png",
  imagewidth = 30,
  imageheight = 21,
  objectalignment = "unspecified",
  tileoffset = {
    x = 0,
    y = 0
  },
  grid = {
    orientation = "orthogonal",
    width = 8,
    height = 8
  },
  properties = {},
  wangsets = {},
  tilecount = 6,
  tiles = {
    {
      id = 5,
      animation = {
        {
          tileid = 5,
          duration = 1000
        },
        {
          tileid = 3,
          duration = 1000
        },
        {
          tileid = 4,
          duration = 1000
        }
      }
    }
  }
}
