-- The labels to choose from, and the keyboard made of them, as a player uses them.
local function show(t, object)
  Vantora.Stage:addChild(object)
  t.ticks(11)  -- it fades in
  return object
end

return {
  {name = "YES is left, and the choice is reported once it is gone", run = function(t)
    local chosen
    local choice = show(t, GonerChoice(100, 100, nil, function(...) chosen = {...} end))
    t.tap("right")
    t.tap("confirm")
    t.eq({choice.state, choice.choice, chosen}, {"FADEOUT", "NO", nil})
    t.ticks(10)
    t.eq({choice.done, chosen, choice.stage}, {true, {"NO", 2, 1}, nil})
  end},
  {name = "the cursor jumps over gaps", run = function(t)
    local choice = show(t, GonerChoice(100, 100, {{{"YES"}, {"<<"}, {">>"}, {"NO", 80}}}))
    choice:setSelectedOption(2, 1)
    t.tap("confirm")
    t.eq(choice.state, "CHOICE", "nothing is chosen yet")
    for _, step in ipairs({{"left", 1}, {"right", 4}, {"right", 4}, {"left", 1}}) do
      t.tap(step[1])
      t.eq(choice.selected_x, step[2], step[1])
    end
    choice:setChoices({{{"A"}, {">>"}, {"<<"}}, {{"vv"}, {"^^"}, {"\\>>"}}})
    t.tap("right")
    t.eq({choice.selected_x, choice.selected_y}, {1, 1}, "arrows that lead nowhere")
    choice:setSelectedOption(3, 2)
    t.eq(choice:getChoiceText(choice:getChoice(3, 2)), ">>")
    t.fails(function() choice:setChoice(5, 1, {"B"}) end, "out of bounds")
    choice:remove()
  end},
  {name = "either the method or the function keeps a choice from being made", run = function(t)
    local choice = show(t, GonerChoice(0, 0, nil, nil, function(label) return label == "NO" end))
    t.tap("confirm")
    t.eq(choice.state, "CHOICE")
    function choice:onHover() return false end
    t.tap("right")
    t.eq(choice.selected_x, 1)
    choice:remove()
  end},
  {name = "a function that fails is told of the choice only once", run = function(t)
    local choice = Vantora.Stage:addChild(GonerChoice(0, 0, nil, function() error("broken") end))
    choice:finish()
    t.fails(function() choice:update() end, "broken")
    choice:update()
    t.eq({choice.done, choice.stage}, {true, nil})
  end},
  {name = "the heart arrives in fast-forward too", run = function(t)
    local choice = GonerChoice()
    choice:moveSelection(2, 1, 1, 0)
    DTMULT = 10
    choice:update()
    t.eq(choice.soul.x, choice.soul_target_x)
  end},
  {name = "a name", run = function(t)
    local named
    local keyboard = show(t, GonerKeyboard(3, nil, function(text) named = text end, function(key) return key == "C" end))
    local function go(...)
      for _, action in ipairs({...}) do t.tap(action) end
    end
    local function key() return (keyboard.choicer:getChoice(keyboard.choicer.selected_x, keyboard.choicer.selected_y)[1]) end
    go("left", "left", "left", "up")
    t.eq(key(), "BACK")
    go("right", "right")
    t.eq(key(), "U")
    go("left", "confirm")
    t.eq({key(), keyboard.fade_out}, {"END", false}, "no name yet")
    go("right", "up", "up", "confirm", "right", "confirm", "right", "confirm", "right", "confirm", "right", "confirm")
    t.eq(keyboard.text, "ABD")
    t.tap("cancel", 16)
    t.eq(keyboard.text, "", "held")
    go("confirm")
    keyboard.choicer:setSelectedOption(9, 3)
    go("confirm")
    t.ticks(10)
    t.eq({named, keyboard.done}, {"E", true})
  end},
}
