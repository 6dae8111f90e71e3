return {
  version = "1.5",
  luaversion = "5.1",
  tiledversion = "1.8.2",
  name = "hlx",
  tilewidth = 8,
  tileheight = 8,
  spacing = 1,
  margin = 0,
  columns = 62,
  image = "../../../assets/sprites/tilesets/hlx.png",
  imagewidth = 565,
  imageheight = 564,
  objectalignment = "unspecified",
  tilerendersize = "grid",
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
  tilecount = 3844,
  tiles = {
    {
      id = 0,
      animation = {
        {
          tileid = 0,
          duration = 200
        },
        {
          tileid = 62,
          duration = 200
        },
        {
          tileid = 124,
          duration = 200
        },
        {
          tileid = 186,
          duration = 200
        },
        {
          tileid = 248,
          duration = 200
        },
        {
          tileid = 310,
          duration = 200
        },
        {
          tileid = 372,
          duration = 200
        },
        {
          tileid = 434,
          duration = 200
        }
      }
    },
    {
      id = 1,
      animation = {
        {
          tileid = 1,
          duration = 200
        },
        {
          tileid = 63,
          duration = 200
        },
        {
          tileid = 125,
          duration = 200
        },
        {
          tileid = 187,
          duration = 200
        },
        {
          tileid = 249,
          duration = 200
        },
        {
          tileid = 311,
          duration = 200
        },
        {
          tileid = 373,
          duration = 200
        },
        {
          tileid = 435,
          duration = 200
        }
      }
    },
    {
      id = 496,
      animation = {
        {
          tileid = 496,
          duration = 200
        },
        {
          tileid = 558,
          duration = 200
        },
        {
          tileid = 620,
          duration = 200
        },
        {
          tileid = 682,
          duration = 200
        },
        {
          tileid = 744,
          duration = 200
        },
        {
          tileid = 806,
          duration = 200
        },
        {
          tileid = 868,
          duration = 200
        },
        {
          tileid = 930,
          duration = 200
        }
      }
    },
    {
      id = 1302,
      animation = {
        {
          tileid = 1302,
          duration = 200
        },
        {
          tileid = 1364,
          duration = 200
        },
        {
          tileid = 1426,
          duration = 200
        },
        {
          tileid = 1488,
          duration = 200
        },
        {
          tileid = 1550,
          duration = 200
        },
        {
          tileid = 1612,
          duration = 200
        },
        {
          tileid = 1674,
          duration = 200
        },
        {
          tileid = 1736,
          duration = 200
        }
      }
    },
    {
      id = 1303,
      animation = {
        {
          tileid = 1303,
          duration = 200
        },
        {
          tileid = 1365,
          duration = 200
        },
        {
          tileid = 1427,
          duration = 200
        },
        {
          tileid = 1489,
          duration = 200
        },
        {
          tileid = 1551,
          duration = 200
        },
        {
          tileid = 1613,
          duration = 200
        },
        {
          tileid = 1675,
          duration = 200
        },
        {
          tileid = 1737,
          duration = 200
        }
      }
    },
    {
      id = 1328,
      animation = {
        {
          tileid = 1328,
          duration = 200
        },
        {
          tileid = 1390,
          duration = 200
        },
        {
          tileid = 1452,
          duration = 200
        },
        {
          tileid = 1514,
          duration = 200
        },
        {
          tileid = 1576,
          duration = 200
        },
        {
          tileid = 1638,
          duration = 200
        },
        {
          tileid = 1700,
          duration = 200
        },
        {
          tileid = 1762,
          duration = 200
        }
      }
    },
    {
      id = 1798,
      animation = {
        {
          tileid = 1798,
          duration = 200
        },
        {
          tileid = 1860,
          duration = 200
        },
        {
          tileid = 1922,
          duration = 200
        },
        {
          tileid = 1984,
          duration = 200
        },
        {
          tileid = 2046,
          duration = 200
        },
        {
          tileid = 2108,
          duration = 200
        },
        {
          tileid = 2170,
          duration = 200
        },
        {
          tileid = 2232,
          duration = 200
        }
      }
    },
    {
      id = 1799,
      animation = {
        {
          tileid = 1799,
          duration = 200
        },
        {
          tileid = 1861,
          duration = 200
        },
        {
          tileid = 1923,
          duration = 200
        },
        {
          tileid = 1985,
          duration = 200
        },
        {
          tileid = 2047,
          duration = 200
        },
        {
          tileid = 2109,
          duration = 200
        },
        {
          tileid = 2171,
          duration = 200
        },
        {
          tileid = 2233,
          duration = 200
        }
      }
    }
  }
}
