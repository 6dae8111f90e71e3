-- An evening with each mod that we ship, by a player who presses keys at random. It is a row of sittings: each begins at
-- one of the mod's maps, encounters or shops, and lasts until the party is free to walk again. There must be no error
-- and no state that can't be left, and the memory at the end is within a tenth of that after five minutes.
--
--   EVENING_MINUTES=60   of game time for each mod
--   EVENING_MOD=example  only that one. The memory of the process means most then
--   EVENING_PLACE=dummy  only the maps, encounters and shops of that id
--   EVENING_SEED=2       another evening
--   EVENING_LOG=1        prints each sitting as it begins, and the memory every five minutes
--   CASES_RATE=60        ticks a second, for the mods that allow it
local chance = dofile("tests/chance.lua")

local minutes = tonumber(os.getenv("EVENING_MINUTES")) or 1
local seed = tonumber(os.getenv("EVENING_SEED")) or 1
local logs = os.getenv("EVENING_LOG")

local longest_sitting = 40  -- seconds, before the player looks for the way out
local longest_way_out = 10  -- minutes
local weighing_time = 5 * 60
local allowed_growth = 1.1

-- `home` is a quiet map, where the memory is weighed. `keys` are the mod's own, which need the setting `debug`.
local mods = {
  {id = "templated", home = "room1"},
  {id = "example", home = "room1"},
  {id = "pemblow", home = "arena", rate = 30, isAtTitle = function() return Game.stage:getObjects(TitleScreen)[1] end,
    left_out = {test = true}},  -- its scene blows the player up for good, and no road leads there
  {id = "_testmod", home = "alley", keys = {"e", "r", "t", "i", "y", "5", "p", "f", "space"},
    left_out = {bugglebyte_lots = true}},  -- 501 enemies: bench/testmod.lua plays them
}

local choosing = {"confirm", "confirm", "confirm", "confirm", "cancel", "menu", "up", "down", "down", "left", "right", "right"}
local walking = {"confirm", "confirm", "cancel", "up", "down", "left", "right"}
local leaving = {"confirm", "cancel", "cancel", "up", "down", "down", "left", "right"}
local moods = {
  {keys = choosing, pace = 30, holds = 2},
  {keys = choosing, pace = 10, holds = 10},
  {keys = choosing, pace = 1, holds = 10},  -- reads the texts
  {keys = walking, pace = 6, holds = 70},
  {keys = walking, pace = 15, holds = 30},
  {keys = leaving, pace = 15, holds = 5},
}

-- --- how things stand

local function isPlaying() return Vantora.getState() == Game end

local function isFree()
  local world = Game.world
  return world.player and world.player:isMovementEnabled() and not world:hasCutscene() and Game.fader.state == "NONE"
end

local function describeState()
  local world, scene = Game.world, Game.battle or Game.shop or Game.world.menu
  return ("%s, %s on the map %s, %s%s%s%s"):format(Game.state, world.state, world.map.id,
    scene and Utils.getClassName(scene) .. " in " .. tostring(scene.state) or "no scene",
    Game.battle and " of turn " .. Game.battle.turn_count or "",
    world:hasCutscene() and ", in a cutscene" or "", Game.lock_movement and ", movement locked" or "")
end

-- Every place where a sitting may begin.
local function listPlaces(mod)
  local places = {{kind = "file", id = "new"}, {kind = "file", id = "saved"}}
  local maps = Utils.merge(Utils.copy(Registry.maps), Registry.map_data)
  for kind, definitions in Utils.orderedPairs({map = maps, encounter = Registry.encounters, shop = Registry.shops}) do
    for id in Utils.orderedPairs(definitions) do
      if not (mod.left_out or {})[id] then table.insert(places, {kind = kind, id = id}) end
    end
  end
  local wanted = os.getenv("EVENING_PLACE")
  return Utils.filter(places, function(place) return place.id == (wanted or place.id) end)
end

local function weigh()
  local weight = {objects = Cases.countObjects(), heap = math.floor(collectgarbage("count"))}
  weight.process = Cases.residentKilobytes()
  return weight
end

-- --- the evening

local Evening = {}
Evening.__index = Evening

function Evening.begin(t, mod)
  local roll = chance.dice(seed)
  Random.seed(seed)
  Vantora.setState("Game")
  return setmetatable({t = t, mod = mod, roll = roll, hands = chance.hands(t, roll, choosing), ticks = 0, to_visit = {},
    settings = Utils.copy(Vantora.Config)}, Evening)
end

function Evening:seconds() return self.ticks / self.t.rate end
function Evening:onceIn(seconds) return self.roll(seconds * self.t.rate) == 1 end

