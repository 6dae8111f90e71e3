return {
  luaversion = "5.1",
  layers = {
    {
      type = "objectgroup",
      name = "objects",
      objects = {
        {
          id = 1,
          name = "npc",
          properties = {
            ["calls"] = "onfootstep"
          }
        }
      }
    }
  }
}
