-- Two things begin on the map, the second at some distance behind the first. Whatever they are, the player gets the
-- game back: the party walks, the menu opens and closes, the screen is clear and the map's music plays.
local rooms = dofile("tests/helpers/rooms.lua")

local white = {1, 1, 1}

-- --- what may begin

local function newEncounter()
  local encounter = Encounter()
  encounter.no_end_message = true
  encounter:addEnemy(EnemyBattler("tolan"))
  return encounter
end

local function fight(way, set_up)
  if Game.battle then return end
  local encounter = newEncounter()
  if set_up then set_up(encounter) end
  Game:encounter(encounter, way)
end

local function scene(script) return function() Game.world:startCutscene(script) end end
local function door(map) return function() Game.world:mapTransition(map, "spawn") end end
local function silentLegend(legend) legend:wait(0.2) end

local starts = {
  fight = function() fight() end,
  sudden_fight = function() fight(false) end,
  fight_then_shop = function() fight(false, function(encounter)
    function encounter:onReturnToWorld() Game:enterShop("stall") end
  end) end,
  fight_then_legend = function() fight(false, function(encounter)
    function encounter:onBattleEnd() Game:fadeIntoLegend(silentLegend, nil, {speed = 0.2}) end
  end) end,
  fight_then_door = function() fight(false, function(encounter)
    function encounter:onBattleEnd() Game.world:mapTransition("cellar") end
  end) end,
  fight_then_exit = function() fight(false, function(encounter)
    function encounter:onReturnToWorld() Game:returnToMenu() end
  end) end,
  fight_then_shop_door = function() fight(false, function(encounter)
    function encounter:onBattleEnd() Game.world:shopTransition("stall") end
  end) end,
  fight_then_text = function() fight(false, function(encounter)
    function encounter:onReturnToWorld() if not Game.world:hasCutscene() then Game.world:showText("* Phew.") end end
  end) end,
  shop = function() Game:enterShop("stall") end,
  shop_door = function() Game.world:shopTransition("stall") end,
  shop_elsewhere = function() Game.world:shopTransition("stall", {map = "cellar", marker = "spawn"}) end,
  legend = function() Game:startLegend(silentLegend) end,
  legend_of_fight = function() Game:startLegend(function(legend)
    legend:wait(0.1)
    fight(false)
  end) end,
  legend_of_shop = function() Game:startLegend(function(legend)
    legend:wait(0.1)
    Game:enterShop("stall")
  end) end,
  legend_of_door = function() Game:startLegend(function(legend)
    legend:wait(0.1)
    Game.world:mapTransition("cellar")
  end) end,
  legend_fade = function() Game:fadeIntoLegend(silentLegend, nil, {speed = 0.4}) end,
  door = door("cellar"),
  light_door = door("street"),
  trapdoor = function() Game.world:loadMap("cellar") end,
  way_to_door = door("to_door"),
  way_to_shop = door("to_shop"),
  way_to_legend = door("to_legend"),
  way_to_fight = door("to_fight"),
  way_to_exit = door("to_exit"),
  exit = function() Game:returnToMenu() end,
  fall = function() Game:gameOver(320, 240) end,
  reload = function() Game:loadQuick() end,
  lightning = function() Game.fader:fadeIn({alpha = 1, color = white, speed = 0.3}) end,
  lightning_below = function() Game.world.fader:fadeIn({alpha = 1, color = white, speed = 0.3}) end,
  blink = function() Game.fader:transition(nil, nil, {speed = 0.1}) end,
  fade_scene = scene(function(cutscene)
    cutscene:wait(cutscene:fadeOut(0.3, {music = true}))
    cutscene:wait(0.1)
    cutscene:wait(cutscene:fadeIn(0.3, {music = true}))
  end),
  dark_scene = scene(function(cutscene)
    cutscene:wait(cutscene:fadeOut(0.2, {global = true, music = true}))
    cutscene:wait(0.3)
    cutscene:wait(cutscene:fadeIn(0.2, {global = true, music = true}))
  end),
  pan_scene = scene(function(cutscene)
    cutscene:wait(cutscene:panTo(500, 300, 0.5))
    cutscene:wait(cutscene:attachCamera(0.3))
  end),
  walk_scene = scene(function(cutscene)
    cutscene:wait(cutscene:walkTo("tolan", 400, 240, 0.5))
    cutscene:wait(cutscene:walkTo("marvi", 300, 260, 0.3))
  end),
  path_scene = scene(function(cutscene)
    cutscene:wait(cutscene:walkPath("marvi", {{300, 260}, {340, 260}}, {speed = 6}))
  end),
  jump_scene = scene(function(cutscene) cutscene:wait(cutscene:jumpTo("tolan", 340, 240, 8, 0.4)) end),
  door_scene = scene(function(cutscene)
    cutscene:wait(cutscene:mapTransition("cellar", "spawn"))
    cutscene:text("* Here.")
  end),
  fight_scene = scene(function(cutscene)
    if not Game.battle then cutscene:startEncounter(newEncounter(), false) end
  end),
  text = function() Game.world:showText({"* One.", "* Two."}) end,
  choice = scene(function(cutscene) cutscene:choicer({"Yes", "No"}) end),
  walk = function() Game.world.player:walkTo(330, 200, 0.3) end,
  slide = function() Game.world.player:slideTo(300, 230, 0.3) end,
  pan = function() Game.world.camera:panTo(400, 200, 0.4, "linear", function() Game.world:setCameraAttached(true) end) end,
  attach = function() Game.world:setCameraAttached(true) end,
  menu = function() Game.world:openMenu() end,
  tune = function() Game.world.music:play("determination") end,
}