function Evening:log(text, ...)
  if logs then print(("%s %d:%02d " .. text):format(self.mod.id, self:seconds() // 60, self:seconds() // 1 % 60, ...)) end
end

-- A random walk finds little, so the party is sometimes put beside something on the map.
function Evening:stray()
  local world, roll = Game.world, self.roll
  local things = Utils.filter(world.map.events, function(event) return event.parent == world end)
  if not things[1] or world.player.state ~= "WALK" then return end
  local thing, x, y = roll(things), world.player:getPosition()
  local middle_x, middle_y = thing:getRelativePos(thing.width / 2, thing.height / 2, world)
  world.player:setPosition(middle_x + roll(120) - 60, middle_y + roll(120) - 60)
  if world:checkCollision(world.player.collider) then world.player:setPosition(x, y) end
end

function Evening:tick()
  local t, roll = self.t, self.roll
  if self:onceIn(4) then Utils.merge(self.hands, roll(moods)) end
  if self:onceIn(20) then t.click(roll(SCREEN_WIDTH), roll(SCREEN_HEIGHT)) end
  if self.mod.keys and self:onceIn(25) then t.tap(roll(self.mod.keys), roll(10)) end
  if isPlaying() and self:onceIn(3) and isFree() then self:stray() end
  self.hands.play()
  self.ticks = self.ticks + 1
end

-- Things to find in menus and to spend in shops.
function Evening:stockUp()
  local ids = Utils.getKeys(Registry.items)
  table.sort(ids)
  for _ = 1, 3 do
    local item = Registry.createItem(self.roll(ids))
    if item.light == Game:isLight() and #Game.inventory:getStorage("items") < 6 then Game.inventory:addItem(item) end
  end
  Game.money = math.max(Game.money, self.roll(500))
end

-- Also from a title screen, or from the engine's menu.
function Evening:goTo(map)
  if not isPlaying() then self:startAgain() end
  if Game.world:hasCutscene() then Game.world:stopCutscene() end
  Game:setPartyMembers(table.unpack(Mod.info.party))  -- an earlier map may have sent somebody away
  Game.world:loadMap(map)
end

function Evening:startAgain()
  self.t.reenterMod()
  Vantora.setState("Game")
  self:findWayOut()
end

function Evening:enter(place)
  if place.kind == "map" then return self:goTo(place.id) end
  self:goTo(self.mod.home)
  self:stockUp()
  if place.kind == "encounter" then Game:encounter(place.id, self.roll(2) == 1)
  elseif place.kind == "shop" then Game.world:shopTransition(place.id)
  elseif place.id == "saved" and Vantora.hasSaveFile() then Vantora.loadGame()
  else Game:load() end
end

function Evening:isOut()
  return not isPlaying() or isFree() or self.mod.isAtTitle and self.mod.isAtTitle()
end

-- Still with keys at random. A battle is only made shorter: in each turn, one side is left with its last point of health.
function Evening:findWayOut()
  local began, turn = self:seconds(), nil
  while not self:isOut() do
    if Game.battle and Game.battle.turn_count ~= turn and Game.battle.state == "ACTIONSELECT" then
      turn = Game.battle.turn_count
      for _, loser in ipairs(self.roll({Game.party, Game.battle.enemies})) do loser.health = math.min(loser.health, 1) end
    end
    self:tick()
    if self:seconds() - began > longest_way_out * 60 then
      self.t.picture("stuck_" .. self.mod.id)
      error("there is no way out of " .. describeState(), 0)
    end
  end
end

-- The player has been in the settings, too.
function Evening:tidyUp()
  self.hands.letGo()
  self.t.ticks()
  Input.resetBinds()
  Input.saveBinds()
  local fullscreen = Vantora.Config.fullscreen
  Utils.merge(Vantora.Config, self.settings)
  Vantora.saveConfig()
  if fullscreen ~= Vantora.Config.fullscreen then Vantora.resetWindow() end
end

function Evening:sit()
  if not isPlaying() then self:startAgain() end
  if not self.to_visit[1] then self.to_visit = listPlaces(self.mod) end
  local place = table.remove(self.to_visit, self.roll(#self.to_visit))
  self:log("%s %s", place.kind, place.id)
  Vantora.Config.debug = self.mod.keys ~= nil
  self:enter(place)
  local finish = self:seconds() + self.roll(longest_sitting)
  while isPlaying() and self:seconds() < finish do self:tick() end
  self:findWayOut()
end

function Evening:weighAtHome()
  self:goTo(self.mod.home)
  self.t.ticks(self.t.rate)
  local weight = weigh()
  self:log("objects %d, scripts' heap %d KiB, process %s KiB", weight.objects, weight.heap, weight.process or "-")
  self:findWayOut()
  return weight
end

local function play(t, mod)
  local evening, weights = Evening.begin(t, mod), {}
  evening:findWayOut()
  while evening:seconds() < minutes * 60 do
    evening:sit()
    evening:tidyUp()
    if evening:seconds() >= (#weights + 1) * weighing_time then table.insert(weights, evening:weighAtHome()) end
  end
  evening:tidyUp()
  for name, first in Utils.orderedPairs(weights[1] or {}) do
    local last = weights[#weights][name]
    t.ok(last <= first * allowed_growth, ("%s: %d at the end is near %d after five minutes"):format(name, last, first))
  end
end

local cases = {blind = true, minutes = 2 * minutes + 3 * longest_way_out}
for _, mod in ipairs(mods) do
  if (os.getenv("EVENING_MOD") or mod.id) == mod.id then
    table.insert(cases, {name = "an evening with " .. mod.id, mod = mod.id, rate = mod.rate, run = function(t) play(t, mod) end})
  end
end
return cases
