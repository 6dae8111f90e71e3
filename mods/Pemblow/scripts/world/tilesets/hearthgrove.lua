return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "hearthgrove",
  tilewidth = 40,
  tileheight = 40,
  spacing = 0,
  margin = 0,
  columns = 13,
  image = "../../../assets/sprites/tilesets/hearthgrove.png",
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
      id = 35,
      animation = {
        {
          tileid = 35,
          duration = 120
        },
        {
          tileid = 36,
          duration = 120
        },
        {
          tileid = 37,
          duration = 120
        },
        {
          tileid = 36,
          duration = 120
        }
      }
    },
    {
      id = 94,
      animation = {
        {
          tileid = 94,
          duration = 160
        },
        {
          tileid = 95,
          duration = 160
        },
        {
          tileid = 96,
          duration = 160
        }
      }
    },
    {
      id = 117,
      animation = {
        {
          tileid = 117,
          duration = 120
        },
        {
          tileid = 120,
          duration = 120
        },
        {
          tileid = 123,
          duration = 120
        },
        {
          tileid = 120,
          duration = 120
        }
      }
    },
    {
      id = 118,
      animation = {
        {
          tileid = 118,
          duration = 120
        },
        {
          tileid = 121,
          duration = 120
        },
        {
          tileid = 124,
          duration = 120
        },
        {
          tileid = 121,
          duration = 120
        }
      }
    },
    {
      id = 119,
      animation = {
        {
          tileid = 119,
          duration = 120
        },
        {
          tileid = 122,
          duration = 120
        },
        {
          tileid = 125,
          duration = 120
        },
        {
          tileid = 122,
          duration = 120
        }
      }
    },
    {
      id = 130,
      animation = {
        {
          tileid = 130,
          duration = 120
        },
        {
          tileid = 133,
          duration = 120
        },
        {
          tileid = 136,
          duration = 120
        },
        {
          tileid = 133,
          duration = 120
        }
      }
    },
    {
      id = 131,
      animation = {
        {
          tileid = 131,
          duration = 120
        },
        {
          tileid = 134,
          duration = 120
        },
        {
          tileid = 137,
          duration = 120
        },
        {
          tileid = 134,
          duration = 120
        }
      }
    },
    {
      id = 132,
      animation = {
        {
          tileid = 132,
          duration = 120
        },
        {
          tileid = 135,
          duration = 120
        },
        {
          tileid = 138,
          duration = 120
        },
        {
          tileid = 135,
          duration = 120
        }
      }
    },
    {
      id = 143,
      animation = {
        {
          tileid = 143,
          duration = 120
        },
        {
          tileid = 146,
          duration = 120
        },
        {
          tileid = 149,
          duration = 120
        },
        {
          tileid = 146,
          duration = 120
        }
      }
    },
    {
      id = 144,
      animation = {
        {
          tileid = 144,
          duration = 120
        },
        {
          tileid = 147,
          duration = 120
        },
        {
          tileid = 150,
          duration = 120
        },
        {
          tileid = 147,
          duration = 120
        }
      }
    },
    {
      id = 145,
      animation = {
        {
          tileid = 145,
          duration = 120
        },
        {
          tileid = 148,
          duration = 120
        },
        {
          tileid = 151,
          duration = 120
        },
        {
          tileid = 148,
          duration = 120
        }
      }
    }
  }
}
