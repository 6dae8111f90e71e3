-- One feature of the engine to each scene.
local testing = {}

local ABOVE_FADER = WORLD_LAYERS["top"] + 100

local function fixToScreen(object, layer)
  object.layer = layer
  object:setParallax(0, 0)
  return Game.world:addChild(object)
end

local function fadeAway(cutscene, object)
  Game.world.timer:tween(1, object, {alpha = 0}, "linear", function() object:remove() end)
  cutscene:wait(1)
end

-- --- pictures in texts

local function image(path, ...) return "[image:" .. table.concat({path, ...}, ",") .. "]" end

local function bicker(cutscene)
  cutscene:text("* Look! I fit in here! " .. image("party/marvi/dark/t_pose"), "surprise_smile", "marvi")
  cutscene:text("* Marvi! That box is for WORDS!", "angrier", "pellam")
  cutscene:text("* Room to lie down,[wait:5] too.[wait:10] " .. image("party/marvi/dark/fell"), "smile", "marvi")
  cutscene:text("* People are trying to read!", "angry", "pellam")
  cutscene:text("* Can't hear you. " .. image("party/marvi/dark/away_hand"), "smile", "marvi")
  cutscene:text("* You're standing on the full stops!", "angry", "pellam")
  cutscene:text("* Come and get me. " .. image("party/marvi/dark/walk_back_arm/left_1"), "smile", "marvi")
  cutscene:text("* Don't think I won't!", "angry", "pellam")
  cutscene:text("* I AM COUNTING TO THREE! ONE! TW", "angrier", "pellam", {auto = true})
  cutscene:text(image("party/pellam/dark/walk/down_1"), nil, "pellam")
  cutscene:text("* Oh. It's quite cosy. " .. image("party/pellam/dark/walk/down_1"), "neutral", "pellam")
end

-- Answers sprites of the world that stand where the line's two pictures stood.
local function stepOutOfLine(cutscene)
  local paths, doubles = {"party/marvi/dark/walk/down_1", "party/pellam/dark/walk/down_1"}, {}
  local function grabloc(text)
    for i, path in ipairs(paths) do
      local x, y = text:localToScreenPos(text.sprites[i]:getPosition())
      doubles[i] = fixToScreen(Sprite(path, x, y), WORLD_LAYERS["textbox"] + 100)
      doubles[i]:setOrigin(0, 0.5)
      doubles[i]:setScale(2)
      doubles[i].visible = false
    end
  end
  cutscene:text("* Now\nbudge. " .. image(paths[1], 0, 0, 2, 2) .. " " .. image(paths[2], 0, 0, 2, 2) .. "[func:grabloc]", "smile", "marvi",
    {functions = {grabloc = grabloc}})
  for _, double in ipairs(doubles) do double.visible = true end
  return table.unpack(doubles)
end

function testing.image(cutscene)
  bicker(cutscene)
  local marvi, pellam = stepOutOfLine(cutscene)
  local _, box = cutscene:text("", {advance = false})

  marvi.x = marvi.x + marvi.width
  marvi:setSprite("party/marvi/dark/playful_punch_1")
  marvi.x = marvi.x + marvi.width
  marvi:setScale(-2, 2)
  cutscene:wait(0.5)

  marvi:setSprite("party/marvi/dark/playful_punch_2")
  Assets.playSound("impact")
  pellam:setSprite("party/pellam/dark/splat")
  pellam.physics.direction, pellam.physics.speed, pellam.physics.friction = math.rad(10), 24, 1.5
  cutscene:wait(0.5)

  local explosion = pellam:explode(0, 0, true)
  explosion:setScale(3)
  explosion:setParallax(0, 0)
  cutscene:wait(0.2)
  pellam:remove()
  cutscene:wait(3)

  local read = false
  box:setAdvance(true)
  box:setText("[voice:marvi]* My box.", function() read = true end)
  cutscene:wait(function() return read end)
  marvi:remove()
end

-- --- the voice in the dark

-- Without a box. It stays until it is faded away.
local function intone(words)
  local text = DialogueText("[speed:0.5][spacing:6][style:GONER][voice:none]" .. words, 160, 100, SCREEN_WIDTH, SCREEN_HEIGHT, {auto_size = true})
  text.skip_speed = true
  return fixToScreen(text, ABOVE_FADER)
end

local function waitForTyping(cutscene, text)
  cutscene:wait(function() return not text:isTyping() end)
end

local function say(cutscene, words)
  local text = intone(words .. "[wait:20]")
  waitForTyping(cutscene, text)
  fadeAway(cutscene, text)
end

-- The soul begins between the answers, on neither.
local function askYesOrNo(cutscene)
  local answer
  local choice = GonerChoice(220, 360, {{{"YES", 0, 0}, {"<<"}, {">>"}, {"NO", 160, 0}}}, function(label) answer = label end)
  choice:setSelectedOption(2, 1)
  choice:setSoulPosition(80, 0)
  Game.stage:addChild(choice)
  cutscene:wait(function() return answer end)
  return answer
