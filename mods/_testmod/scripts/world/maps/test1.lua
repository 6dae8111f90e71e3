return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  orientation = "orthogonal",
  renderorder = "right-down",
  width = 32,
  height = 24,
  tilewidth = 40,
  tileheight = 40,
  nextlayerid = 5,
  nextobjectid = 14,
  properties = {},
  tilesets = {
    {
      name = "alley",
      firstgid = 1,
      filename = "../tilesets/alley.tsx"
    }
  },
  layers = {
    {
      type = "tilelayer",
      x = 0,
      y = 0,
      width = 32,
      height = 24,
      id = 1,
      name = "Tile Layer 1",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      encoding = "lua",
      data = {
        57, 57, 57, 57, 57, 57, 57, 57, 57, 60, 57, 60, 57, 57, 58, 58, 58, 58, 58, 58, 58, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57,
        57, 57, 57, 4, 48, 49, 50, 9, 46, 47, 8, 5, 6, 58, 57, 57, 57, 60, 57, 57, 57, 60, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57,
        58, 58, 58, 19, 63, 64, 65, 24, 61, 62, 23, 20, 21, 4, 51, 52, 53, 7, 14, 15, 5, 54, 55, 56, 9, 6, 57, 57, 58, 58, 58, 58,
        57, 57, 57, 34, 78, 79, 80, 39, 76, 77, 38, 35, 36, 19, 66, 67, 68, 22, 29, 30, 20, 69, 70, 71, 24, 21, 58, 58, 57, 57, 57, 57,
        57, 60, 57, 1, 2, 2, 2, 2, 2, 2, 2, 2, 3, 34, 81, 82, 83, 37, 44, 45, 35, 84, 85, 86, 39, 36, 57, 57, 57, 57, 57, 57,
        57, 57, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 17, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 3, 57, 57, 57, 57, 57, 57,
        58, 58, 58, 16, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 59, 58, 58, 58, 58,
        57, 57, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 17, 32, 32, 32, 32, 32, 32, 32, 32, 32, 17, 17, 17, 18, 58, 58, 57, 60, 57, 57,
        57, 59, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 58, 58, 58, 58, 58, 58, 58, 57, 16, 17, 17, 18, 57, 57, 57, 57, 57, 57,
        57, 57, 57, 31, 32, 32, 32, 32, 32, 32, 32, 32, 33, 58, 60, 57, 57, 57, 57, 57, 57, 57, 16, 17, 17, 18, 57, 57, 57, 57, 57, 57,
        58, 58, 58, 58, 58, 58, 58, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57, 57, 59, 60, 16, 17, 17, 18, 57, 57, 58, 58, 58, 58,
        57, 57, 60, 57, 57, 59, 57, 57, 57, 57, 57, 57, 57, 57, 59, 57, 57, 57, 57, 4, 5, 6, 16, 17, 17, 18, 4, 9, 6, 57, 57, 57,
        59, 57, 57, 57, 59, 60, 57, 57, 57, 57, 57, 57, 57, 57, 58, 58, 58, 58, 58, 19, 20, 21, 16, 17, 17, 18, 19, 24, 21, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 60, 57, 57, 34, 35, 36, 16, 17, 17, 18, 34, 39, 36, 57, 59, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 60, 57, 1, 2, 2, 17, 17, 17, 17, 2, 2, 3, 58, 58, 58,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 57, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 58, 58, 58, 58, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 57, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 59, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 58, 58, 58,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 60, 57, 57, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 60, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 58, 58, 58, 58, 16, 17, 17, 17, 17, 17, 17, 17, 17, 18, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 57, 57, 31, 32, 32, 32, 32, 32, 32, 32, 32, 33, 57, 57, 57,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 57, 60, 59, 57, 57, 57, 57, 57, 57, 57, 57, 58, 58, 58, 58,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 57, 57, 57, 57, 57, 57, 58, 58, 58, 58, 58, 58, 58, 57, 57, 57, 57
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 2,
      name = "ref",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      objects = {
        {
          id = 7,
          name = "",
          type = "",
          shape = "rectangle",
          x = 0,
          y = 0,
          width = 640,
          height = 480,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 8,
          name = "",
          type = "",
          shape = "rectangle",
          x = 640,
          y = 480,
          width = 640,
          height = 480,
          rotation = 0,
          visible = true,
          properties = {}
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 3,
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
          name = "cameratarget",
          type = "",
          shape = "rectangle",
          x = 120,
          y = 160,
          width = 400,
          height = 240,
          rotation = 0,
          visible = true,
          properties = {
            ["marker"] = "target1",
            ["time"] = 0.66
          }
        },
        {
          id = 10,
          name = "cameratarget",
          type = "",
          shape = "rectangle",
          x = 760,
          y = 512,
          width = 400,
          height = 368,
          rotation = 0,
          visible = true,
          properties = {
            ["marker"] = "target2"
          }
        },
        {
          id = 11,
          name = "cameratarget",
          type = "",
          shape = "rectangle",
          x = 716,
          y = 100,
          width = 482,
          height = 357,
          rotation = 0,
          visible = true,
          properties = {
            ["lockx"] = false,
            ["marker"] = "target3"
          }
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 4,
      name = "markers",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      objects = {
        {
          id = 4,
          name = "target1",
          type = "",
          shape = "point",
          x = 320,
          y = 240,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 9,
          name = "target2",
          type = "",
          shape = "point",
          x = 960,
          y = 720,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 12,
          name = "target3",
          type = "",
          shape = "point",
          x = 960,
          y = 240,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 13,
          name = "spawn",
          type = "",
          shape = "point",
          x = 320,
          y = 280,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        }
      }
    }
  }
}
