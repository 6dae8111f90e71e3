return modRequire("room", {name = "Porch", light = true}, {
  {name = "transition", x = -20, y = 160, width = 40, height = 240, properties = {map = "pantry", marker = "east"}},
  {name = "npc", x = 400, y = 300, properties = {actor = "tollick_keyitem", cutscene = "errand.diary"}},
})
