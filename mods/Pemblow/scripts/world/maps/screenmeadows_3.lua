return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  orientation = "orthogonal",
  renderorder = "right-down",
  width = 27,
  height = 24,
  tilewidth = 40,
  tileheight = 40,
  nextlayerid = 13,
  nextobjectid = 64,
  backgroundcolor = { 241, 89, 40 },
  properties = {
    ["music"] = "screenmeadows",
    ["name"] = "Screenmeadows - Entrance"
  },
  tilesets = {
    {
      name = "screenmeadows",
      firstgid = 1,
      tilewidth = 40,
      tileheight = 40,
      spacing = 0,
      margin = 0,
      columns = 13,
      image = "../../../assets/sprites/tilesets/screenmeadows.png",
      imagewidth = 520,
      imageheight = 760,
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
      tilecount = 247,
      tiles = {
        {
          id = 79,
          animation = {
            {
              tileid = 79,
              duration = 200
            },
            {
              tileid = 83,
              duration = 200
            },
            {
              tileid = 87,
              duration = 200
            },
            {
              tileid = 109,
              duration = 200
            }
          }
        },
        {
          id = 80,
          animation = {
            {
              tileid = 80,
              duration = 200
            },
            {
              tileid = 84,
              duration = 200
            },
            {
              tileid = 88,
              duration = 200
            },
            {
              tileid = 110,
              duration = 200
            }
          }
        },
        {
          id = 81,
          animation = {
            {
              tileid = 81,
              duration = 200
            },
            {
              tileid = 85,
              duration = 200
            },
            {
              tileid = 89,
              duration = 200
            },
            {
              tileid = 111,
              duration = 200
            }
          }
        },
        {
          id = 82,
          animation = {
            {
              tileid = 82,
              duration = 200
            },
            {
              tileid = 86,
              duration = 200
            },
            {
              tileid = 90,
              duration = 200
            },
            {
              tileid = 112,
              duration = 200
            }
          }
        },
        {
          id = 92,
          animation = {
            {
              tileid = 92,
              duration = 200
            },
            {
              tileid = 96,
              duration = 200
            },
            {
              tileid = 100,
              duration = 200
            },
            {
              tileid = 122,
              duration = 200
            }
          }
        },
        {
          id = 93,
          animation = {
            {
              tileid = 93,
              duration = 200
            },
            {
              tileid = 97,
              duration = 200
            },
            {
              tileid = 101,
              duration = 200
            },
            {
              tileid = 123,
              duration = 200
            }
          }
        },
        {
          id = 94,
          animation = {
            {
              tileid = 94,
              duration = 200
            },
            {
              tileid = 98,
              duration = 200
            },
            {
              tileid = 102,
              duration = 200
            },
            {
              tileid = 124,
              duration = 200
            }
          }
        },
        {
          id = 95,
          animation = {
            {
              tileid = 95,
              duration = 200
            },
            {
              tileid = 99,
              duration = 200
            },
            {
              tileid = 103,
              duration = 200
            },
            {
              tileid = 125,
              duration = 200
            }
          }
        }
      }
    },
    {
      name = "screenmeadowsDecor",
      firstgid = 248,
      filename = "../tilesets/screenmeadowsDecor.tsx"
    }
  },
  layers = {
    {
      type = "imagelayer",
      image = "../../../assets/sprites/tilesets/parallax/screenmeadow_frames.png",
      id = 7,
      name = "frames",
      visible = true,
      opacity = 1,
      offsetx = 840,
      offsety = 40,
      parallaxx = 0.1,
      parallaxy = 0.1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 1
      }
    },
    {
      type = "imagelayer",
      image = "../../../assets/sprites/tilesets/parallax/screenmeadow_nightsky.png",
      id = 5,
      name = "nightsky",
      visible = true,
      opacity = 1,
      offsetx = 320,
      offsety = -40,
      parallaxx = 0.25,
      parallaxy = 0.25,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 0.5
      }
    },
    {
      type = "imagelayer",
      image = "../../../assets/sprites/tilesets/parallax/screenmeadow_sky.png",
      id = 4,
      name = "sky",
      visible = true,
      opacity = 1,
      offsetx = -120,
      offsety = 200,
      parallaxx = 0.5,
      parallaxy = 0.5,
      repeatx = true,
      repeaty = false,
      properties = {}
    },
    {
      type = "tilelayer",
      x = 0,
      y = 0,
      width = 27,
      height = 24,
      id = 1,
      name = "tiles",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      encoding = "lua",
      data = {
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 27, 40, 40, 40, 40, 14, 0, 0, 0, 0, 0, 0, 0, 0, 27, 40, 40, 14, 0, 0, 0, 0, 0,
        0, 0, 27, 40, 42, 24, 37, 26, 24, 41, 40, 14, 0, 0, 0, 0, 27, 40, 42, 25, 37, 41, 40, 14, 0, 0, 0,
        0, 27, 42, 25, 26, 24, 24, 26, 25, 25, 24, 41, 14, 0, 0, 0, 29, 26, 26, 24, 37, 25, 37, 15, 0, 0, 0,
        0, 29, 37, 37, 24, 31, 44, 18, 25, 26, 26, 25, 15, 0, 0, 0, 29, 24, 37, 26, 25, 25, 24, 15, 0, 0, 0,
        0, 29, 24, 26, 37, 7, 34, 45, 18, 24, 24, 26, 15, 0, 0, 0, 3, 4, 30, 25, 25, 17, 4, 2, 0, 0, 0,
        0, 3, 30, 26, 37, 25, 7, 34, 45, 18, 37, 17, 2, 0, 0, 0, 0, 0, 3, 4, 4, 2, 0, 0, 0, 0, 0,
        0, 0, 3, 4, 30, 25, 37, 7, 34, 19, 26, 15, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        27, 40, 40, 14, 3, 4, 4, 30, 33, 45, 18, 15, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        29, 24, 37, 15, 0, 0, 0, 29, 7, 34, 19, 41, 14, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        29, 25, 26, 15, 0, 0, 0, 29, 31, 46, 19, 17, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        3, 4, 4, 2, 0, 27, 40, 42, 33, 47, 19, 41, 14, 0, 0, 27, 40, 40, 40, 40, 14, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 27, 40, 42, 24, 24, 33, 47, 19, 26, 41, 40, 40, 42, 25, 37, 25, 37, 41, 40, 14, 0, 0, 0, 0,
        0, 0, 27, 42, 24, 25, 24, 24, 33, 47, 19, 24, 26, 25, 24, 26, 37, 37, 37, 26, 37, 37, 41, 14, 0, 0, 0,
        0, 0, 29, 37, 25, 37, 25, 25, 33, 47, 45, 18, 24, 24, 24, 37, 25, 24, 37, 25, 25, 25, 24, 41, 14, 0, 0,
        0, 0, 29, 37, 24, 37, 25, 26, 7, 34, 47, 45, 44, 44, 18, 26, 24, 24, 37, 25, 25, 26, 25, 24, 41, 40, 40,
        0, 0, 3, 30, 24, 24, 25, 37, 37, 7, 8, 34, 47, 47, 45, 44, 44, 44, 44, 44, 44, 44, 44, 44, 44, 44, 44,
        0, 0, 0, 3, 4, 30, 25, 25, 25, 24, 37, 7, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8, 8,
        0, 0, 0, 0, 0, 3, 4, 4, 4, 4, 4, 4, 4, 30, 26, 24, 25, 37, 37, 24, 24, 26, 17, 4, 4, 4, 4,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3, 4, 30, 26, 25, 24, 37, 17, 4, 2, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3, 4, 4, 4, 4, 2, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0
      }
    },
    {
      type = "tilelayer",
      x = 0,
      y = 0,
      width = 27,
      height = 24,
      id = 2,
      name = "decal",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      encoding = "lua",
      data = {
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 9, 10, 49, 50, 39, 51, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 22, 23, 48, 0, 0, 11, 12, 49, 0, 0, 0, 0, 0, 0, 0, 80, 81, 82, 83, 0, 0, 0, 0, 0,
        0, 0, 0, 35, 36, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 93, 94, 95, 96, 0, 0, 0, 0, 0,
        0, 0, 0, 51, 50, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 49, 38, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 51, 0, 0, 0, 0, 0, 0, 51, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 50, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 49, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 39, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 9, 10, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 22, 23, 38, 0, 0, 0, 51, 0, 0, 0, 0, 0, 0, 38, 0, 0, 9, 10, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 35, 36, 0, 0, 0, 0, 0, 11, 12, 0, 51, 80, 81, 82, 83, 50, 22, 23, 0, 0, 0, 0,
        0, 0, 0, 0, 51, 50, 0, 0, 0, 0, 0, 0, 0, 0, 49, 0, 93, 94, 95, 96, 49, 35, 36, 0, 0, 0, 0,
        0, 0, 0, 50, 0, 50, 49, 0, 0, 0, 0, 0, 0, 0, 0, 48, 38, 0, 0, 0, 38, 0, 0, 38, 0, 0, 0,
        0, 0, 0, 0, 0, 11, 12, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 48, 0, 38, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 39, 0, 0, 50, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 49, 48, 39, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 9,
      name = "collision",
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
          x = 140,
          y = 100,
          width = 280,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 3,
          name = "",
          type = "",
          shape = "rectangle",
          x = 700,
          y = 100,
          width = 200,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 4,
          name = "",
          type = "",
          shape = "rectangle",
          x = 60,
          y = 140,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 5,
          name = "",
          type = "",
          shape = "rectangle",
          x = 380,
          y = 140,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 6,
          name = "",
          type = "",
          shape = "rectangle",
          x = 620,
          y = 140,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 7,
          name = "",
          type = "",
          shape = "rectangle",
          x = 860,
          y = 140,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 8,
          name = "",
          type = "",
          shape = "rectangle",
          x = 20,
          y = 180,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 9,
          name = "",
          type = "",
          shape = "rectangle",
          x = 460,
          y = 180,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 10,
          name = "",
          type = "",
          shape = "rectangle",
          x = 620,
          y = 180,
          width = 40,
          height = 160,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 11,
          name = "",
          type = "",
          shape = "rectangle",
          x = 940,
          y = 180,
          width = 40,
          height = 160,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 12,
          name = "",
          type = "",
          shape = "rectangle",
          x = 20,
          y = 220,
          width = 40,
          height = 200,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 13,
          name = "",
          type = "",
          shape = "rectangle",
          x = 500,
          y = 220,
          width = 40,
          height = 160,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 14,
          name = "",
          type = "",
          shape = "rectangle",
          x = 660,
          y = 300,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 15,
          name = "",
          type = "",
          shape = "rectangle",
          x = 860,
          y = 300,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 16,
          name = "",
          type = "",
          shape = "rectangle",
          x = 60,
          y = 340,
          width = 40,
          height = 80,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 17,
          name = "",
          type = "",
          shape = "rectangle",
          x = 460,
          y = 340,
          width = 40,
          height = 120,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 18,
          name = "",
          type = "",
          shape = "rectangle",
          x = 700,
          y = 340,
          width = 200,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 19,
          name = "",
          type = "",
          shape = "rectangle",
          x = -20,
          y = 380,
          width = 40,
          height = 200,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 20,
          name = "",
          type = "",
          shape = "rectangle",
          x = 100,
          y = 380,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 21,
          name = "",
          type = "",
          shape = "rectangle",
          x = 140,
          y = 420,
          width = 160,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 22,
          name = "",
          type = "",
          shape = "rectangle",
          x = 500,
          y = 420,
          width = 40,
          height = 160,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 23,
          name = "",
          type = "",
          shape = "rectangle",
          x = 140,
          y = 460,
          width = 40,
          height = 120,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 24,
          name = "",
          type = "",
          shape = "rectangle",
          x = 260,
          y = 460,
          width = 40,
          height = 80,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 25,
          name = "",
          type = "",
          shape = "rectangle",
          x = 180,
          y = 500,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 26,
          name = "",
          type = "",
          shape = "rectangle",
          x = 460,
          y = 500,
          width = 40,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 27,
          name = "",
          type = "",
          shape = "rectangle",
          x = 580,
          y = 500,
          width = 280,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 29,
          name = "",
          type = "",
          shape = "rectangle",
          x = 20,
          y = 540,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 30,
          name = "",
          type = "",
          shape = "rectangle",
          x = 180,
          y = 540,
          width = 40,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 31,
          name = "",
          type = "",
          shape = "rectangle",
          x = 540,
          y = 540,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 32,
          name = "",
          type = "",
          shape = "rectangle",
          x = 820,
          y = 540,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 33,
          name = "",
          type = "",
          shape = "rectangle",
          x = 60,
          y = 580,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 34,
          name = "",
          type = "",
          shape = "rectangle",
          x = 900,
          y = 580,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 35,
          name = "",
          type = "",
          shape = "rectangle",
          x = 60,
          y = 620,
          width = 40,
          height = 160,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 36,
          name = "",
          type = "",
          shape = "rectangle",
          x = 940,
          y = 620,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 37,
          name = "",
          type = "",
          shape = "rectangle",
          x = 980,
          y = 660,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 38,
          name = "",
          type = "",
          shape = "rectangle",
          x = 100,
          y = 740,
          width = 40,
          height = 80,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 39,
          name = "",
          type = "",
          shape = "rectangle",
          x = 140,
          y = 780,
          width = 80,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 40,
          name = "",
          type = "",
          shape = "rectangle",
          x = 180,
          y = 820,
          width = 360,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 41,
          name = "",
          type = "",
          shape = "rectangle",
          x = 900,
          y = 820,
          width = 200,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 42,
          name = "",
          type = "",
          shape = "rectangle",
          x = 500,
          y = 860,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 43,
          name = "",
          type = "",
          shape = "rectangle",
          x = 820,
          y = 860,
          width = 120,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 44,
          name = "",
          type = "",
          shape = "rectangle",
          x = 580,
          y = 900,
          width = 280,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 45,
          name = "",
          type = "",
          shape = "rectangle",
          x = 648,
          y = 610,
          width = 144,
          height = 70,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 46,
          name = "",
          type = "",
          shape = "rectangle",
          x = 728,
          y = 210,
          width = 144,
          height = 70,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 47,
          name = "",
          type = "",
          shape = "rectangle",
          x = 144,
          y = 220,
          width = 32,
          height = 60,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 48,
          name = "",
          type = "",
          shape = "rectangle",
          x = 224,
          y = 580,
          width = 32,
          height = 60,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 49,
          name = "",
          type = "",
          shape = "rectangle",
          x = 864,
          y = 620,
          width = 32,
          height = 60,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 50,
          name = "",
          type = "",
          shape = "rectangle",
          x = 328,
          y = 204,
          width = 64,
          height = 36,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 51,
          name = "",
          type = "",
          shape = "rectangle",
          x = 208,
          y = 724,
          width = 64,
          height = 36,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 52,
          name = "",
          type = "",
          shape = "rectangle",
          x = 488,
          y = 604,
          width = 64,
          height = 36,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 53,
          name = "",
          type = "",
          shape = "rectangle",
          x = 384,
          y = 256,
          width = 32,
          height = 24,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 54,
          name = "",
          type = "",
          shape = "rectangle",
          x = 144,
          y = 696,
          width = 32,
          height = 24,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 55,
          name = "",
          type = "",
          shape = "rectangle",
          x = 584,
          y = 656,
          width = 32,
          height = 24,
          rotation = 0,
          visible = true,
          properties = {}
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 11,
      name = "paths",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      objects = {
        {
          id = 56,
          name = "scribblor",
          type = "",
          shape = "polygon",
          x = 560,
          y = 740,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          polygon = {
            { x = 0, y = 0 },
            { x = 320, y = 0 },
            { x = 320, y = 80 },
            { x = 0, y = 80 }
          },
          properties = {}
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 12,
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
          id = 57,
          name = "spawn",
          type = "",
          shape = "point",
          x = 260,
          y = 300,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 58,
          name = "1",
          type = "",
          shape = "point",
          x = 1030,
          y = 790,
          width = 0,
          height = 0,
          rotation = 0,
          visible = true,
          properties = {}
        }
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 10,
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
          id = 2,
          name = "enemy",
          type = "",
          shape = "rectangle",
          x = 760,
          y = 800,
          width = 40,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {
            ["actor"] = "scribblor",
            ["chase"] = false,
            ["encounter"] = "bookworm n scribblor",
            ["path"] = "scribblor",
            ["progress"] = "-0.1"
          }
        },
        {
          id = 59,
          name = "savepoint",
          type = "",
          shape = "rectangle",
          x = 240,
          y = 200,
          width = 40,
          height = 40,
          rotation = 0,
          visible = true,
          properties = {}
        },
        {
          id = 60,
          name = "",
          type = "",
          shape = "rectangle",
          x = 360,
          y = 280,
          width = 80,
          height = 120,
          rotation = 0,
          gid = 248,
          visible = true,
          properties = {}
        },
        {
          id = 61,
          name = "",
          type = "",
          shape = "rectangle",
          x = 120,
          y = 720,
          width = 80,
          height = 120,
          rotation = 0,
          gid = 248,
          visible = true,
          properties = {}
        },
        {
          id = 62,
          name = "",
          type = "",
          shape = "rectangle",
          x = 560,
          y = 680,
          width = 80,
          height = 120,
          rotation = 0,
          gid = 248,
          visible = true,
          properties = {}
        },
        {
          id = 63,
          name = "interactable",
          type = "",
          shape = "rectangle",
          x = 648,
          y = 610,
          width = 144,
          height = 72,
          rotation = 0,
          visible = true,
          properties = {
            ["text"] = "* It is the programme about\nthe fish."
          }
        },
        {
          id = 28,
          name = "transition",
          type = "",
          shape = "rectangle",
          x = 1080,
          y = 720,
          width = 40,
          height = 120,
          rotation = 0,
          visible = true,
          properties = {
            ["map"] = "screenmeadows_4",
            ["marker"] = "1"
          }
        }
      }
    }
  }
}
