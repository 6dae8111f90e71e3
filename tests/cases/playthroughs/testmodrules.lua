-- The test mod's acts, souls, items and keys: what its scripts ask of the engine beyond a plain fight.
local battles = dofile("tests/helpers/battles.lua")
local debugging = dofile("tests/helpers/debugging.lua")
local testmod = dofile("tests/helpers/testmod.lua")
local choose, reach, find = battles.choose, testmod.reach, testmod.find

local rows = {}
local function add(row) table.insert(rows, row) end

local function encounter(t, id)
  Game:encounter(id or "bugglebyte", "ACTIONSELECT")
  t.ticks(15)
  Game:setTension(100)
  return Game.battle, table.unpack(Game.battle.enemies)
end

local function withDebug(run)
  return function(t)
    Utils.hook(Mod, "onKeyPressed", function(onKeyPressed, ...)
      local before = Vantora.Config.debug
      Vantora.Config.debug = true
      local answer = onKeyPressed(...)
      Vantora.Config.debug = before
      return answer
    end)
    run(t)
  end
end

-- --- acts. A row: what the members choose, and what is then true of the first enemy, or the first text.

local function act(name) return {"act", 1, name} end
local function xAction(name) return {"magic", name, 1} end
local defend = {"defend"}

local acts = {
  {"check", {act("检查")}, text = "BUGGLEBYTE"},
  {"TakeCare", {act("TakeCare")}, {mercy = 100}},
  {"TakeCareX", {act("TakeCareX")}, {mercy = 100}},
  {"Quarantine alone", {act("Quarantine")}, {tired = true}},
  {"Quarantine beside an X-action", {act("Quarantine"), xAction("M-Action")}, {tired = false, mercy = 50}},
  {"P-Cook", {act("P-Cook")}, {mercy = 0}},
  {"M-Cook", {act("M-Cook")}, {health = 60}},
  {"Marvi's X-action", {defend, xAction("M-Action")}, {mercy = 50}},
  {"Pellam's X-action", {defend, defend, xAction("P-行动")}, {mercy = 50}},
  {"Azurine's X-action", {defend, xAction("A-Action")}, {mercy = 50}, party = {"tolan", "azurine", "carrow"}},
  {"Tell Story", {act("Tell Story")}, {mercy = 100, asleep = true, comment = "(Sleepy)"}},
  {"Red", {act("Red")}, {become_red = true}},
  {"the act without a name", {act("")}, text = "Dumbass"},
  {"Scarlet Cannon", {act("Scarlet Cannon")}},
  {"DualHeal", {act("DualHeal")}},
  {"a spare too early", {{"spare", 1}}, {mercy = 20}, text = "GREEN"},
  {"the glowshard", {{"item", "Sea Glass"}}, {health = 60}, text = "GLOWSHARD"},
  {"the counter", {{"item", "Counter [0]"}}, text = "COUNTER [1]"},
  {"the dumburger", {{"item", "Dumburger", 1}}, text = "DUMBURGER"},
  {"glintrover's check", {act("检查")}, text = "AT 1 DF 1", encounter = "glintrover"},
  {"glintrover's X-actions", {act("Glint rover"), xAction("M-Action"), xAction("P-行动")}, encounter = "glintrover"},
  {"Azurine's X-action on glintrover", {defend, xAction("A-Action")}, {mercy = 0.01}, encounter = "glintrover", party = {"tolan", "azurine"}},
}
for _, row in ipairs(acts) do
  add{row[1], party = row.party, function(t)
    local _, enemy = encounter(t, row.encounter)
    for _, choice in ipairs(row[2]) do choose(t, table.unpack(choice)) end
    battles.defend(t)
    local pages = reach(t, "ENEMYDIALOGUE")
    for field, value in pairs(row[3] or {}) do t.eq(enemy[field], value, field) end
    if row.text then t.ok(pages[1]:find(row.text, 1, true), pages[1]) end
  end}
end

add{"a warned enemy dodges Marvi; her healing is praised", function(t)
  local marvi = Game:getPartyMember("marvi")
  marvi:setFlag("auto_attack", true)
  local battle, enemy, other = encounter(t)
  choose(t, "act", 1, "Warning")
  battles.defend(t)
  reach(t, "ENEMYDIALOGUE")
  t.eq({enemy.health, enemy.comment}, {240, "(Warned)"})
  marvi.spells[2]:onCast(battle.party[2], battle.party[1])
  t.eq(other:getEnemyDialogue(), "Nice healing")
end}

