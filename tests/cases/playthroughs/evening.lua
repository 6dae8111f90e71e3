-- An evening with each mod that we ship, by a player who presses keys at random. It is a row of sittings: each begins at
-- one of the mod's maps, encounters, shops or scenes, and lasts until the party is free to walk again. There must be no
-- error, no warning and no state that can't be left, and the memory at the end is within a tenth of that after five minutes.
--
--   EVENING_MINUTES=60   of game time for each mod
--   EVENING_MOD=example  only that one. The memory of the process means most then
--   EVENING_PLACE=dummy  only the places of that id
--   EVENING_SEED=2       another evening
--   EVENING_LOG=1        prints each sitting as it begins, the memory every five minutes, and at last what was seen
--   CASES_RATE=60        ticks a second, for the mods that allow it
local chance = dofile("tests/helpers/chance.lua")
local sights = dofile("tests/helpers/sights.lua")

local minutes = tonumber(os.getenv("EVENING_MINUTES")) or 1
local seed = tonumber(os.getenv("EVENING_SEED")) or 1
local logs = os.getenv("EVENING_LOG")

local longest_sitting = 40  -- seconds, before the player looks for the way out
local patience = {turns = 3, seconds = 120}  -- for a new wave, in a battle that nobody may lose
local longest_way_out = 10  -- minutes
local weighing_time = 5 * 60
local allowed_growth = 1.1

-- home         a quiet map, where the memory is weighed and most sittings begin
-- made_for     the maps of the encounters and scenes that don't belong there
-- keys         the mod's own, which need the setting `debug`
-- scenes       cutscenes that only the console or the debug menu starts
-- waves        the same for waves, by the encounter that they are tried in
-- finale       an encounter that is too slow for more than one sitting, which the party loses
-- losesPlayer  whether the mod may have blown the player up on purpose. The way out is then to start again
-- warning      one that is meant
local mods = {
  {id = "templated", home = "room1"},
  {id = "example", home = "room1"},
  {id = "pemblow", home = "arena", rate = 30,
    made_for = {["eternal orvessa"] = "eternal orvessa arena", machine = "curly machine", rizzle = "rizzle_final",
      selkira = "selkira battle", ["selkira/battle"] = "selkira battle", ["knight/prebattle"] = "spirehold_fountain"},
    scenes = {"selkira/battle", "knight/prebattle"},
    waves = {["orvessa/deck"] = "orvessa", ["orvessa/hats"] = "orvessa", ["eternal_orvessa/rockets"] = "eternal orvessa"},
    isAtTitle = function() return Game.stage:getObjects(TitleScreen)[1] and not Game.battle end,
    losesPlayer = function() return Game.world.map.id == "test" end,
    warning = "[WARNING] Global 'ShadowmenActor' already exists, replacing"},
  {id = "_testmod", home = "alley", keys = {"e", "r", "t", "i", "y", "u", "5", "p", "f", "space"},
    scenes = {"hey.face", "hey.fade", "hey.miniface", "nonstop", "testing.image", "testing.goner", "testing.goner_choice",
      "testing.japanese", "testing.zq_choicer"},
    waves = {collidetest = "bugglebyte", solidtest = "bugglebyte"}, finale = "bugglebyte_lots",
    losesPlayer = function(evening) return evening.tapped.u end},
}

local choosing = {"confirm", "confirm", "confirm", "confirm", "cancel", "menu", "up", "down", "down", "left", "right", "right"}
local walking = {"confirm", "confirm", "cancel", "up", "down", "left", "right"}
local leaving = {"confirm", "cancel", "cancel", "up", "down", "down", "left", "right"}
local browsing = {"confirm", "confirm", "confirm", "up", "down", "left", "right", "right"}
local curious = {keys = browsing, pace = 15, holds = 0}  -- gets to the bottom of a menu
local moods = {
  curious,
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

-- Whether no step leads anywhere. Out of a wall that somebody stands in, one does.
local function isWalledIn()
  local player = Game.world.player
  local x, y = player:getPosition()
  local function isOpen(step)
    player:move(step[1], step[2], 3, true)
    local has_moved = player.x ~= x or player.y ~= y
    player:setPosition(x, y)
    return has_moved
  end
  return not Utils.any({{1, 0}, {-1, 0}, {0, 1}, {0, -1}}, isOpen)
end

local function describeState()
  local world, scene = Game.world, Game.battle or Game.shop or Game.world.menu
  return ("%s, %s on the map %s, %s%s%s%s"):format(Game.state, world.state, world.map.id,
    scene and Utils.getClassName(scene) .. " in " .. tostring(scene.state) or "no scene",
    Game.battle and " of turn " .. Game.battle.turn_count or "",
    world:hasCutscene() and ", in a cutscene" or "", Game.lock_movement and ", movement locked" or "")
end

-- Won or left, or in one of Pemblow's own endings.
local function isOver(battle)
  return battle.state == "TRANSITIONOUT" or battle.party[1].sprite.anim == "battle/victory"
    or Utils.any(battle.enemies, function(enemy) return enemy.ending end)
end

-- Every place where a sitting may begin.
local function listPlaces(mod)
  local places = {{kind = "file", id = "new"}, {kind = "file", id = "saved"}}
  local maps = Utils.merge(Utils.copy(Registry.maps), Registry.map_data)
  for kind, definitions in Utils.orderedPairs({map = maps, encounter = Registry.encounters, shop = Registry.shops,
    wave = mod.waves}) do
    for id in Utils.orderedPairs(definitions) do
      if id ~= mod.finale then table.insert(places, {kind = kind, id = id}) end
    end
  end
  for _, id in ipairs(mod.scenes or {}) do table.insert(places, {kind = "scene", id = id}) end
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
    tapped = {}, fought = {}, won = setmetatable({}, {__mode = "k"}), seen = sights.begin(),
    settings = Utils.copy(Vantora.Config)}, Evening)
