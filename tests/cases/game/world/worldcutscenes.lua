-- What the world opens and runs: menus, calls, texts, cutscenes, the camera.
local common = dofile("tests/helpers/common.lua")

return {
  state = "game",
  {name = "a menu takes the keys until it is closed, or another one opens", run = function(t)
    local world, keys = Game.world, {}
    function Mod:createMenu()
      local menu = Object()
      function menu:onKeyPressed(key) table.insert(keys, key) end
      menu.close = menu.remove
      return menu
    end
    t.tap("menu")
    local first = world.menu
    t.tap("left", 3)
    t.eq({world.state, first.layer, keys, world.player.x}, {"MENU", 601, {"left"}, 320})
    local second = world:openMenu()
    t.eq({first.stage, second.layer}, {nil, 600})
    world:closeMenu()
    t.eq({world.state, second.stage, world.menu}, {"GAMEPLAY"})

    world.can_open_menu = false
    t.eq(world:openMenu(), nil)
    world.can_open_menu = true
    world:showText("* Not now.")
    t.eq(world:openMenu(), nil)
  end},

  {name = "calls are listed in their order and counted in the game's flags", run = function(t)
    local world = Game.world
    world:registerCall("Home", "cell.home")
    world:replaceCall("Baker", 2, "cell.baker")
    world:replaceCall("Gran", 1, "cell.gran")
    world:setCellFlag("cell.gran", world:getCellFlag("cell.gran", -1) + 1)
    t.eq({world.calls, Game.flags}, {{{"Gran", "cell.gran"}, {"Baker", "cell.baker"}}, {["lightmenu#cell:cell.gran"] = 0}})
  end},

  {name = "texts are shown one after the other, and what follows them may wait", run = function(t)
    local world, read = Game.world, {}
    world:showText({"* a", "* b", "* c"}, function(cutscene)
      cutscene:wait(0.2)
      table.insert(read, "after")
    end)
    t.fails(function() world:showText("* d") end, "Attempt to start a cutscene <function> while already in cutscene <function>. A text is one too: ask Game.world:hasCutscene() first")
    t.fails(function() world:startCutscene("town", "well") end, "cutscene town.well while")
    while world:isTextboxOpen() do
      t.ticks(10)
      table.insert(read, common.written(world.cutscene.textbox.text))
      t.tap("confirm")
    end
    t.ticks(10)
    t.eq({table.concat(read):gsub("[* ]", ""), nil}, {"abcafter"})
    t.eq({Game.lock_movement, world.cutscene}, {false})
  end},

  {name = "a stopped cutscene never goes on, whoever stops it", run = function(t)
    local world, log = Game.world, {}
    t.fails(function() world:stopCutscene() end, "Attempt to stop a cutscene while none are active.")
    for _, from_inside in ipairs({true, false}) do
      world:startCutscene(function(cutscene)
        cutscene:after(function() table.insert(log, "after") end)
        cutscene:wait(0.1)
        if from_inside then world:stopCutscene() end
        table.insert(log, "went on")
      end)
      if not from_inside then world:stopCutscene() end
      t.ticks(10)
    end
    t.eq({log, Game.lock_movement, world.cutscene}, {{"after", "after"}, false})
  end},

  {name = "a cutscene that ended itself may load a map and start the next, also before its first wait", run = function(t)
    local world = Game.world
    for _, talks_first in ipairs({false, true}) do
      local done = false
      world:startCutscene(function(cutscene)
        if talks_first then cutscene:text("* Off we go.") end
        cutscene:endCutscene()
        world:loadMap("empty", 100, 100)
        world:startCutscene(function(next)
          next:wait(0.2)
          done = true
        end)
      end)
      t.waitFor(function() return done end, "the second one's end", "confirm")
      t.ticks(2)
      t.eq({world.player.x, Game.lock_movement}, {100, false})
    end
  end},

  {name = "a scene that does nothing but show a text keeps the player until that is read", run = function(t)
    Game.world:startCutscene(function() Game.world:showText("* Hm.") end)
    t.ticks(10)
    t.eq({Game.lock_movement, Game.world:isTextboxOpen()}, {true, true})
    t.waitFor(function() return not Game.lock_movement end, "the end", "confirm")
    t.eq(Game.world:isTextboxOpen(), false)
  end},

  {name = "a scene that fails at once leaves nothing behind", run = function(t)
    t.fails(function()
      Game.world:startCutscene(function(cutscene)
        cutscene:text("* Hm.", {wait = false})
        error("broken")
      end)
    end, "broken")
    t.ticks()
    t.eq({Game.lock_movement, Game.world:hasCutscene(), #Game.stage:getObjects(Textbox)}, {false, false, 0})
  end},

  {name = "a box that goes with the old map isn't waited for", run = function(t)
    for _, box in ipairs({{"text", "* Mind the step."}, {"choicer", {"Yes", "No"}}, {"textChoicer", "* Go?", {"Yes", "No"}}}) do
      local answer = "none yet"
      Game.world:mapTransition("empty")
      Game.world:startCutscene(function(cutscene) answer = cutscene[box[1]](cutscene, table.unpack(box, 2)) end)
      t.ticks(20)
      t.eq({Game.lock_movement, answer}, {false}, box[1])
    end
  end},

  {name = "the camera follows its target while that is there, on the axes that are attached", run = function(t)
    local world, camera = Game.world, Game.world.camera
    world.width, world.height = 2000, 2000
    world.player:setPosition(900, 900)
    local kite = world:spawnObject(Object(500, 600))
    world:setCameraTarget(kite)
    t.ticks()
    t.eq({camera.x, camera.y}, {500, 600})
    kite:remove()
    world:setCameraAttachedY(false)
    t.ticks()
    t.eq({camera.x, camera.y}, {900, 600})
    world:setCameraAttachedX(false)
    world:setCameraAttachedY(true)
    t.eq({camera.attached_x, camera.attached_y}, {false, true})
  end},
}
