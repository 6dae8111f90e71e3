return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  orientation = "orthogonal",
  renderorder = "right-down",
  width = 8,
  height = 6,
  tilewidth = 8,
  tileheight = 8,
  nextlayerid = 6,
  nextobjectid = 4,
  properties = {},
  tilesets = {
    {
      name = "letters",
      firstgid = 1,
      filename = "../tilesets/letters.tsx"
    },
    {
      name = "towers",
      firstgid = 7,
      tilewidth = 16,
      tileheight = 24,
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
        width = 16,
        height = 24
      },
      properties = {},
      wangsets = {},
      tilecount = 1,
      tiles = {
        {
          id = 2,
          image = "../../../assets/sprites/tower.png",
          width = 16,
          height = 24
        }
      }
    }
  },
  layers = {
    {
      type = "tilelayer",
      x = 0,
      y = 0,
      width = 8,
      height = 6,
      id = 1,
      name = "floor",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      encoding = "lua",
      data = {
        1, 536870913, 1073741825, 1610612737, 2147483649, 2684354561, 3221225473, 3758096385,
        1, 2, 3, 4, 5, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0,
        9, 0, 2147483657, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0
      }
    },
    {
      type = "group",
      id = 2,
      name = "raised",
      visible = true,
      opacity = 1,
      offsetx = 3,
      offsety = 1,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      layers = {
        {
          type = "tilelayer",
          x = 0,
          y = 0,
          width = 8,
          height = 6,
          id = 3,
          name = "decal",
          visible = true,
          opacity = 1,
          offsetx = 1,
          offsety = 2,
          parallaxx = 1,
          parallaxy = 1,
          properties = {},
          encoding = "lua",
          data = {
            0, 0, 0, 0, 0, 0, 0, 0,
            0, 0, 0, 0, 2, 0, 3, 0,
            0, 0, 0, 0, 0, 0, 0, 0,
            0, 0, 0, 0, 0, 0, 0, 0,
            0, 0, 0, 0, 0, 0, 0, 0,
            0, 0, 0, 0, 0, 0, 0, 0
          }
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 4,
      name = "objects",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      objects = {
        {
          id = 1,
          name = "",
          type = "",
          shape = "rectangle",
          x = 32,
          y = 40,
          width = 16,
          height = 16,
          rotation = 0,
          gid = 2147483650,
          visible = true,
          properties = {}
        },
        {
          id = 2,
          name = "",
          type = "",
          shape = "rectangle",
          x = 52,
          y = 24,
          width = 16,
          height = 8,
          rotation = 90,
          gid = 4,
          visible = true,
          properties = {}
        },
        {
          id = 3,
          name = "",
          type = "",
          shape = "rectangle",
          x = 0,
          y = 48,
          width = 8,
          height = 8,
          rotation = 0,
          gid = 1073741829,
          visible = true,
          properties = {}
        }
      }
    }
  }
}
