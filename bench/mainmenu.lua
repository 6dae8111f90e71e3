-- The main menu with 200 mods, each with an icon and every fourth with a preview script: entering it, which builds the
-- list; a tick while the list scrolls; and making a favourite, which builds it again. build/cases bench/mainmenu.lua
local aims = dofile("bench/common/aims.lua")
local menu = dofile("tests/helpers/mainmenu.lua")

return menu.cases({
  {name = "200 mods", run = function(t)
    local mods, icon = {}, Utils.readFile("assets/sprites/vantora/mod_icon.png")
    for i = 1, 200 do
      mods[i] = {('"name": "Mod %d", "subtitle": "One of many", "version": "v1.%d", "engineVer": "v1.0.0"'):format(i, i),
        ["icon.png"] = icon, ["preview.lua"] = i % 4 == 0 and "return {draw = function() end}" or nil}
    end
    menu.enter(t, mods)
    aims.report("main menu, 200 mods: entering", aims.time(function() Vantora.setState("MainMenu") end, 5), 1)
    t.tap("confirm")
    t.press("down")
    local update, draw = aims.timeState(t, 300, MainMenu)
    t.release("down")
    aims.report("main menu, 200 mods: a tick of scrolling", update + draw, 1)
    aims.report("main menu, 200 mods: a new favourite", aims.time(function() MainMenu.mod_list:buildModListFavorited() end, 5), 1)
  end},
})
