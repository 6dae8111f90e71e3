-- The flag editor and the portrait viewer.
local debugging = dofile("tests/helpers/debugging.lua")
local tap = dofile("tests/helpers/menus.lua").tap
local answer, choose = debugging.answer, debugging.choose

local function listed(tools)
  local flags = Utils.copy(tools.filtered_flags_list)
  table.sort(flags)
  return table.concat(flags, " ")
end

local function edit(t, tools, flag)
  tools.current_selecting = Utils.getIndex(tools.filtered_flags_list, flag) + 1
  t.tap("confirm")
end

return debugging.cases({
  state = "game", blind = true,

  {name = "flags are edited by their kind", run = function(t, tools)
    local long = "a_flag_whose_name_is_far_too_long_for_the_column_that_it_has_to_stand_in"
    Game.flags = {door = false, cakes = 3, [long] = "A long motto, too", list = {1}}
    choose(t, "Flag Editor")
    edit(t, tools, "door")
    edit(t, tools, "list")
    for _, row in ipairs({{"many", 3}, {"1e999", 3}, {" 0x10 ", 16}, {"-2.5", -2.5}}) do
      edit(t, tools, "cakes")
      answer(t, row[1])
      t.eq(Game.flags.cakes, row[2], row[1])
    end
    t.point(100, 220)
    edit(t, tools, long)
    t.type("!")
    debugging.picture(t, "debug_flags")
    t.ticks(3)
    t.tap("return")
    edit(t, tools, "cakes")
    t.type("0001")
    t.click(tools.window.x + 210, tools.window.y + 85)  -- Cancel
    t.eq({Game.flags, tools.window}, {{door = true, cakes = -2.5, [long] = "A long motto, too!", list = {1}}})
  end},

  {name = "the filter goes by kind, pattern or beginning", run = function(t, tools)
    Game.flags = {door_a = true, door_b = 1, back_door = "x", ["a.b"] = 2}
    for _, row in ipairs({
      {"any", "^door", "pattern", "door_a door_b"}, {"any", "door", "invert_startsWith", "a.b back_door"},
      {"number", "", "invert_pattern", "a.b door_b"}, {"any", "%.", "pattern", "a.b"}, {"string", "zzz", "other", "back_door"},
      {"any", "[door", "pattern", ""}, {"any", "door%", "pattern", ""}, {"boolean", "(", "invert_pattern", "door_a"},
    }) do
      Utils.merge(Mod.info, {defaultFlagFilterType = row[1], defaultFlagFilterQuery = row[2], defaultFlagFilterMode = row[3]})
      tools:refresh()
      tools:setState("FLAGS")
      t.eq(listed(tools), row[4], row[2])
    end
  end},

  {name = "the filter's page changes nothing until it is saved", run = function(t, tools)
    Game.flags = {door_a = true, door_b = 1, gate = false}
    choose(t, "Flag Editor")
    tap(t, "confirm confirm cancel")
    t.eq({tools.state, listed(tools)}, {"FLAGS", "door_a door_b gate"})
    tap(t, "confirm confirm down confirm down")
    answer(t, "door")
    t.eq(tools.current_selecting, 3)
    t.tap("confirm")
    debugging.picture(t, "debug_filter")
    tap(t, "down*2 confirm")
    t.eq({tools.state, listed(tools)}, {"FLAGS", "gate"})
    tap(t, "confirm up*2 confirm up confirm")
    t.eq(listed(tools), "door_a door_b gate", "reset")
    t.tap("cancel")
    t.eq(debugging.names()[tools.current_selecting], "Flag Editor")
  end},

  {name = "a click on a portrait copies its name, and the wheel stops at the ends", run = function(t, tools)
    choose(t, "Portrait Viewer")
    t.scroll(0, 100)
    t.point(230, 140)
    debugging.picture(t, "debug_faces")
    t.click(230, 140)
    t.eq({tools.faces_y, TextInput.getClipboard()}, {0, tools.clicked_name:match("[^/]*$")})
    t.scroll(0, -2)
    t.ticks()
    t.eq(tools.faces_y, -64)
    t.scroll(0, -10000)
    t.ticks()
    t.eq((tools.faces_y - 336) % 128, 0)
    t.tap("cancel")
    t.eq(tools.state, "MENU")
  end},

  {name = "a text box's portrait is changed from its context menu", run = function(t, tools)
    local box = Game.stage:addChild(Textbox(56, 344, 529, 103))
    box:setFace("marvi_bangs/happy")
    tools:openSelection()
    t.click(box.x + box.face.x + 30, box.y + box.face.y + 30, 2)
    debugging.clickItem(t, "Change")
    t.scroll(0, 10000)
    t.click(100, 140)
    t.eq(tools.state, "SELECTION")
    t.ok(box.face.texture_path:find(box.actor.portrait_path .. "/", 1, true))
  end},
})
