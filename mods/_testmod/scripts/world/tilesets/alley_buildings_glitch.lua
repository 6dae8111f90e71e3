return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "alley_buildings_glitch",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 8,
  image = "../../../assets/sprites/tilesets/alley_buildings_glitch.png",
  imagewidth = 320,
  imageheight = 360,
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
  tilecount = 72,
  tiles = {
    {
      id = 8,
      animation = {
        {
          tileid = 8,
          duration = 1000
        },
        {
          tileid = 9,
          duration = 1000
        },
        {
          tileid = 10,
          duration = 1000
        },
        {
          tileid = 11,
          duration = 1000
        }
      }
    },
    {
      id = 12,
      animation = {
        {
          tileid = 12,
          duration = 1000
        },
        {
          tileid = 13,
          duration = 1000
        },
        {
          tileid = 14,
          duration = 1000
        },
        {
          tileid = 15,
          duration = 1000
        }
      }
    },
    {
      id = 16,
      animation = {
        {
          tileid = 16,
          duration = 1000
        },
        {
          tileid = 17,
          duration = 1000
        },
        {
          tileid = 18,
          duration = 1000
        },
        {
          tileid = 19,
          duration = 1000
        }
      }
    },
    {
      id = 20,
      animation = {
        {
          tileid = 20,
          duration = 1000
        },
        {
          tileid = 21,
          duration = 1000
        },
        {
          tileid = 22,
          duration = 1000
        },
        {
          tileid = 23,
          duration = 1000
        }
      }
    },
    {
      id = 24,
      animation = {
        {
          tileid = 24,
          duration = 1000
        },
        {
          tileid = 25,
          duration = 1000
        },
        {
          tileid = 26,
          duration = 1000
        },
        {
          tileid = 27,
          duration = 1000
        }
      }
    },
    {
      id = 28,
      animation = {
        {
          tileid = 28,
          duration = 1000
        },
        {
          tileid = 29,
          duration = 1000
        },
        {
          tileid = 30,
          duration = 1000
        },
        {
          tileid = 31,
          duration = 1000
        }
      }
    },
    {
      id = 32,
      animation = {
        {
          tileid = 32,
          duration = 1000
        },
        {
          tileid = 33,
          duration = 1000
        },
        {
          tileid = 34,
          duration = 1000
        },
        {
          tileid = 35,
          duration = 1000
        }
      }
    },
    {
      id = 36,
      animation = {
        {
          tileid = 36,
          duration = 1000
        },
        {
          tileid = 37,
          duration = 1000
        },
        {
          tileid = 38,
          duration = 1000
        },
        {
          tileid = 39,
          duration = 1000
        }
      }
    },
    {
      id = 40,
      animation = {
        {
          tileid = 40,
          duration = 1000
        },
        {
          tileid = 41,
          duration = 1000
        },
        {
          tileid = 42,
          duration = 1000
        },
        {
          tileid = 43,
          duration = 1000
        }
      }
    },
    {
      id = 44,
      animation = {
        {
          tileid = 44,
          duration = 1000
        },
        {
          tileid = 45,
          duration = 1000
        },
        {
          tileid = 46,
          duration = 1000
        },
        {
          tileid = 47,
          duration = 1000
        }
      }
    },
    {
      id = 48,
      animation = {
        {
          tileid = 48,
          duration = 1000
        },
        {
          tileid = 49,
          duration = 1000
        },
        {
          tileid = 50,
          duration = 1000
        },
        {
          tileid = 51,
          duration = 1000
        }
      }
    },
    {
      id = 52,
      animation = {
        {
          tileid = 52,
          duration = 1000
        },
        {
          tileid = 53,
          duration = 1000
        },
        {
          tileid = 54,
          duration = 1000
        },
        {
          tileid = 55,
          duration = 1000
        }
      }
    },
    {
      id = 56,
      animation = {
        {
          tileid = 56,
          duration = 1000
        },
        {
          tileid = 57,
          duration = 1000
        },
        {
          tileid = 58,
          duration = 1000
        },
        {
          tileid = 59,
          duration = 1000
        }
      }
    },
    {
      id = 60,
      animation = {
        {
          tileid = 60,
          duration = 1000
        },
        {
          tileid = 61,
          duration = 1000
        },
        {
          tileid = 62,
          duration = 1000
        },
        {
          tileid = 63,
          duration = 1000
        }
      }
    },
    {
      id = 64,
      animation = {
        {
          tileid = 64,
          duration = 1000
        },
        {
          tileid = 65,
          duration = 1000
        },
        {
          tileid = 66,
          duration = 1000
        },
        {
          tileid = 67,
          duration = 1000
        }
      }
    },
    {
      id = 68,
      animation = {
        {
          tileid = 68,
          duration = 1000
        },
        {
          tileid = 69,
          duration = 1000
        },
        {
          tileid = 70,
          duration = 1000
        },
        {
          tileid = 71,
          duration = 1000
        }
      }
    }
  }
}