local function registerPlaces()
  Registry.registerShop("stall", (Class(Shop, "stall")))
  local function place(id, fields, onEnter)
    local Place, super = Class(Map, id)
    function Place:init(world, data, ...)
      super.init(self, world, data, ...)
      self.width, self.height, self.music = 30, 20, "AUDIO_DRONE"
      for name, value in pairs(fields or {}) do self[name] = value end
    end
    function Place:onEnter() if onEnter then onEnter() end end
    Registry.registerMap(id, Place)
  end
  place("hall")
  place("cellar")
  place("street", {light = true})
  place("collapsed", {load = function() error("oops") end})
  place("to_door", nil, starts.door)
  place("to_shop", nil, starts.shop_door)
  place("to_legend", nil, starts.legend_fade)
  place("to_fight", nil, starts.fight)
  place("to_exit", nil, starts.exit)
end

-- --- what the player does about it

-- One step towards the open map: whatever is in front is brought to its end.
local function goOn(t)
  local battle, shop, world = Game.battle, Game.shop, Game.world
  if Game.state == "GAMEOVER" then t.tap("confirm")
  elseif Game.state == "BATTLE" and battle and battle.state == "ACTIONSELECT" then battle:setState("VICTORY")
  elseif Game.state == "SHOP" and shop and shop.state == "MAINMENU" then shop:setState("LEAVING")
  elseif Game.state == "OVERWORLD" and world.state == "MENU" and not Game.lock_movement then t.tap("cancel")
  elseif world:hasCutscene() and world.cutscene.choicebox then t.press("left") t.tap("confirm") t.release("left")
  elseif world:hasCutscene() then t.tap("confirm")
  else t.ticks() end
end

local function isQuiet()
  local world = Game.world
  return Game.state == "OVERWORLD" and world.state == "GAMEPLAY" and not world:hasCutscene() and not Game.lock_movement
    and not Game.battle and not Game.shop and Game.fader.state == "NONE" and world.fader.state == "NONE"
end

