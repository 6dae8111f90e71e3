-- What the cases of the test mod share. They play with keys; nobody falls, and nothing may be missing.
local battles = dofile("tests/helpers/battles.lua")
local testmod = {}

function testmod.find(class) return Game.stage:getObjects(class)[1] end

-- Past the notice of a new file, without reading it.
function testmod.skipNotice()
  Game.world:stopCutscene()
  for _, text in ipairs(Game.stage:getObjects(DialogueText)) do text:remove() end
  Game.world.fader:fadeIn(nil, {speed = 0, music = true})
end

local function waitingPage()
  for _, text in ipairs(Game.stage:getObjects(DialogueText)) do
    local is_read = text.can_advance and not text.auto_advance and not text:isTyping() and not text:isDone()
    if is_read and text.text ~= "" then return text end
  end
end

-- Turns each page when it is complete, until the condition holds. Answers the pages.
function testmod.readUntil(t, condition, what)
  local pages = {}
  for _ = 1, 30 * 180 do
    if condition() then return pages end
    local page = waitingPage()
    if page and not testmod.find(TextChoicebox) then
      table.insert(pages, page.text)
      t.shoot("page")
      t.tap("confirm")
    else
      t.ticks()
    end
  end
  error(what .. " didn't come", 2)
end

function testmod.readToEnd(t) return testmod.readUntil(t, function() return not Game.world:hasCutscene() end, "the scene's end") end

function testmod.readToChoice(t, class)
  testmod.readUntil(t, function() return testmod.find(class) end, "a choice")
  t.ticks(2)
  return testmod.find(class)
end

function testmod.reach(t, state) return testmod.readUntil(t, function() return battles.isIn(state) end, state) end

-- Every enemy leaves, by `defeat(enemy)` or spared, and the battle is played to its end.
function testmod.win(t, defeat)
  testmod.reach(t, "ACTIONSELECT")
  for _, enemy in ipairs(Game.battle:getActiveEnemies()) do (defeat or enemy.spare)(enemy) end
  testmod.readUntil(t, function() return not Game.battle end, "the battle's end")
end

local function watch(t, name)
  local tick, ticks, pictures = t.ticks, 0, 0
  function t.shoot(label)
    pictures = pictures + 1
    t.picture(("%s_%03d_%s"):format(name, pictures, label))
  end
  function t.ticks(count)
    for _ = 1, count or 1 do
      tick()
      ticks = ticks + 1
      if t.film and ticks % t.film == 0 then t.shoot("film") end
      for _, member in ipairs(t.mortal and {} or Game.party) do member.health = member:getStat("health") end
    end
  end
end

-- Makes cases of rows {name, function(t)}, with the `map` and the `party` to begin with, and a picture every `film`
-- ticks. t.shoot(label) keeps one more. With t.mortal nobody is healed.
function testmod.cases(rows)
  local cases = {mod = "_testmod", state = "game", blind = true}
  for i, row in ipairs(rows) do
    cases[i] = {name = row[1], minutes = row.minutes, run = function(t)
      watch(t, row[1]:gsub("%W+", "-"):sub(1, 40))
      if not row.notice then testmod.skipNotice() end
      if row.party then Game:setPartyMembers(table.unpack(row.party)) end
      if row.map or row.party then Game.world:loadMap(row.map or "alley") end
      t.ticks(2)
      t.film = row.film
      row[2](t)
      t.eq(Utils.filter(t.log(), function(line) return line:find("[WARNING]", 1, true) end), {}, "warnings")
    end}
  end
  return cases
end

return testmod
