return modRequire("room", {name = "Pantry"}, {
  {name = "transition", x = -20, y = 160, width = 40, height = 240, properties = {map = "hall", marker = "east"}},
  {name = "transition", x = 620, y = 160, width = 40, height = 240, properties = {map = "porch", marker = "spawn"}},
  {name = "npc", x = 400, y = 300, properties = {actor = "carrow", facing = "left", cutscene = "errand.carrow"}},
})