add{"Carrow refuses twice", party = {"carrow", "tolan"}, function(t)
  Game:getPartyMember("carrow"):setWeapon("thornring")
  local battle = encounter(t)
  for _, pages in ipairs({2, 3}) do
    choose(t, "magic", "Frostpyre")
    t.eq(#reach(t, "ACTIONSELECT"), pages)
    t.eq({battle.current_selecting, Game:getTension()}, {1, 100})
  end
  choose(t, "magic", "Frostpyre")
  t.eq({battle.current_selecting, Game:getTension()}, {2, 0})
end}

-- --- souls

local function emptyWave(t, soul)
  local battle, wave = encounter(t), Wave()
  wave.time = -1
  battle:setState("DEFENDINGBEGIN", {wave})
  reach(t, "DEFENDING")
  if soul then battle:swapSoul(soul) end
  return battle, wave
end

add{"the blue soul falls, jumps and is thrown", function(t)
  local soul = BlueSoul()
  local arena = emptyWave(t, soul).arena
  for degrees, way in Utils.orderedPairs({[0] = {"y", "bottom", "up"}, [90] = {"x", "left", "right"}, [180] = {"y", "top", "down"}}) do
    soul.rotation, soul.speed_y = math.rad(degrees), 11
    t.waitFor(function() return soul.speed_y == 0 end, "the landing")
    local ground = soul[way[1]]
    t.near(ground, arena[way[2]], 12, "against the wall")
    t.press(way[3])
    t.ticks(2)
    t.near(soul.speed_y, -5.6, 0.001, "one band a frame")
    t.release(way[3])
    t.ticks()
    t.near(soul.speed_y, -0.5, 0.001, "the jump is cut short")
    t.ticks(20)
    t.eq({soul[way[1]], soul.jumpstage}, {ground, 1})
  end
end}

add{"the pink soul stands on its head, and bursts", function(t)
  local battle, wave = emptyWave(t)
  t.tap("menu")
  local soul, y = battle.soul, battle.soul.y
  t.tap("up", 3)
  t.shoot("pink")
  t.eq(soul.y, y + 12)
  wave:spawnBullet("bullets/star", soul.x, soul.y)
  wave:spawnBullet("bullets/star", soul.x, soul.y)
  t.ticks(2)
  t.eq({battle.soul, #Game.stage:getObjects(Explosion)}, {nil, 1})
end}

-- --- keys

add{"the dog button", withDebug(function(t)
  t.tap("e")
  reach(t, "ACTIONSELECT")
  t.ticks(15)
  t.tap("5")
  t.shoot("button")
  for member, barks in ipairs({{"One", 0}, {"Three", 42}, {"A hundred", 291}}) do
    choose(t, "dog")
    t.shoot("menu")
    t.tap("cancel")
    choose(t, "dog", barks[1])
    t.near(t.waitFor(function() return Game.battle.current_selecting ~= member end), barks[2], barks[2] / 10 + 1, barks[1])
  end
end)}

add{"the keys of the overworld", function(t)
  t.tap("r")
  t.eq(Game.battle, nil, "without the setting")
  withDebug(function()
    t.tap("y")
    t.tap("down")
    t.tap("confirm")
    t.shoot("menu")
    t.eq(t.log()[#t.log()], "Option 2 was selected!")
    t.tap("cancel")
    t.eq({Game.world.state, find(Component)}, {"GAMEPLAY"})

    local player, marvi, pellam = Game.world.player, table.unpack(Game.world.followers)
    t.tap("left")
    Game.world:detachFollowers()
    marvi:setPosition(player.x - 40, player.y)
    pellam:setPosition(player.x + 40, player.y)
    t.tap("i")
    t.ticks(4)
    t.shoot("attack")
    t.waitFor(function() return not Game.lock_movement end, "the end of the swing")
    t.eq({marvi:isRemoved(), pellam:isRemoved(), player.flip_x}, {true, false, false})

    for _, key in ipairs({"u", "t", "i", "u", "menu", "cancel", "confirm", "left"}) do t.tap(key) end
    t.eq(Game.world.player, nil)
    t.ticks(30)
    t.tap("r")
    testmod.win(t)
  end)(t)
end}

add{"I does nothing for somebody who has no pictures of an attack", map = "light", withDebug(function(t)
  t.tap("left")
  t.tap("i")
  t.eq({Game.lock_movement, Game.world.player.sprite.sprite}, {false, "walk"})
end)}

add{"F rocks everything, and leaves chance alone", function(t)
  local player = Game.world.player
  local still = {player:getScreenPos()}
  t.press("f")
  t.ticks(5)
  t.shoot("rocking")
  t.ok(not Utils.equal({player:getScreenPos()}, still))
  t.release("f")
  t.ticks()
  t.eq({player:getScreenPos()}, still)

  Random.seed(1)
  local expected = Random.real()
  Random.seed(1)
  Object():preparefunny()
  t.eq(Random.real(), expected)
end}

add{"speeb: a wall hurts, or ends the game", film = 20, function(t)
  t.mortal = true
  local player = Game.world.player
  player:setPosition(260, 270)
  t.press("cancel")
  t.press("up")
  player.walk_speed, player.run_timer = 12, 100
  t.ticks(15)
  t.eq({Game.party[1]:getStat("health") - Game.party[1].health, player.walk_speed}, {20, 4})
  t.press("superfast")
  t.waitFor(function() return player:isRemoved() end, "the crash")
  t.near(t.waitFor(function() return Game.gameover end), 120, 3)
  t.waitFor(function() return find(GonerChoice) end, "the question", "confirm")
end}

add{"Azurine and the recruits in the menus", party = {"azurine", "carrow", "tolan"}, function(t)
  Game:getRecruit("bugglebyte"):setRecruited(true)
  for _, key in ipairs({"menu", "confirm", "confirm", "shoot", "cancel", "cancel", "right", "confirm", "left", "shoot", "cancel", "right",
    "confirm", "shoot", "cancel", "cancel"}) do
    t.ticks(8)
    if key == "shoot" then t.shoot("menu") else t.tap(key) end
  end
  t.ticks(15)
  Game.world:openMenu(RecruitMenu())
  for _, key in ipairs({"confirm", "right", "cancel"}) do
    t.ticks(5)
    t.shoot("recruits")
    t.tap(key)
  end
end}

add{"every pose of the mod's actors is there", function(t)
  for _, id in ipairs({"azurine", "azurine_lw", "glintrover", "bugglebyte", "shopkeepers/grommet"}) do
    local sprite = Game.stage:addChild(ActorSprite(id))
    for _, names in ipairs({sprite.actor.animations, sprite.actor.offsets, sprite.actor.talk_sprites}) do
      for name in pairs(names) do
        sprite:set(name)
        t.ok(sprite.texture, id .. ": " .. name)
      end
    end
  end
end}

add{"the border and the preview", function(t)
  local preview, coloured = modRequire("preview.preview"), 0
  local function colour() coloured = coloured + 1 end
  preview:init(Mod.info, {setColor = colour, setFavoritedColor = colour})
  local border = Registry.createBorder("spinnysquare")
  for label, draw in Utils.orderedPairs({border = function() border:draw() end, preview = function() preview:draw() end}) do
    local shown = Game.stage:addChild(Callback({draw = draw}))
    t.ticks(100)
    t.shoot(label)
    shown:remove()
  end
  t.ok(preview.particles[1].y < SCREEN_HEIGHT, "the bubbles rise by being drawn")
end}

add{"funky mode, from the debug menu and a context menu", function(t)
  local tools, player = Vantora.DebugSystem, Game.world.player
  debugging.choose(t, "Funky", "Funker")
  t.ok(player:getFX("funky_mode"))
  t.ticks(10)
  t.shoot("menu")
  debugging.choose(t, "Funker")
  t.eq(player:getFX("funky_mode"), nil)
  tools:closeMenu()

  tools:openSelection()
  t.click(20, 20, 2)
  t.ticks(10)
  debugging.clickItem(t, "Funkify")
  tools:closeSelection()
  t.ticks(10)
  t.shoot("stage")
  t.ok(Game.stage:getFX("funky_mode"))
end}

return testmod.cases(rows)
