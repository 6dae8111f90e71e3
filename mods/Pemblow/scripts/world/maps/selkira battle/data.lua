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
  nextlayerid = 8,
  nextobjectid = 1,
  backgroundcolor = { 241, 89, 40 },
  properties = {},
  tilesets = {},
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
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0
      }
    },
    {
      type = "imagelayer",
      image = "../../../../assets/sprites/tilesets/parallax/screenmeadow_farsky.png",
      id = 2,
      name = "farclouds",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = -80,
      parallaxx = 1,
      parallaxy = 1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 2
      }
    },
    {
      type = "imagelayer",
      image = "../../../../assets/sprites/tilesets/parallax/screenmeadow_frames.png",
      id = 3,
      name = "frame",
      visible = true,
      opacity = 1,
      offsetx = -40,
      offsety = 280,
      parallaxx = 1,
      parallaxy = 1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 6
      }
    },
    {
      type = "imagelayer",
      image = "../../../../assets/sprites/tilesets/parallax/screenmeadow_frames.png",
      id = 4,
      name = "frame2",
      visible = true,
      opacity = 1,
      offsetx = -40,
      offsety = 240,
      parallaxx = 1,
      parallaxy = 1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = -6
      }
    },
    {
      type = "imagelayer",
      image = "../../../../assets/sprites/tilesets/parallax/screenmeadow_sky.png",
      id = 5,
      name = "below",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 80,
      parallaxx = 1,
      parallaxy = 1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 8
      }
    },
    {
      type = "imagelayer",
      image = "../../../../assets/sprites/tilesets/parallax/screenmeadow_nightsky.png",
      id = 6,
      name = "above",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = -80,
      parallaxx = 1,
      parallaxy = 1,
      repeatx = true,
      repeaty = false,
      properties = {
        ["speedx"] = 4
      }
    },
    {
      type = "objectgroup",
      draworder = "topdown",
      id = 7,
      name = "objects",
      visible = true,
      opacity = 1,
      offsetx = 0,
      offsety = 0,
      parallaxx = 1,
      parallaxy = 1,
      properties = {},
      objects = {}
    }
  }
}
