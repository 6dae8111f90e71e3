return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "screenmeadows",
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
}
