-- The object selection with its context menus and windows, worked with the mouse.
local debugging = dofile("tests/helpers/debugging.lua")
local clickItem, names = debugging.clickItem, debugging.names

local function block(x, y, size, parent) return (parent or Game.stage):addChild(Rectangle(x, y, size, size)) end

local function ctrl(t, key)
  t.press("lctrl")
  t.tap(key)
  t.release("lctrl")
end

local function drag(t, from_x, from_y, to_x, to_y)
  t.mouseDown(from_x, from_y)
  t.ticks()
  t.point(to_x, to_y)
  t.ticks()
  t.mouseUp()
  t.ticks()
end

-- Each object of the game is copied and pasted, cut and pasted, and lives on for a while.
local function copyEverything(t, tools)
  for _, object in ipairs(Game.stage:getObjects()) do
    if object.stage and object:canDebugSelect() and object:isFullyVisible() and object:canDeepCopy() then
      tools:selectObject(object)
      object:getDebugInfo()
      object:getDebugOptions(ContextMenu())
      tools:copyObject(object)
      tools:pasteObject()
      local copy = tools.object
      t.ok(copy ~= object and copy.parent == object.parent, Utils.getClassName(object))
      t.ticks()
      tools:cutObject(copy)
      tools:pasteObject()
      t.ticks()
      copy:remove()
    end
  end
end

