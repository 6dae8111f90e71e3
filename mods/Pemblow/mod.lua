-- Pemblow: two fights with an illusionist, behind a title screen. STORY.md tells who she is.

Mod.VIDEO_MODE = false  -- for recording a showcase: no title menu, and the first fight leads on to the second

-- Marks of this run, never saved.
Mod.flags = {
  splash = true,      -- the maker's splash and the warning are still to be shown
  encounter = false,  -- the party has met Orvessa: a retry skips the talk
  secret = false,
}

-- --- the player's options

-- In the order of the settings screen and of the file. Those with an item say how many of it the party gets.
Mod.OPTIONS = {
  {name = "绒毛披萨", default = 1, item = "fuzzypizza", help = "回复 110 HP。"},
  {name = "酷拉熊", default = 3, item = "koola", help = "回复 50 HP。"},
  {name = "PopCorn", label = "爆!米花", default = 2, item = "popcorn", help = "回复 90 HP。"},
  {name = "复活片", default = 1, item = "revivebrite", help = "回复全员 100% HP。"},
  {name = "NoShadowMantle", label = "不使用暗影斗篷 (无伤模式)", default = false, help = "无伤模式。"},
  {name = "Instant", label = "跳过开场", default = false, help = "跳过开场动画。"},
}

-- What the file holds: `values` are texts, "nil" where the entry of `default` applies.
Mod._options = {}

-- Whatever the file lacks, or has of the wrong kind, is as built in.
local function completeOptions(stored)
  local function entry(list, index)
    if type(stored) == "table" and type(stored[list]) == "table" then return stored[list][index] end
  end
  local options = {values = {}, default = {}}
  for i, option in ipairs(Mod.OPTIONS) do
    local value, default = entry("values", i), entry("default", i)
    if type(default) ~= type(option.default) then default = option.default end
    options.values[i], options.default[i] = tostring(value), default
  end
  return options
end

-- Where nothing can be written, they hold until the game is left.
function Mod:_saveOptions()
  local saved, problem = pcall(Vantora.saveData, "options", self._options)
  if not saved then warn("The options couldn't be saved: " .. tostring(problem)) end
end

local function loadOptions()
  local readable, stored = pcall(Vantora.loadData, "options")
  if not readable then warn("The options are damaged, so the built-in ones apply: " .. tostring(stored)) end
  Mod._options = completeOptions(stored)
  if stored == nil then Mod:_saveOptions() end
end

-- A number for a count, true or false for a switch.
function Mod:_readOptionEntry(name)
  for i, option in ipairs(self.OPTIONS) do
    if option.name == name then
      local text = self._options.values[i]
      if text == "nil" then return self._options.default[i] end
      if text == "true" or text == "false" then return text == "true" end
      return tonumber(text) or text
    end
  end
  error("there is no option " .. tostring(name), 2)
end

local function isNoHitRun() return Mod:_readOptionEntry("NoShadowMantle") == true end

function Mod:_healParty()
  for _, member in ipairs(Game.party) do member:heal(member:getStat("health"), false) end
end

-- Readies the party for a fight: healed, and with nothing in its pockets but what the options say.
function Mod:_getItems()
  self:_healParty()
  Game.inventory:clear()
  for _, option in ipairs(self.OPTIONS) do
    for _ = 1, option.item and tonumber(self:_readOptionEntry(option.name)) or 0 do
      if not Game.inventory:tryGiveItem(option.item) then break end
    end
  end
  Game.inventory:addItemTo("key_items", "cell_phone")
  if not isNoHitRun() then Game.inventory:addItemTo("key_items", "shadow_mantle") end
end

-- --- the engine's events

function Mod:init()
  FRAMERATE = 30  -- many waves count updates, not seconds
  loadOptions()
  System.setWindowTitle(self.info.name)
  System.setWindowIcon(Assets.getTextureData("icon"))
end

-- On the stage of the credits nothing would begin again.
function Mod:save(data)
  if data.room_id == "arena" and not Game.battle then data.room_id = "splash" end
end

-- --- changes to the engine

-- A bullet is asked for its damage when it strikes a soul that isn't safe.
Utils.hook(Bullet, "getDamage", function(getDamage, bullet)
  local battle = Game.battle
  if isNoHitRun() and battle then Game:gameOver(battle:localToScreenPos(battle:getSoulLocation())) end
  return getDamage(bullet)
end)

Utils.hook(Bullet, "getTarget", function(getTarget, bullet)
  return isNoHitRun() and "ANY" or getTarget(bullet)
end)

-- This game's menu is its title screen.
Utils.hook(Game, "returnToMenu", function(_, game)
  game.fader:fadeOut(function()
    game.state = "OVERWORLD"
    game.fader:fadeIn({speed = 0.5})
    game.world:loadMap("splash")
  end, {speed = 0.5, music = 10/30})
  game.state = "EXIT"  -- no key and no scene comes between
end)

-- Numbers stay in sight when a wave moves the camera or covers the screen.
Utils.hook(Battler, "statusMessage", function(statusMessage, battler, ...)
  local number = statusMessage(battler, ...)
  number:setParallax(0)
  number:setLayer(BATTLE_LAYERS.top + 99)
  return number
end)

-- A game over doesn't end the waves, so those with a looping sound stop it in onGameOver.
Utils.hook(Game, "gameOver", function(gameOver, game, ...)
  for _, wave in ipairs(game.battle and game.battle.waves or {}) do
    if wave.onGameOver then wave:onGameOver() end
  end
  return gameOver(game, ...)
end)
