-- Tolan and Marvi catch up with Selkira in the sky of the map "selkira battle". Who isn't there is left out.

local function glideIn(character, from_x, x, y)
  if not character then return end
  character:setPosition(from_x, 128)
  character:setFacing("right")
  character:slideTo(x, y, 2, "out-circ")
end

return function(cutscene)
  local tolan, marvi = cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi")
  local function marviSays(lines)
    if marvi then recite(cutscene, marvi, lines) end
  end

  Game.world.fader.alpha = 1
  cutscene:detachFollowers()
  cutscene:fadeIn(2)
  glideIn(tolan, -64, 96, 192)
  glideIn(marvi, -96, 160, 300)
  cutscene:wait(2)
  marviSays({
    {"surprise_smile", "Oi,[wait:4] look down! That speck is my bridge!"},
    {"smile", "All this sky,[wait:4] and nobody's put a toll on it."},
    {"suspicious", "...Where's the seal? She didn't give us the slip, did she?"},
  })

  local selkira = cutscene:spawnNPC("selkira", 640, 240)
  BalloonRig.enemy(selkira, "selkira", Game.world:addChild(Timer()), 1)
  selkira:slideTo(500, 300, 2)
  cutscene:wait(2)
  Game.world.music:play("selkira", 1)

  local aside = {sus = {"A BATH?", "right", "bottom", "suspicious", "marvi"}}
  recite(cutscene, selkira, {
    {"happy", "hiii!! omg, new followers!" .. (marvi and "[react:sus]" or ""), {reactions = aside}},
    {"uwu", "u came all the way up here just to see my pony~"},
    {"owo", "no? then what's with the laundry baskets?"},
  })
  marviSays({
    {"neutral", "You've got a rabbit of ours.[wait:6] Red coat. Came early."},
    {"teeth", "Hand him over, or I pull your plug!"},
  })
  recite(cutscene, selkira, {{"happy", "nope!! he's the only one who's ever on time for my show <3"}})
  cutscene:wait(99)
end
