-- A player of Pemblow, who has nothing but the keys. Its cases say: mod = "pemblow", blind = true, minutes = ...
--
--   pemblow.begin(t)                -- the game starts
--   pemblow.choose(t, "遭遇战")      -- through splash and warning to that row of the title
--   pemblow.walk(t, "right")        -- until a scene begins
--   pemblow.readUntil(t, pemblow.isChoosing, "the fight")
--   pemblow.finish(t)               -- nothing was missing, and every line fitted
--
-- With CASES_PICTURES, pemblow.film(t, name, every) keeps rows of pictures, and each page of text is kept too.
local pemblow = {}
local battles = dofile("tests/helpers/battles.lua")

local function find(class) return Game.stage and Game.stage:getObjects(class)[1] end

function pemblow.title() return find(TitleScreen) end
function pemblow.isChoosing() return battles.isIn("ACTIONSELECT") end
function pemblow.isOn(map) return Game.world.map.id == map end

-- --- what goes on beside the player's keys, in every tick

local function heal()
  for _, member in ipairs(Game.party) do member.health = member:getStat("health") end
end

-- What is wrong with the place of a page that has been typed out.
local function misfit(text)
  local box = text.parent
  if box:includes(Textbox) then
    local lines = Utils.round(text:getTextHeight() / (text:getFont():getHeight() + text.line_offset))
    return lines > 3 and lines .. " lines"
  elseif box:includes(SpeechBubble) then
    local left, top = text:localToScreenPos(0, 0)
    local right = left + text:getTextWidth()
    return (left < 8 or top < 8 or right > SCREEN_WIDTH - 8) and "off the screen"
  end
end

local function proofread(t)
  for _, text in ipairs(Game.stage and Game.stage:getObjects(DialogueText) or {}) do
    if text.text ~= "" and not text:isTyping() and not t.read[text.text] then
      t.read[text.text] = true
      t.pages = t.pages + 1
      t.picture(("%s_page_%03d"):format(t.name, t.pages))
      local problem = misfit(text)
      if problem then table.insert(t.misfits, problem .. ": " .. text.text) end
    end
  end
end

local function shoot(t)
  local film = t.film
  if film.ticks % film.every == 0 then t.picture(("%s_%s_%03d"):format(t.name, film.name, film.ticks // film.every)) end
  film.ticks = film.ticks + 1
end

-- From now on a picture every so many ticks; without a name, no more.
function pemblow.film(t, name, every) t.film = name and {name = name, every = every or 15, ticks = 0} end

-- Starts the game with the built-in options. `name` begins those of its pictures. While `t.healed` is true, as it is
-- at first, nobody falls. `t.eachTick` may be a function of the case's own, to turn a shield for instance.
function pemblow.begin(t, name)
  t.name, t.healed, t.read, t.pages, t.misfits = name or "pemblow", true, {}, 0, {}
  local tick = t.ticks
  function t.ticks(count)
    for _ = 1, count or 1 do
      tick()
      if t.healed then heal() end
      if t.film then shoot(t) end
      if t.eachTick then t.eachTick() end
      proofread(t)
    end
  end
  Random.seed(1)
  Vantora.eraseData("options")
  Vantora.setState("Game", nil, nil, false)
end

function pemblow.finish(t)
  t.eq(Utils.filter(t.log(), function(line) return line:find("[WARNING]", 1, true) end), {}, "warnings")
  t.eq(t.misfits, {}, "lines that don't fit")
end

-- --- the keys

-- Moves the title's arrow to a row, and confirms it.
function pemblow.confirmRow(t, label)
  local title = pemblow.title()
  for _ = 1, #title.rows do
    if title.rows[title.index + 1].object.text == label then return t.tap("confirm") end
    t.tap("down")
  end
  error("the title has no row " .. label, 2)
end

function pemblow.reachTitle(t)
  t.waitFor(pemblow.title, "the title", "confirm")
  t.ticks(32)
end

-- A row that leaves the title.
function pemblow.choose(t, label)
  pemblow.reachTitle(t)
  local title = pemblow.title()
  pemblow.confirmRow(t, label)
  t.waitFor(function() return title.road end, label)
  t.ticks(2)
end

-- From the title through the settings and back: pemblow.flip(t, "跳过开场")
function pemblow.flip(t, label)
  pemblow.reachTitle(t)
  pemblow.confirmRow(t, "设置")
  pemblow.confirmRow(t, label)
  t.tap("right")
  t.tap("confirm")
  pemblow.confirmRow(t, "返回")
end

function pemblow.walk(t, direction)
  t.press(direction)
  t.waitFor(function() return Game.world:hasCutscene() end, "a scene on the way " .. direction)
  t.release(direction)
end

-- For t.eachTick: holds the keys that turn the shield to the bullet which is nearest to the soul.
function pemblow.shieldBearer(t)
  local held = {}
  return function()
    local soul, nearest, x, y = Game.battle and Game.battle.soul, math.huge, 0, 0
    for _, bullet in ipairs(battles.isIn("DEFENDING") and soul and soul.shield and Game.stage:getObjects(Bullet) or {}) do
      local across, down = bullet.parent:getRelativePos(bullet.x, bullet.y, soul)
      local distance = Utils.dist(0, 0, across, down)
      if distance < nearest then nearest, x, y = distance, across, down end
    end
    local least = nearest * math.sin(math.rad(22.5))
    for key, wanted in pairs({left = x < -least, right = x > least, up = y < -least, down = y > least}) do
      if wanted and not held[key] then t.press(key) elseif held[key] and not wanted then t.release(key) end
      held[key] = wanted
    end
  end
end

local function isPageWaiting()
  return Utils.any(Game.stage:getObjects(DialogueText), function(text)
    return text.text ~= "" and text.can_advance and not text:isTyping() and not text:isDone()
  end)
end

-- Reads every page to its end and turns it, until the condition holds. Choices are left to the case.
function pemblow.readUntil(t, condition, what)
  for _ = 1, 30 * 60 * 5 do
    if condition() then return end
    if isPageWaiting() then t.tap("confirm") else t.ticks() end
  end
  error(what .. " didn't come within five minutes", 2)
end

-- Lets the party fall, and takes the game over's offer to go on.
function pemblow.loseAndRetry(t)
  t.healed = false
  while not Game.gameover do
    battles.defend(t)
    pemblow.readUntil(t, function() return Game.gameover or pemblow.isChoosing() end, "the next turn")
  end
  local lost = Game.gameover
  for _ = 1, 30 * 60 do  -- a key that comes too early would skip the game over
    if lost.choicer then break end
    if lost.dialogue and not lost.dialogue:isTyping() then t.tap("confirm") else t.ticks() end
  end
  t.waitFor(function() return lost.choicer and lost.choicer.state == "CHOICE" end, "the game over's question")
  t.tap("left")
  t.tap("confirm")
  t.waitFor(function() return Game.gameover ~= lost end, "the retry")
  t.healed = true
end

return pemblow
