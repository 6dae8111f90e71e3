return modRequire("room", {name = "Porch", light = true}, {
  {name = "transition", x = -20, y = 160, width = 40, height = 240, properties = {map = "pantry", marker = "east"}},
  {name = "savepoint", x = 400, y = 280, properties = {text = "* The errand is done.", marker = "middle"}},
})
