-- Menus whose item begins something else.
local menus = dofile("tests/helpers/menus.lua")

local function oneEnemy()
  local encounter = Encounter()
  encounter:addEnemy(EnemyBattler("tolan")).id = "simple"
  return encounter
end

-- What an item may lead to, and how that ends.
local ways = {
  {"a fight", function() Game:encounter(oneEnemy(), false) end, function() Game.battle:returnToWorld() end},
  {"a fight with its transition", function() Game:encounter(oneEnemy()) end, function() Game.battle:returnToWorld() end},
  {"a door", function() Game.world:mapTransition(Game.world.map.id) end},
  {"a map", function() Game.world:loadMap(Game.world.map.id) end},
  {"a shop", function() Game:enterShop(Shop()) end, function() Game.shop:leaveImmediate() end},
  {"a shop's door", function() Game.world:shopTransition(Shop()) end, function() Game.shop:leaveImmediate() end},
  {"a fade of its own", function()
    Game.world.fader:fadeOut(function()
      Game.world:loadMap(Game.world.map.id)
      Game.world.fader:fadeIn()
    end, {speed = 1})
  end},
  {"a legend", function() Game:startLegend(function(legend) legend:wait(1) end) end},
  {"a legend behind a fade", function() Game:fadeIntoLegend(function(legend) legend:wait(1) end) end},
}

-- A menu made of components, with an item that does this.
local function openComponents(_, use)
  local menu = BasicMenuComponent(FixedSizing(200, 100))
  menu:setLayout(VerticalLayout())
  menu:addChild(TextMenuItemComponent("Use", use))
  menu:setCancelCallback(function() Game.world:closeMenu() end)
  menu:setFocused()
  Game.world:openMenu(menu)
  return menu
end

-- One that a mod wrote itself.
local function openOwn(_, use)
  local menu = Object()
  menu.close = menu.remove
  function menu:onKeyPressed(key)
    if Input.is("confirm", key) then use() elseif Input.is("cancel", key) then Game.world:closeMenu() end
  end
  return Game.world:openMenu(menu)
end

local function checkFree(t, what)
  t.waitFor(function() return Game.state == "OVERWORLD" and Game.world.state == "GAMEPLAY" and not Game.lock_movement end, what)
  t.ticks(10)
  local bar = Game.world.healthbar
  t.ok(not Game.world.menu and (not bar or bar.animate_out), what)
  local x = Game.world.player.x
  t.tap("right", 5)
  t.ok(Game.world.player.x > x, what .. ", and the player walks")
  t.tap("menu")
  t.ok(Game.world.menu, what .. ", and the menu opens")
  t.tap("cancel")
  t.eq(Game.world.menu, nil, what)
end

-- A mod's own menu is there again afterwards, unless the map changes.
local function leadAway(t, open, own)
  for _, row in ipairs(ways) do
    local name, go, comeBack = table.unpack(row)
    local used, map = 0, Game.world.map
    local function use()
      used = used + 1
      go()
    end
    open(t, use)
    local menu = Game.world.menu
    for _ = 1, 20 do t.tap("confirm") end
    t.eq(used, 1, name)
    if comeBack then
      t.waitFor(function() return Game.battle or Game.shop end, name)
      comeBack()
    end
    if own and Game.world.map == map then
      t.waitFor(function() return Game.state == "OVERWORLD" and not Game.lock_movement end, name)
      t.eq({Game.world.menu, Game.world.state}, {menu, "MENU"}, name)
      t.ticks(2)
      t.tap("cancel")
    end
    checkFree(t, name)
  end
end

return {
  state = "game", blind = true,

  {name = "a menu whose item leads away is gone", run = function(t)
    leadAway(t, menus.openOnItem)
  end},
  {name = "a menu of the light world whose item leads away is gone", state = "light", run = function(t)
    leadAway(t, menus.openOnItem)
  end},
  {name = "a mod's own menu whose item leads away hears nothing meanwhile, and is there again", run = function(t)
    leadAway(t, openComponents, true)
    leadAway(t, openOwn, true)
  end},
  {name = "a menu whose item has begun a scene hears nothing, and is there afterwards", state = "light", run = function(t)
    local used = 0
    local menu = openComponents(t, function()
      used = used + 1
      Game.world:startCutscene(function(cutscene)
        cutscene:wait(0.5)
        cutscene:text({"Tick.", "Tock."})
      end)
    end)
    for round = 1, 2 do
      for _ = 1, 3 do t.tap("confirm") end
      t.ticks(20)
      t.tap("cancel")
      t.eq({used, Game.world.menu, Game.world:hasCutscene()}, {round, menu, true})
      t.waitFor(function() return not Game.world:hasCutscene() end, "the text is read", "confirm")
    end
    t.tap("cancel")
    checkFree(t, "closed")
  end},
  {name = "nobody calls from the phone while a scene runs", state = "light", run = function(t)
    Game:setFlag("has_cell_phone", true)
    Game.world:registerCall("Home", function() end)
    menus.open(t)
    menus.tap(t, "down*2 confirm")
    local scene = Game.world:startCutscene(function(cutscene) cutscene:wait(1) end)
    t.tap("confirm")
    t.eq({Game.world.cutscene, Game.world.menu.state}, {scene, "CELLMENU"})
  end},
}