return debugging.cases({
  state = "game", blind = true,

  {name = "the deepest is picked, then the smallest, then the oldest", run = function(t, tools)
    local large, small = block(0, 0, 100), block(0, 0, 50)
    local twin, inner = block(0, 0, 50), block(20, 20, 70, large)
    block(0, 0, 10, large):setScale(0)
    block(0, 0, 10, large).debug_select = false
    Game.world.visible = false
    function twin:getDebugRectangle() end
    t.ok(tools:detectObject(5, 5) == small)
    t.ok(tools:detectObject(25, 25) == inner)
    t.ok(tools:detectObject(99, 0) == large)
    t.eq(tools:detectObject(100, 0), nil)
    large.visible, small.visible = false, false
    t.ok(tools:detectObject(25, 25) == twin)
  end},

  {name = "the game stops, an object is dragged, and all goes on", mod = "example", run = function(t, tools)
    t.ticks(10)
    t.tap("object_selector")
    t.ticks(18)
    t.eq({Game.stage.timescale, Game.stage.active, OVERLAY_OPEN}, {0, false, false})
    local player = Game.world.player
    local x, y = player:getScreenPos()
    drag(t, x, y - 20, x - 60, y + 10)
    t.eq({tools.object == player, player:getScreenPos()}, {true, x - 60, y + 30})
    debugging.picture(t, "debug_selection")
    t.click(x - 60, y + 10, 2)
    t.point(x - 20, y + 60)
    debugging.picture(t, "debug_context")
    t.click(1, 1, 3)
    t.ticks(19)
    t.eq({tools.state, tools.context, tools.last_object, player:getFX("debug_flash"), Game.stage.timescale}, {"IDLE", nil, nil, nil, 1})
  end},

  {name = "a gamepad drags with its cursor, and the game doesn't see it", run = function(t, tools)
    local square = block(300, 220, 40, block(0, 0, 0, block(0, 0, 0)))
    Input.gamepad_cursor_x, Input.gamepad_cursor_y = 315, 235
    tools:openSelection()
    t.press("gamepad:a")
    t.ticks()
    t.eq({tools.object == square, tools.grabbing, Input.down("confirm")}, {true, true, false})
    Input.gamepad_cursor_x = 325
    t.ticks()
    t.release("gamepad:a")
    t.ticks()
    t.eq({square.x, tools.grabbing}, {310, false})
    Input.gamepad_cursor_x = 315
  end},

  {name = "a dropped chaser waits, then glides back to its path", run = function(t, tools)
    Game.world.map.paths.line = {shape = "line", points = {{x = 40, y = 100}, {x = 160, y = 100}}, length = 120, closed = false}
    local chaser = Game.world:spawnObject(ChaserEnemy("pellam", 0, 0, {path = "line", speed = 1}))
    tools:openSelection()
    t.ticks(20)
    drag(t, chaser.x, 80, chaser.x, 380)
    t.ticks(30)
    t.eq(chaser.y, 400)
    tools:closeSelection()
    local longest, last = 0, chaser.y
    for _ = 1, 45 do
      t.ticks()
      longest, last = math.max(longest, math.abs(chaser.y - last)), chaser.y
    end
    t.eq({chaser.y, chaser.debug_y}, {100, nil})
    t.ok(longest < 30, "its longest step is " .. longest)
  end},

  {name = "a copy is pasted again and again, what is cut only once", run = function(t, tools)
    local holder = block(0, 0, 0)
    local square = block(10, 10, 20, holder)
    square.notes = {"own"}
    tools:openSelection()
    t.click(15, 15)
    ctrl(t, "c")
    for _, x in ipairs({100, 200}) do
      t.point(x, 50)
      ctrl(t, "v")
      t.eq({tools.object.x, tools.object.notes, #tools.object.draw_fx, tools.object.parent == holder}, {x, {"own"}, 1, true})
    end
    t.tap("delete")
    t.click(15, 15)
    ctrl(t, "x")
    t.eq({#holder.children, tools.object}, {1, nil})
    holder:remove()
    t.ticks()
    ctrl(t, "v")
    ctrl(t, "v")
    local squares = Utils.filter(Game.stage:getObjects(Rectangle), function(found) return found.notes end)
    t.eq({square.parent == Game.stage, #squares, tools.copied_object}, {true, 1, nil})
  end},

  {name = "everything on a map can be copied", mod = "example", run = function(t, tools)
    Game.world:showText("* Hello.")
    copyEverything(t, tools)
  end},

  {name = "everything in a battle can be copied", mod = "sparring", state = "battle", encounter = "three", run = copyEverything},

  {name = "copies of a text box and of a name keyboard act on themselves", run = function(t)
    local box = Game.stage:addChild(Textbox(56, 344, 529, 103))
    box:addReaction("hm", "Hm.", "right", "bottom")
    local copy = Game.stage:addChild(box:clone())
    copy:setText("[face:marvi_bangs/happy][react:hm]a")
    t.ticks(5)
    t.eq({copy.face.texture ~= nil, #copy.reaction_instances, box.face.texture, #box.reaction_instances}, {true, 1, nil, 0})
    local menu = copy.face:getDebugOptions(ContextMenu())
    menu.items[#menu.items].callback()
    t.ok(Vantora.DebugSystem.state_reason == copy)
    Vantora.DebugSystem:setState("IDLE")

    local keyboard = Game.stage:addChild(GonerKeyboard(3))
    t.ticks(11)
    local second = Game.stage:addChild(keyboard:clone())
    keyboard.active = false
    t.tap("confirm")
    t.eq({second.text, keyboard.text}, {"A", ""})
    t.tap("cancel")
    t.eq(second.text, "")
  end},

  {name = "a context menu flips at the edges, is dragged by its title, and takes a mod's items", run = function(t, tools)
    local square, counted = block(600, 440, 40), 0
    function Mod:registerDebugContext(menu, object)
      menu:addMenuItem("Count", nil, function() counted = counted + (object == square and 1 or 0) end, {should_close = false})
    end
    tools:openSelection()
    t.click(610, 450, 2)
    local menu = tools.context
    t.eq({menu.name, menu.x + menu.width, menu.y + menu.height, OVERLAY_OPEN}, {"Rectangle", 610, 450, true})
    drag(t, menu.x + 20, menu.y + 5, 3, 3)
    t.eq({menu.x, menu.y}, {0, 0})
    clickItem(t, "Count")
    clickItem(t, "Count")
    clickItem(t, "Hide")
    t.eq({counted, square.visible, tools.context}, {2, false, nil})
    t.ticks(7)
    t.eq({menu.parent, tools.last_context}, {})

    for _, name in ipairs({"Show", "Clone", "Copy", "Paste Into", "Cut", "Explode", "Delete"}) do
      local subject = name == "Show" and square or block(0, 0, 10)
      tools:selectObject(subject)
      tools:openObjectContext(subject)
      t.ticks()
      clickItem(t, name)
      t.eq(subject:isRemoved(), name == "Cut" or name == "Explode" or name == "Delete", name)
    end
  end},

  {name = "an object's menu closes when the object leaves", run = function(t, tools)
    tools:openSelection()
    for _, leave in ipairs({function(square) square:remove() end, function() t.tap("delete") end}) do
      local square = block(600, 440, 40)
      t.click(610, 450, 2)
      t.eq(tools.context.name, "Rectangle")
      leave(square)
      t.ticks()
      t.eq({tools.context, tools.object}, {})
    end
  end},

  {name = "what closes the selection closes its menus and windows, and gives the game its keys back", run = function(t, tools)
    for _, item in ipairs({false, "Select object"}) do
      tools:openSelection()
      t.click(100, 100, 2)
      if item then clickItem(t, item) end
      ctrl(t, "o")
      t.ticks(8)
      t.eq({tools.state, tools.context, tools.window, TextInput.active, OVERLAY_OPEN, #tools.children}, {"IDLE", nil, nil, false, false, 1})
      t.tap("menu")
      t.ok(Game.world.menu)
      Game.world:closeMenu()
      t.ticks(20)
    end
  end},

  {name = "empty space offers to move the player, to make one, and to find an object", run = function(t, tools)
    tools:openSelection()
    t.click(100, 100, 2)
    t.eq(names(tools.context.items), {"Teleport", "Select object"})
    clickItem(t, "Teleport")
    t.eq({Game.world.player:getScreenPos()}, {120, 130})
    t.tap("delete")
    t.ticks(2)
    t.click(500, 100, 2)
    clickItem(t, "Spawn player")
    t.eq({Game.world.player:getScreenPos()}, {520, 130})

    t.click(100, 100, 2)
    clickItem(t, "Select object")
    local window = tools.window
    t.type("follower")
    t.click(5, 5, 3)
    t.eq({tools.state, tools.window == window}, {"SELECTION", true}, "the window has the mouse")
    t.point(window.x + 285, window.y + 85)
    debugging.picture(t, "debug_window")
    t.click(window.x + 285, window.y + 85)
    t.eq({tools.window, tools.context.name, TextInput.active}, {nil, "Follower", false})
  end},
})