local function complaints(t)
  local world, found = Game.world, {}
  local function check(fine, what) if not fine then table.insert(found, what) end end
  check(Game.state == "OVERWORLD", "state " .. Game.state)
  check(world.state == "GAMEPLAY", "world " .. world.state)
  check(not Game.lock_movement, "locked")
  check(not world:hasCutscene(), "scene")
  check(not world.menu, "a menu")
  check(Game.fader.alpha == 0 and world.fader.alpha == 0, "dark")
  check(world.visible and world.active and world.player.visible, "unseen")
  for _, follower in ipairs(world.followers) do check(follower.visible, "a follower unseen") end
  check(world.music:isPlaying(), "silent")
  check(world.music.volume == 1, "volume " .. world.music.volume)
  check(#Game.stage:getObjects(Battle) + #Game.stage:getObjects(Shop) + #Game.stage:getObjects(Legend) == 0, "remains")
  check(#Game.stage:getObjects(Textbox) == 0, "textbox")
  if #found > 0 then return found end

  local before = world.player.x
  t.tap("left", 3)
  if world.player.x >= before then t.tap("right", 3) end
  check(world.player.x ~= before, "can't walk")
  t.tap("menu")
  check(world.state == "MENU", "no menu")
  t.ticks(12)
  t.tap("cancel")
  t.ticks(12)
  check(world.state == "GAMEPLAY" and not world.menu, "menu stays")
  return found
end

local left  -- for the menu

local function begin(t, record)
  left = false
  Game:load(record, nil, false)
  Game:saveQuick("spawn")
  t.ticks(2)
end

-- What remains in the player's way, or nothing.
local function remains(t)
  local quiet = 0
  for _ = 1, 400 do
    goOn(t)
    if left then return end
    quiet = isQuiet() and quiet + 1 or 0
    if quiet > 8 then break end
  end
  local found = complaints(t)
  if #found > 0 and not left then return table.concat(found, ", ") end
end

local function trouble(t, record, first, distance, second)
  begin(t, record)
  starts[first]()
  t.ticks(distance)
  pcall(starts[second])  -- some are refused, such as a scene in a scene
  return remains(t)
end

-- --- what fails to begin, or doesn't end as it should. A mod or the console may catch the errors

local function fail() error("oops") end

local mishaps = {
  {"a fight that doesn't exist", function() Game:encounter("missing") end},
  {"a fight that fails", function() fight(false, function(encounter) encounter.onBattleInit = fail end) end},
  {"a fight in place of one that failed", function()
    pcall(Game.encounter, Game, "missing")
    fight()
  end},
  {"a door to a map that fails", function() Game.world:mapTransition("collapsed") end},
  {"a door to a shop that doesn't exist", function() Game.world:shopTransition("missing") end},
  {"a legend that doesn't exist", function() Game:startLegend("missing") end},
  {"a legend that fails", function() Game:startLegend(fail) end},
  {"a fade into a legend that doesn't exist", function() Game:fadeIntoLegend("missing", nil, {speed = 0.1}) end},
  {"a scene that fails at once", function() Game.world.timer:after(0, function() Game.world:startCutscene(fail) end) end},
  {"a menu, removed in place of closing", function(t)
    Game.world:openMenu(SaveMenu())
    t.ticks(5)
    Game.world.menu:remove()
  end},
}

-- Those that lead to the others. OVERLAPS=all takes every one, which lasts some minutes; OVERLAPS=door those with a door;
-- OVERLAPS_AT="0 4 9" is how many ticks lie between the two.
local usual = {"door", "exit", "fade_scene", "fight_then_legend", "fight_then_shop", "legend_fade", "lightning", "pan_scene",
  "shop", "shop_door", "text", "way_to_door", "way_to_exit"}
local wanted = os.getenv("OVERLAPS")

return {
  state = "game", blind = true,

  {name = "whatever begins while something else does, the player gets the game back", minutes = wanted and 900 or 60, run = function(t)
    registerPlaces()
    Utils.hook(Vantora, "returnToMenu", function() left = true end)
    Game.world:loadMap("hall")
    local record, troubles = Game:save("spawn"), {}
    local names = wanted and Utils.getKeys(starts) or usual
    table.sort(names)
    for _, first in ipairs(names) do
      for _, second in ipairs(names) do
        for distance in (os.getenv("OVERLAPS_AT") or "3"):gmatch("%d+") do
          if not wanted or wanted == "all" or wanted == first or wanted == second then
            local found = trouble(t, record, first, tonumber(distance), second)
            if found then table.insert(troubles, ("%s, %s ticks later %s: %s"):format(first, distance, second, found)) end
          end
        end
      end
    end
    t.eq(table.concat(troubles, "\n"), "")
  end},

  {name = "whatever fails to begin, the player gets the game back", onError = function() end, run = function(t)
    registerPlaces()
    Game.world:loadMap("hall")
    local record, troubles = Game:save("spawn"), {}
    for _, mishap in ipairs(mishaps) do
      begin(t, record)
      pcall(mishap[2], t)
      t.ticks(2)
      local found = remains(t)
      if found then table.insert(troubles, mishap[1] .. ": " .. found) end
    end
    t.eq(table.concat(troubles, "\n"), "")
  end},
}
