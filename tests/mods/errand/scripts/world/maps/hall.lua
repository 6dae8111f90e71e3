return modRequire("room", {name = "Hall"}, {
  {name = "transition", x = 620, y = 160, width = 40, height = 240, properties = {map = "pantry", marker = "spawn"}},
})