end

function Evening:seconds() return self.ticks / self.t.rate end
function Evening:onceIn(seconds) return self.roll(math.ceil(seconds * self.t.rate)) == 1 end

function Evening:log(text, ...)
  if logs then print(("%s %d:%02d " .. text):format(self.mod.id, self:seconds() // 60, self:seconds() // 1 % 60, ...)) end
end

-- A random walk finds little, so the party is sometimes put beside something on the map, and goes for it.
function Evening:stray()
  local world, roll = Game.world, self.roll
  local things = Utils.filter(world.map.events, function(event) return event.parent == world end)
  if not things[1] or world.player.state ~= "WALK" or isWalledIn() then return end
  local savepoint = Utils.filter(things, function(event) return event:includes(Savepoint) end)[1]
  local thing, x, y = roll(5) == 1 and savepoint or roll(things), world.player:getPosition()
  local middle_x, middle_y = thing:getRelativePos(thing.width / 2, thing.height / 2, world)
  world.player:setPosition(middle_x + roll(120) - 60, middle_y + roll(120) - 60)
  if world:checkCollision(world.player.collider) then return world.player:setPosition(x, y) end
  self.goal = {x = middle_x, y = middle_y, till = self:seconds() + 1}
end

-- Walks towards the goal for a tick, and tries to talk to it.
function Evening:approach()
  local goal, player = self.goal, Game.world.player
  local way = Utils.facingFromAngle(Utils.angle(player.x, player.y, goal.x, goal.y))
  self.hands.hold(self:onceIn(0.2) and {way, "confirm"} or {way})
end

function Evening:tapOwnKey()
  local key = self.roll(self.mod.keys)
  self.tapped[key] = true
  self.t.tap(key, self.roll(10))
end

function Evening:tick()
  local t, roll = self.t, self.roll
  if self:onceIn(4) then Utils.merge(self.hands, roll(moods)) end
  if self:onceIn(20) then t.click(roll(SCREEN_WIDTH), roll(SCREEN_HEIGHT)) end
  if self.mod.keys and self:onceIn(25) then self:tapOwnKey() end
  local menu, is_free = isPlaying() and Game.world.menu, isPlaying() and isFree()
  if menu and not self.had_menu and roll(2) == 1 then Utils.merge(self.hands, curious) end
  self.had_menu = menu and true
  if is_free and self:onceIn(3) then self:stray() end
  if self.goal and not (is_free and self:seconds() < self.goal.till) then self.goal = nil end
  if self.goal then self:approach() else self.hands.play() end
  if isPlaying() then self:watchBattle() end
  if logs and isPlaying() then self.seen.look() end
  self.ticks = self.ticks + 1
end

-- No wave and no game over may follow a battle's end. `won` is weak: a battle that it kept would keep a whole world.
function Evening:watchBattle()
  local battle = Game.battle
  if not battle then return end
  if isOver(battle) then self.won[battle] = true end
  local goes_on = Game.state == "GAMEOVER" or battle.state:find("^DEFENDING")
  if goes_on and self.won[battle] then error("more follows a battle's end: " .. describeState(), 0) end
end

function Evening:playFor(seconds)
  local finish = self:seconds() + seconds
  while isPlaying() and self:seconds() < finish do self:tick() end
end

-- Things to find in menus, and to spend in shops and battles.
function Evening:stockUp()
  local ids = Utils.getKeys(Registry.items)
  table.sort(ids)
  for _ = 1, 3 do
    local item = Registry.createItem(self.roll(ids))
    if item.light == Game:isLight() and #Game.inventory:getStorage("items") < 6 then Game.inventory:addItem(item) end
  end
  Game.money = math.max(Game.money, self.roll(500))
  Game:setTension(self.roll(100))
end

-- Also from a title screen, or from the engine's menu.
function Evening:goTo(map)
  if not isPlaying() then self:startAgain() end
  if Game.world:hasCutscene() then Game.world:stopCutscene() end
  Game:setPartyMembers(table.unpack(Mod.info.party))  -- an earlier map may have sent somebody away
  Game.world:loadMap(map)
  self.tapped = {}
end

function Evening:startAgain()
  self.hands.letGo()
  if isPlaying() then Vantora.returnToMenu() end
  self.t.reenterMod()
  Vantora.setState("Game")
  self:findWayOut()
end

-- As a developer does: Ctrl+F ends it.
function Evening:tryWave(id)
  local t = self.t
  Game:encounter(self.mod.waves[id], false)
  t.waitFor(function() return Game.battle.state == "ACTIONSELECT" end, "the first turn")
  Game.battle:setState("DEFENDINGBEGIN", {id})
  self:playFor(self.roll(longest_sitting))
  while Game.state == "LEGEND" do self:tick() end  -- one of the mod's keys tells it, and the wave waits beneath
  Vantora.Config.debug = true
  t.press("lctrl")
  t.tap("f")
  t.release("lctrl")
end

function Evening:enter(place)
  if place.kind == "map" then return self:goTo(place.id) end
  self:goTo((self.mod.made_for or {})[place.id] or self.mod.home)
  self:stockUp()
  if place.kind == "encounter" then Game:encounter(place.id, self.roll(2) == 1)
  elseif place.kind == "wave" then self:tryWave(place.id)
  elseif place.kind == "scene" then Game.world:startCutscene(place.id)
  elseif place.kind == "shop" then Game.world:shopTransition(place.id)
  elseif place.id == "saved" and Vantora.hasSaveFile() then
    self.seen.note("files", "saved and loaded")
    Vantora.loadGame()
  else Game:load() end
end

function Evening:isOut()
  return not isPlaying() or isFree() or self.mod.isAtTitle and self.mod.isAtTitle()
end

function Evening:isPlayerLost()
  if Game.world.player or Game.state ~= "OVERWORLD" or Game.world:hasCutscene() then return false end
  return self.mod.losesPlayer and self.mod.losesPlayer(self)
end

-- Each brings an end of the battle within reach of one turn.
local function weakenParty()
  for _, member in ipairs(Game.party) do member.health = math.min(member.health, 1) end
end
local function weakenEnemies()
  for _, enemy in ipairs(Game.battle.enemies) do enemy.health = math.min(enemy.health, 1) end
end
local function softenEnemies()
  for _, enemy in ipairs(Game.battle.enemies) do enemy.mercy = 100 end
end

-- Still with keys at random. A battle is only made shorter.
function Evening:findWayOut(shortcut)
  shortcut = shortcut or self.roll({weakenParty, weakenEnemies, softenEnemies})
  local began, turn = self:seconds(), nil
  while not self:isOut() do
    if self:isPlayerLost() then return self:startAgain() end
    if Game.battle and Game.battle.turn_count ~= turn and Game.battle.state == "ACTIONSELECT" then
      turn = Game.battle.turn_count
      shortcut()
      if turn % 4 == 0 then shortcut = self.roll({weakenParty, weakenEnemies}) end  -- not every battle ends that way
    end
    self:tick()
    if self:seconds() - began > longest_way_out * 60 then
      self.t.picture("stuck_" .. self.mod.id)
      error("there is no way out of " .. describeState(), 0)
    end
  end
  if isPlaying() and isFree() and isWalledIn() then error("the party can't move: " .. describeState(), 0) end
end

-- For a battle's later waves: nobody falls and nobody is spared, as long as new ones come.
function Evening:endure()
  local battle, waves = Game.battle, {}
  local news = {turn = 0, time = self:seconds()}
  while isPlaying() and Game.battle == battle and battle.turn_count <= news.turn + patience.turns
    and self:seconds() < news.time + patience.seconds do
    for _, member in ipairs(Game.party) do
      if member.health > 0 then member.health = member:getStat("health") end
    end
    for _, enemy in ipairs(battle:getActiveEnemies()) do enemy.health, enemy.mercy = enemy.max_health, 0 end
    for _, wave in ipairs(battle.waves) do
      if wave.id and not waves[wave.id] then waves[wave.id], news = true, {turn = battle.turn_count, time = self:seconds()} end
    end
    self:tick()
  end
end

function Evening:checkWarnings()
  for _, line in ipairs(self.t.log()) do
    if (line:find("^%[WARNING%]") or line:find("^%[ERROR%]")) and line ~= self.mod.warning then error(line, 0) end
  end
  Cases.forget()
end

-- The player has been in the settings, too.
function Evening:tidyUp()
  self:checkWarnings()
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
  if place.kind == "encounter" and not self.fought[place.id] and self:seconds() > weighing_time then
    self.fought[place.id] = true
    self:endure()
  end
  self:playFor(self.roll(longest_sitting))
  self:findWayOut()
end

function Evening:playFinale()
  self:log("encounter %s", self.mod.finale)
  self:enter({kind = "encounter", id = self.mod.finale})
  self:findWayOut(weakenParty)
  self:tidyUp()
end

function Evening:tellWhatWasSeen()
  if not isPlaying() then self:startAgain() end
  for _, line in ipairs(self.seen.report()) do self:log("saw %s", line) end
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
  if mod.finale and not os.getenv("EVENING_PLACE") then evening:playFinale() end
  if logs then evening:tellWhatWasSeen() end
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
