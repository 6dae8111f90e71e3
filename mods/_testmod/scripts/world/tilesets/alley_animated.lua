return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "alley_animated",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 3,
  image = "../../../assets/sprites/tilesets/alley_animated.png",
  imagewidth = 120,
  imageheight = 440,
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
  tilecount = 33,
  tiles = {
    {
      id = 3,
      animation = {
        {
          tileid = 3,
          duration = 1000
        },
        {
          tileid = 4,
          duration = 1000
        },
        {
          tileid = 5,
          duration = 1000
        },
        {
          tileid = 3,
          duration = 1000
        }
      }
    },
    {
      id = 6,
      animation = {
        {
          tileid = 6,
          duration = 1000
        },
        {
          tileid = 7,
          duration = 1000
        },
        {
          tileid = 8,
          duration = 1000
        },
        {
          tileid = 6,
          duration = 1000
        }
      }
    },
    {
      id = 9,
      animation = {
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
        },
        {
          tileid = 9,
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
          tileid = 12,
          duration = 1000
        }
      }
    },
    {
      id = 15,
      animation = {
        {
          tileid = 15,
          duration = 1000
        },
        {
          tileid = 16,
          duration = 1000
        },
        {
          tileid = 17,
          duration = 1000
        },
        {
          tileid = 15,
          duration = 1000
        }
      }
    },
    {
      id = 18,
      animation = {
        {
          tileid = 18,
          duration = 1000
        },
        {
          tileid = 19,
          duration = 1000
        },
        {
          tileid = 20,
          duration = 1000
        },
        {
          tileid = 18,
          duration = 1000
        }
      }
    },
    {
      id = 21,
      animation = {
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
        },
        {
          tileid = 21,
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
          tileid = 24,
          duration = 1000
        }
      }
    },
    {
      id = 27,
      animation = {
        {
          tileid = 27,
          duration = 1000
        },
        {
          tileid = 28,
          duration = 1000
        },
        {
          tileid = 29,
          duration = 1000
        },
        {
          tileid = 27,
          duration = 1000
        }
      }
    },
    {
      id = 30,
      animation = {
        {
          tileid = 30,
          duration = 1000
        },
        {
          tileid = 31,
          duration = 1000
        },
        {
          tileid = 32,
          duration = 1000
        },
        {
          tileid = 30,
          duration = 1000
        }
      }
    }
  }
}
