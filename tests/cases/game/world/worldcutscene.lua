local function finish(t, key) return t.waitFor(function() return not Game.world:hasCutscene() end, "the end", key) end

-- Plays a script to its end, and answers how many ticks that took.
local function play(t, script, key)
  Game.world:startCutscene(script)
  return finish(t, key)
end

-- A cutscene that only waits, so that the case can call it.
local function idle() return Game.world:startCutscene(function(cutscene) cutscene:pause() end) end

return {
  state = "game", blind = true,

  {name = "a scene is found by its name, gets its arguments, and locks the player until it ends", run = function(t)
    local got
    Registry.registerWorldCutscene("room", {hello = function(_, ...) got = {...} end})
    t.fails(function() Game.world:startCutscene("room.bye") end, "No cutscene found: room.bye")
    t.eq(Game.lock_movement, false)
    local scene = Game.world:startCutscene("room", "hello", 1, nil, 3)
    t.eq({scene.id, got, Game.lock_movement}, {"room.hello", {1, nil, 3}, true})
    scene:after(function() got = "after" end)
    t.ticks()
    t.eq({got, Game.lock_movement, Game.world.cutscene}, {"after", false})
  end},

  {name = "look turns the player, and nobody in a world that has none", run = function(t)
    local player = Game.world.player
    play(t, function(scene) scene:look("left") end)
    player:remove()
    t.ticks()
    play(t, function(scene) scene:look("up") end)
    t.eq(player.facing, "left")
  end},

  {name = "a scene that waits for a fade goes on when another fade has taken its place", run = function(t)
    Game.world:startCutscene(function(scene) scene:wait(scene:fadeOut(5)) end)
    t.ticks(30)
    Game.world.fader:fadeIn({speed = 1})
    t.near(finish(t), 7, 2, "with the end of the other")
  end},

  {name = "a scene that waits for somebody goes on when a door has taken them away", run = function(t)
    for _, action in ipairs({
      {"walkTo", "tolan", 0, 0, 9}, {"walkPath", "tolan", {{0, 0}}, {time = 9}}, {"jumpTo", "tolan", 0, 0, 4, 9},
      {"setAnimation", "tolan", {"walk/down", 9, false}}, {"alert", "tolan", 9}, {"shakeCharacter", "tolan", 900},
    }) do
      Game.world:startCutscene(function(scene)
        local answers = {scene[action[1]](scene, table.unpack(action, 2))}
        scene:wait(answers[#answers])
      end)
      t.ticks(2)
      Game.world:mapTransition("empty")
      t.near(finish(t), 9, 2, action[1])
    end
  end},

  {name = "a scene that waits goes on when something else has taken the place of what it waits for", run = function(t)
    local player, camera = Game.world.player, Game.world.camera
    camera.keep_in_bounds = false
    local function goAside() player:slideTo(player.x + 10, player.y, 0.1) end
    for _, case in ipairs({
      {{"walkTo", "tolan", 0, 0, 9}, goAside},
      {{"slideTo", "tolan", 0, 0, 9}, function() player:slidePath({{0, 0}}, {time = 9}) end},
      {{"walkPath", "tolan", {{0, 0}}, {time = 9}}, goAside},
      {{"setAnimation", "tolan", {"walk/down", 9, false}}, function() player:setAnimation({"walk/up", 9, true}) end},
      {{"setAnimation", "tolan", {"walk/down", 9, false}}, function() player:setSprite("walk") end},
      {{"panTo", 900, 900, 9}, function() Game.world:setCameraAttached(true) end},
      {{"panTo", 900, 900, 9}, function() Game.world:loadMap("empty") end},
    }) do
      Game.world:startCutscene(function(scene) scene:wait(scene[case[1][1]](scene, table.unpack(case[1], 2))) end)
      t.ticks(3)
      t.ok(Game.world:hasCutscene(), case[1][1])
      case[2]()
      t.near(finish(t), 3, 3, case[1][1])
    end
  end},

  {name = "a scene doesn't wait for somebody who stayed behind on the old map", run = function(t)
    t.near(play(t, function(scene)
      local marvi = scene:getCharacter("marvi")
      scene:loadMap("empty")
      scene:wait(scene:walkTo(marvi, 0, 0, 9))
    end), 2, 1)
  end},

  {name = "a scene that has ended lets go of the player once, and not for the next one", run = function(t)
    for _, stop in ipairs({function(scene) scene:endCutscene() end, function() Game.world:stopCutscene() end}) do
      local first = idle()
      stop(first)
      local second = idle()
      first:endCutscene()
      t.eq({Game.lock_movement, Game.world.cutscene}, {true, second})
      second:endCutscene()
      t.eq(Game.lock_movement, false)
    end
  end},

  {name = "a script that has ended its scene opens no box that nobody would close", run = function(t)
    for _, speak in ipairs({
      function(scene) scene:text("* Late.") end,
      function(scene) scene:choicer({"Yes", "No"}) end,
      function(scene) scene:textChoicer("* Late?", {"Yes", "No"}) end,
    }) do
      local went_on = false
      local scene = Game.world:startCutscene(function(scene)
        scene:endCutscene()
        speak(scene)
        went_on = true
      end)
      t.ticks(2)
      t.eq({went_on, Game.lock_movement, scene.textbox, scene.choicebox, scene.textchoicebox}, {false, false})
    end
  end},

  {name = "a scene waits for what is moved before it is added", run = function(t)
    local heart = Sprite("player/heart")
    Game.world.timer:after(0.2, function() Game.world:addChild(heart) end)
    t.near(play(t, function(scene) scene:wait(scene:slideTo(heart, 50, 0, 0.2)) end), 12, 2)
  end},

  {name = "slides and pans hold the end of a scene; paths, jumps and removed walkers don't", run = function(t)
    Game.world.camera.keep_in_bounds = false
    for what, case in pairs({
      slide = {30, function(scene) scene:slideTo("marvi", 10, 10, 1) end},
      walk = {10, function(scene) scene:walkToSpeed("tolan", Game.world.player.x + 40, Game.world.player.y) end},
      pan = {15, function(scene) scene:panTo(900, 900, 0.5) end},
      path = {1, function(scene) scene:walkPath(Game.world:spawnObject(Character("tolan")), {{99, 0}}, {time = 9}) end},
      jump = {1, function(scene) scene:jumpTo(Game.world:spawnObject(Character("tolan")), 0, 0) end},
      removed = {1, function(scene)
        local walker = Game.world:spawnObject(Character("tolan"))
        scene:walkTo(walker, 500, 0, 9)
        walker:remove()
      end},
    }) do
      t.near(play(t, case[2]), case[1], 1, what)
    end
  end},

  {name = "every condition holds once its action is over", run = function(t)
    local scene = idle()
    Game.world.camera.keep_in_bounds = false
    for _, case in ipairs({
      {"walkTo", 6, "tolan", 100, 100, 0.2}, {"slideTo", 0, "pellam", 320, 240}, {"slideToSpeed", 5, "pellam", 340, 240},
      {"walkPath", 4, "marvi", {{0, 0}, {0, 16}}, {speed = 4, relative = true}},
      {"slidePath", 6, "marvi", {{0, 0}}, {time = 0.2}}, {"jumpTo", 9, "marvi", 50, 50, 4, 0.3},
      {"setAnimation", 0, "marvi", "no such"}, {"setAnimation", 4, "marvi", {"walk/down", 1 / 30, false}},
      {"shakeCharacter", 6, "marvi", 6}, {"shakeCamera", 8, 8},
      {"fadeOut", 6, 0.2}, {"fadeIn", 3, 0.1}, {"fadeOut", 8, nil, {global = true}},
      {"panTo", 30, Game.world.followers[1]}, {"panToSpeed", 0, 50, 50 - Game.world.followers[1].height},
      {"attachCamera", 24}, {"attachFollowersImmediate", 0},
    }) do
      local over = scene[case[1]](scene, table.unpack(case, 3, 7))
      t.near(t.waitFor(over, case[1]), case[2], case[2] > 0 and 1 or 0, case[1])
    end
    t.eq({Game.world.fader.alpha, Game.fader.alpha, Game.world.camera.state}, {0, 1, "ATTACHED"})
    local icon, gone = scene:alert("tolan", 0.5)
    t.eq({icon.parent, t.waitFor(gone)}, {Game.world.player, 15})
  end},

  {name = "the light world's menu stays while an item tells its story", state = "light", run = function(t)
    for state, stays in pairs({ITEMMENU = false, MAIN = true}) do
      local menu = Object()
      menu.state, menu.close = state, menu.remove
      function menu:closeBox() self.state = "MAIN" end
      Game.world:openMenu(menu)
      local scene = idle()
      t.eq({Game.world.menu, menu.state}, {menu, stays and "MAIN" or "TEXT"})
      scene:endCutscene()
      t.eq(Game.world.menu == menu, stays)
    end
  end},

  {name = "mistakes name what is missing", run = function(t)
    local scene = idle()
    t.fails(function() scene:walkTo("nobody", 0, 0) end, 'No character "nobody"')
    t.fails(function() scene:walkTo("tolan") end, "needs a place to go to")
    t.fails(function() scene:panTo("nowhere") end, 'has no marker "nowhere"')
    t.fails(function() scene:textChoicer({"a", "b"}, {"Yes"}) end, "cannot have multiple lines")
    t.fails(function() scene:text("* Hi") end, "only a cutscene's own script")
    t.fails(function() scene:choicer({}) end, "nothing to choose from")
    t.fails(function() scene:textChoicer("* Well?", {}) end, "nothing to choose from")
  end},

  {name = "texts and choices wait for the player, and answer what was chosen", run = function(t)
    local answers = {}
    local scene = Game.world:startCutscene(function(scene)
      answers.text = select("#", scene:text({"* One.", "* Two."}))
      answers.choice = scene:choicer({"A", "B", "C"})
      answers.inline = scene:textChoicer("* Well?", {"Yes", "No"})
      local chosen = scene:choicer({"A"}, {wait = false})
      answers.later = scene:wait(chosen)
    end)
    t.waitFor(function() return scene.choicebox end, "the choice", "confirm")
    t.tap("up")
    t.tap("confirm")
    t.waitFor(function() return not scene.textchoicebox:isTyping() end)
    t.tap("right")
    t.tap("confirm")
    t.tap("left")
    finish(t, "confirm")
    t.eq(answers, {text = 0, choice = 3, inline = 2, later = 1})
  end},

  {name = "a text takes its options from wherever they stand", run = function(t)
    local scene, called = idle()
    local first, box = scene:text("* Hi", {advance = false, font = {"main", 16}, align = "right", skip = false})
    t.eq({box.font, box.font_size, box.text.align, box.text.skippable, box.width}, {"main", 16, "right", false, 529})
    local _, second = scene:text("* Hi[react:1][func:note]", "smile", "marvi", {wait = false, auto = true,
      reactions = {{"Oh", "right", "bottom", "smile", "marvi"}}, functions = {note = function() called = true end}})
    t.eq({box.parent, first(scene), second.actor}, {nil, false, Game.world.followers[1].actor})
    t.waitFor(first)
    t.eq({called, #second.reaction_instances, second.parent}, {true, 1})
  end},

  {name = "boxes go where the player isn't, unless they are told", run = function(t)
    local scene, player = idle(), Game.world.player
    for _, case in ipairs({{260, nil, nil, false}, {261, nil, nil, true}, {261, false, nil, false}, {261, false, true, true},
        {100, true, nil, true}, {100, true, false, false}}) do
      player.y = case[1] + player.height * 2
      scene:setTextboxTop(case[2])
      local _, box = scene:choicer({"A"}, {wait = false, top = case[3]})
      t.eq(box.y, case[4] and select(2, box:getBorder()) + 2 or 344)
    end
  end},

  {name = "the speaker gives the mouth, and a text's own actor the face", run = function(t)
    local scene, marvi, pellam = idle(), table.unpack(Game.world.followers)
    local function speaks(...)
      local _, box = scene:text("* Hi", nil, ...)
      return {box.actor, box.text.talk_sprite}
    end
    t.eq(speaks("marvi", {wait = false}), {marvi.actor, marvi.sprite})
    scene:setSpeaker("pellam")
    t.eq(speaks({wait = false}), {pellam.actor, pellam.sprite})
    t.eq(speaks(marvi, {wait = false}), {marvi.actor, pellam.sprite})
    t.eq(speaks({wait = false, talk = false}), {pellam.actor})
    scene:setSpeaker(marvi, false)
    t.eq(speaks({wait = false}), {marvi.actor, pellam.sprite})
    scene:setSpeaker("carrow")
    t.eq({scene.textbox_actor, scene.textbox_speaker}, {"carrow"})
  end},

  {name = "a script may change maps from inside its box, and goes on in the dark", run = function(t)
    local seen = {}
    play(t, function(scene)
      scene:showShop()
      scene:showShop()
      scene:text("* Go.")
      seen.shops = #Game.stage:getObjects(Shopbox)
      scene:loadMap("empty_light", 100, 100, "left")
      seen.arrival = {Game:isLight(), scene:getCharacter("tolan").x}
      scene:wait(scene:mapTransition("empty"))
      seen.dark = Game.fader.alpha > 0.5 and Game.world.map.id
    end, "confirm")
    t.eq(seen, {shops = 1, arrival = {true, 100}, dark = "empty"})
  end},

  {name = "a scene that ended itself runs on, and may start the next", run = function(t)
    local second
    Game.world:startCutscene(function(scene)
      scene:text("* First.")
      scene:endCutscene()
      second = idle()
    end)
    t.waitFor(function() return second end, "the second scene", "confirm")
    t.ticks(2)
    t.eq({Game.world.cutscene, Game.lock_movement}, {second, true})
  end},

  {name = "a scene waits for its battle, and gets the encounter", run = function(t)
    local encounter, got, opened_in = Encounter()
    local scene = Game.world:startCutscene(function(scene)
      got = scene:startEncounter(encounter, nil, nil, {on_start = function() opened_in = Game.battle.state end})
    end)
    t.waitFor(function() return opened_in end)
    t.eq({opened_in, got}, {"INTRO"})
    Game.battle:setState("TRANSITIONOUT")
    finish(t)
    t.eq(got, encounter)
  end},
}