end

-- One name is never finished: the game stops dead, and leaves.
local function watchForName(key, x, y, keyboard)
  if keyboard.text ~= "WIDDE" or key ~= "R" then return end
  Game.stage.timescale, Game.stage.active = 0, false
  Vantora.Stage.timer:after(0.1, function() Vantora.returnToMenu() end)
end

local function askName(cutscene, limit)
  local name
  Game.stage:addChild(GonerKeyboard(limit, "default", function(text) name = text end, watchForName))
  cutscene:wait(function() return name end)
  return name
end

-- Answers a table whose `y` is the height about which he bobs.
local function summonPellam(cutscene)
  local hover = {y = 240}
  local pellam = fixToScreen(Sprite("party/pellam/dark/blunt", 320, hover.y), ABOVE_FADER)
  pellam:setOrigin(0.5, 0.5)
  pellam:setScale(2)
  pellam.alpha = 0
  pellam:fadeToSpeed(1, 0.01)
  cutscene:during(function() pellam.y = hover.y + 6 * math.sin(Vantora.getTime() * 2) end)
  return hover
end

-- It leaves the world dark: load a map, or the file, to go on.
function testing.goner(cutscene)
  cutscene:wait(cutscene:fadeOut(0.5, {music = true}))
  fixToScreen(GonerBackground(), WORLD_LAYERS["top"])
  say(cutscene, "TESTING,[wait:10]\nTESTING.")
  fixToScreen(SoulAppearance(320, 240), ABOVE_FADER)
  cutscene:wait(4)
  say(cutscene, "GOOD. THAT\nPART WORKS.")

  local hover = summonPellam(cutscene)
  local question = intone("DID YOU\nORDER THIS?")
  cutscene:wait(4)
  local answer = askYesOrNo(cutscene)
  fadeAway(cutscene, question)
  if answer == "YES" then
    say(cutscene, "SPLENDID.")
    say(cutscene, "THERE ARE\nNO REFUNDS.")
  else
    say(cutscene, "IT IS YOURS\nNOW.")
  end

  Game.world.timer:tween(1, hover, {y = 360})
  cutscene:wait(0.75)
  question = intone("FILL IN THE LABEL.")
  question:setPosition(136, 40)
  waitForTyping(cutscene, question)
  local name = askName(cutscene, -1)
  Game.world.timer:tween(1, hover, {y = 240})
  fadeAway(cutscene, question)

  if name == "PELLAM" then
    say(cutscene, "YOU HAVE\nMET, THEN.")
  else
    say(cutscene, "DO BE\nSERIOUS.")
    say(cutscene, name .. "?")
  end
  say(cutscene, "THE INVOICE\nSAYS PELLAM.")
end

function testing.goner_choice(cutscene)
  cutscene:wait(cutscene:fadeOut(0.5, {music = true}))
  cutscene:wait(1)
  print("Picked " .. askYesOrNo(cutscene))
  print("Entered name: " .. askName(cutscene, 12))
  cutscene:wait(cutscene:fadeIn(0.5, {music = true}))
end

-- --- boxes

function testing.japanese(cutscene)
  cutscene:text("＊ 見ろよ！\n漢字もカタカナも出るぞ！", "surprise_smile", "marvi")
  cutscene:text("* Lovely![wait:5] What does it mean?", "smile", "pellam")
  cutscene:text("＊ 橋を渡るなら、\n通行料をはらえ。", "surprise_smile", "marvi")
end

function testing.zq_choicer(cutscene)
  cutscene:setSpeaker("carrow")
  if cutscene:textChoicer("* Is the kettle boiling?", {"Not yet", "Yes"}, "smile") == 1 then
    cutscene:text("* Then do stop watching it.", "smile_closed")
  else
    cutscene:text("* Two sugars,[wait:5] please.", "smile_closed")
  end
end

-- Both answers end on the error screen: from within the engine, or from this file.
function testing.crash(cutscene)
  cutscene:text("* How would you like your error?")
  if cutscene:choicer({"Deep", "Shallow"}) == 1 then cutscene:text(true) end
  assert(false, "this is the error that you asked for")
end

local NOTICE = table.concat({
  "Hello![wait:10]",
  "This is the engine team's test mod:[wait:5]\nno example,[wait:5] and no way to learn.[wait:10]",
  "Things are only here to be tried.[wait:10]",
  "We promise no support,[wait:5]\nand no updates.[wait:10]",
  "Mind your step.",
}, "\n\n")

function testing.this_is_a_test_mod(cutscene)
  cutscene:fadeOut(0, {music = true})
  local read = false
  local notice = fixToScreen(DialogueText("", 0, 16, SCREEN_WIDTH, SCREEN_HEIGHT, {align = "center"}), ABOVE_FADER)
  notice:setText(NOTICE, function() read = true end)
  cutscene:wait(function() return read end)
  fadeAway(cutscene, notice)
  cutscene:wait(cutscene:fadeIn(1, {music = true}))
end

return testing
