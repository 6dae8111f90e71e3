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

-- One that a mod wrote itself, without a method to close it.
local function openPlain(_, use)
  local menu = Object()
  function menu:onKeyPressed(key) if Input.is("confirm", key) then use() end end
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

local function leadAway(t, open)
  for _, row in ipairs(ways) do
    local name, go, comeBack = table.unpack(row)
    local used = 0
    open(t, function()
      used = used + 1
      go()
    end)
    for _ = 1, 20 do t.tap("confirm") end
    t.eq(used, 1, name)
    if comeBack then
      t.waitFor(function() return Game.battle or Game.shop end, name)
      comeBack()
    end
    checkFree(t, name)
  end
end

return {
  state = "game", blind = true,

  {name = "a menu whose item leads away is gone", run = function(t)
    leadAway(t, menus.openOnItem)
    leadAway(t, openComponents)
  end},
  {name = "so is one that can't close itself", run = function(t)
    for _, way in ipairs({ways[1], ways[5], ways[6], ways[8]}) do
      local menu = openPlain(t, way[2])
      t.tap("confirm")
      t.waitFor(function() return menu:isRemoved() end, way[1])
      t.ticks(20)
      if way[3] then way[3]() end
      checkFree(t, way[1])
    end
  end},
  {name = "a menu of the light world whose item leads away is gone", state = "light", run = function(t)
    leadAway(t, menus.openOnItem)
    leadAway(t, openComponents)
  end},
  {name = "a menu behind a text hears nothing, and is there afterwards", state = "light", run = function(t)
    local used = 0
    local menu = openComponents(t, function()
      used = used + 1
      Game.world:showText({"Tick.", "Tock."})
    end)
    for round = 1, 2 do
      t.tap("confirm")
      t.ticks(20)
      t.tap("cancel")
      t.eq({used, Game.world.menu, Game.world:hasCutscene()}, {round, menu, true})
      t.waitFor(function() return not Game.world:hasCutscene() end, "the text is read", "confirm")
    end
    t.tap("cancel")
    checkFree(t, "closed")
  end},
}
