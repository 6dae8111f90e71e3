-- Questions: which key moves where, and who gets the answer.
local common = dofile("tests/helpers/common.lua")

local stage, scene

local function case(name, run, state)
  return {name = name, state = state or "game", run = function(t)
    stage = Stage()
    scene = (Game.battle or Game.world):startCutscene(function(cutscene)
      cutscene.resumed = 0
      cutscene:wait(function() return cutscene.choice ~= 0 end)
      cutscene.resumed = cutscene.resumed + 1
      cutscene:pause()
    end)
    run(t)
  end}
end

local function press(t, key)
  t.press(key)
  common.pass(t, stage, 1)
  t.release(key)
  common.pass(t, stage, 1)
end

local function ask(box, ...)
  stage:addChild(box)
  for _, label in ipairs({...}) do box:addChoice(label) end
  return box
end

return {
  case("a key for each of four answers", function(t)
    local box = ask(Choicebox(56, 344, 529, 103), "left", "right", "top")
    press(t, "confirm")
    t.ok(not box.done, "nothing is chosen yet")
    for _, step in ipairs({{"left", 1}, {"down", 1}, {"up", 3}, {"right", 2}}) do
      press(t, step[1])
      t.eq(box.current_choice, step[2], step[1])
      stage:fullDraw()
    end
    press(t, "confirm")
    t.eq({box.selected_choice, box.done, scene.choice, scene.resumed}, {2, true, 2, 1})
    t.eq(box.parent, nil)
  end),

  case("in a battle the box stays for the next question", function(t)
    local box = ask(Choicebox(56, 49, 529, 103, true), "a", "b")
    press(t, "right")
    press(t, "confirm")
    t.eq({box.visible, box.active, box.current_choice, box.selected_choice, #box.choices}, {false, false, 0, 2, 0})
    t.eq({scene.choice, Game.battle.battle_ui.encounter_text.visible}, {2, true})
    t.ok(box.parent == stage)
  end, "battle"),

  case("colours for all answers or for each", function(t)
    local red, blue = {1, 0, 0}, {0, 0, 1}
    local box = Choicebox(0, 0, 100, 100, false, {color = red, highlight = {red, blue, red, blue}})
    t.eq({box.main_colors[4], box.hover_colors[2]}, {{1, 0, 0, 1}, blue})
  end),

  case("answers below a text, with the heart before the chosen one", function(t)
    local box = ask(TextChoicebox(56, 344, 529, 103))
    box:addChoice("Yes")
    box:addChoice("No")
    t.eq(box:transformText("Go?"), "Go?\n       Yes     No")
    box:setText("Go?")
    press(t, "right")
    t.eq(box.current_choice, 1, "not while it is typed")
    common.pass(t, stage, 30)
    stage:fullDraw()
    local space = Assets.getFont("main_mono"):getWidth(" ")
    t.eq(box.choice_places[2][1] - box.choice_places[1][1], space * 8)
    for _, step in ipairs({{"right", 2}, {"right", 1}, {"left", 2}}) do
      press(t, step[1])
      t.eq(box.current_choice, step[2], step[1])
    end
    press(t, "confirm")
    t.eq({scene.choice, box:isDone(), box.parent}, {2, true})
    t.fails(function() box:setText({"a", "b"}) end, "Text choicers cannot have multiple lines of text!")
  end),

  case("keys that go to an overlay answer nothing", function(t)
    for _, box in ipairs({Choicebox(56, 344, 529, 103), TextChoicebox(56, 344, 529, 103)}) do
      ask(box, "left", "right")
      if box.text then box:setText("[instant]* Well?") end
      for _, open in ipairs({true, false}) do
        OVERLAY_OPEN = open
        press(t, "left")
        press(t, "confirm")
        t.eq(box.done or false, not open)
      end
    end
  end),
}
