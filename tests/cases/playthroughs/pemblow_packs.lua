-- Pemblow's two enemy packs and its preview, which no road of the game leads to.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function meet(t, encounter, name, party)
  pemblow.begin(t, name)
  Game.world:stopCutscene()
  Game.world:loadMap("hearthgrove_orvessa")
  if party then Game:setPartyMembers(table.unpack(party)) end
  t.ticks(20)
  Game:encounter(encounter)
  t.waitFor(pemblow.isChoosing, "the fight")
  t.ticks(30)
  t.picture(name .. "_begin")
  return table.unpack(Game.battle.enemies)
end

local function reachWave(t)
  battles.defend(t)
  pemblow.readUntil(t, function() return battles.isIn("DEFENDING") end, "the wave")
end

local function reachTurn(t) pemblow.readUntil(t, pemblow.isChoosing, "the next turn") end

-- Everybody presses that button until the battle is over. The waves are cut short.
local function fightOn(t, button)
  while Game.battle do
    local row = 0
    while pemblow.isChoosing() do
      row = row % #Game.battle.enemies + 1
      battles.choose(t, button, Utils.getIndex(Game.battle.enemies_index, Game.battle.enemies[row]))
    end
    if button == "fight" then battles.strike(t) end
    pemblow.readUntil(t, function()
      for _, wave in ipairs(Game.battle and Game.battle.waves or {}) do wave.time = 0.1 end
      return not Game.battle or pemblow.isChoosing()
    end, "the next turn")
  end
end

local function bulletsOf(id)
  return Utils.filter(Game.stage:getObjects(Bullet), function(bullet) return bullet.id == id end)
end

local function heartAct(t, steer)
  battles.choose(t, "act", 1, "GrooveX")
  t.waitFor(function() return Game.battle.cutscene end, "the act")
  while Game.battle.cutscene do
    steer()
    t.ticks()
  end
end

local cases = {mod = "pemblow", blind = true}

-- Each row is a fight: for every turn the waves of the two enemies, then the way to its end.
for _, fight in ipairs({
  {name = "weather", encounter = "weatherduo", ending = "spare", seconds = 9, pay = 192,
   turns = {{"weatherduo/bolts", "weatherduo/clouds"}}},
  {name = "weather_twins", encounter = "weatherduo", ending = "fight", seconds = 6, pay = 192,
   turns = {{"weatherduo/bolts", "weatherduo/bolts"}, {"weatherduo/clouds", "weatherduo/clouds"}}},
  {name = "shadowmen", encounter = "two shadowmen", ending = "fight", pay = 160,
   turns = {{"shadowmen/gunfight", "shadowmen/gunfight"}, {"shadowmen/saxophone", "shadowmen/saxophone"},
            {"shadowmen/saxophone", "shadowmen/gunfight"}}},
}) do
  table.insert(cases, {name = fight.name .. ": through all waves to the end", run = function(t)
    local enemies = {meet(t, fight.encounter, fight.name)}
    local battle = Game.battle
    local function places() return {enemies[1].x, enemies[1].y, enemies[2].x, enemies[2].y} end
    for turn, waves in ipairs(fight.turns) do
      local before, most = places(), 0
      for i, enemy in ipairs(enemies) do enemy.wave_override = waves[i] end
      reachWave(t)
      pemblow.film(t, "turn" .. turn, 8)
      for _ = 1, 30 * (fight.seconds or 7) do
        t.ticks()
        most = math.max(most, #Game.stage:getObjects(Bullet))
      end
      t.ok(most >= 2 and most < 80, "bullets at once: " .. most)
      if fight.seconds then
        t.ok(battles.isIn("DEFENDING"), "the weather has no end of its own")
        for _, wave in ipairs(battle.waves) do wave.time = 0 end
      end
      reachTurn(t)
      t.ticks(15)
      pemblow.film(t)
      for i, place in ipairs(places()) do t.near(place, before[i], 1e-6, "all stand where they stood") end
      t.eq({enemies[1].sprite.anim, enemies[2].sprite.anim, #Game.stage:getObjects(Bullet)}, {"idle", "idle", 0})
    end
    pemblow.film(t, "ending", 40)
    local money = Game.money
    fightOn(t, fight.ending)
    t.eq(enemies[1].done_state, fight.ending == "spare" and "SPARED" or "VIOLENCED")
    t.ok(Game.money - money >= fight.pay, "their gold is paid")
    pemblow.finish(t)
  end})
end

table.insert(cases, {name = "a cloud hurts only once it has settled, stays, and is followed by one more", run = function(t)
  meet(t, "weatherduo", "cloud")
  reachWave(t)
  t.waitFor(function() return bulletsOf("nimbra/cloud")[1] end, "a cloud")
  local cloud, soul = bulletsOf("nimbra/cloud")[1], Game.battle.soul
  t.eq(cloud:getDamage(), 0)
  t.ticks(17)
  t.near(cloud.x, 96, 1e-6)
  t.eq(cloud:getDamage(), 50)
  cloud:onCollide(soul)
  local ticks = t.waitFor(function() return not cloud.parent end, "its end")
  t.near(ticks / 30, 0.4 + (cloud.physics.speed_x == 5 and 2.75 or 1.5) + 0.5, 0.15)
  t.near(t.waitFor(function() return #bulletsOf("nimbra/cloud") == 1 end, "the next") / 30, 0.5, 0.1)
end})

table.insert(cases, {name = "two saxophones begin a second apart, and swing to opposite sides", run = function(t)
  for _, enemy in ipairs({meet(t, "two shadowmen", "duet")}) do enemy.wave_override = "shadowmen/saxophone" end
  reachWave(t)
  local staffs = Game.battle.waves[1].waves
  t.waitFor(function() return staffs[1] end, "the first staff")
  t.near(t.waitFor(function() return staffs[2] end, "the second staff"), 30, 1.5)
  local function height(staff) return select(2, staff.curve:evaluate(0.85)) end
  t.ok(height(staffs[1]) > height(staffs[2]) + 100, "with the soul in the middle, the first goes below")
  t.eq(#staffs[1].segments, 10)
end})

table.insert(cases, {name = "the act and an X-action each give half the mercy, and name who did it", run = function(t)
  local first = meet(t, "two shadowmen", "groove")
  battles.choose(t, "act", 1, "Groove")
  battles.choose(t, "magic", 1, 1)
  battles.choose(t, "defend")
  for _, member in ipairs({Game.party[1], Game.party[2]}) do
    pemblow.readUntil(t, function() return battles.text():find(member:getName() .. " taps", 1, true) end, member.id)
  end
  t.eq(first.mercy, 100)
  t.ok(Utils.containsValue(Vantora.getLibConfig("shadowmen", "full_mercy"), first:getEnemyDialogue()))
  reachTurn(t)
  pemblow.finish(t)
end})

table.insert(cases, {name = "hearts that are steered at the socks knock them off", run = function(t)
  local first, second = meet(t, "two shadowmen", "hearts")
  local x, y, hits = first.x, first.y, 0
  pemblow.film(t, "act", 6)
  heartAct(t, function()
    local mark = Utils.filter(Game.battle.children, function(child) return child.texture == Assets.getTexture("player/mark") end)[1]
    local wanted = first.y - 14
    if mark and mark.y > wanted + 5 then t.press("up") else t.release("up") end
    if mark and mark.y < wanted - 5 then t.press("down") else t.release("down") end
    hits = math.max(hits, first.socks.hit)
  end)
  pemblow.film(t)
  t.ok(hits > 20, "hits: " .. hits)
  t.eq({first.mercy, first.socks.visible, #(first.sprite.draw_fx or {})}, {100, false, 0})
  t.ok(second.mercy < 100, "each counts his own")
  t.near(first.x, x, 1e-6)
  t.near(first.y, y, 1e-6)
  reachTurn(t)
  second:addMercy(100)
  fightOn(t, "spare")
  pemblow.finish(t)
end})

table.insert(cases, {name = "hits are mercy, five each, but only the twenty-first fills the bar", run = function(t)
  local enemies = {meet(t, "two shadowmen", "count", {"tolan", "carrow", "hollis"})}
  local started
  heartAct(t, function()
    if started then return end
    started = true
    t.press("down")  -- the hearts follow the mark off the screen
    enemies[1].socks.hit, enemies[2].socks.hit = 20, 4
  end)
  t.eq({enemies[1].mercy, enemies[2].mercy}, {99, 20})
  pemblow.finish(t)
end})

table.insert(cases, {name = "the preview shows its heart only to who names the mod at the start", run = function(t)
  local arguments, drawn = Vantora.Args, {}
  Utils.hook(Sprite, "draw", function(_, sprite) table.insert(drawn, {sprite.texture_path, sprite:getScreenPos()}) end)
  local function show(named)
    local preview = dofile("mods/Pemblow/preview.lua")
    Vantora.Args = {mod = named}
    preview:init(Vantora.Mods.getMod("pemblow"))
    Vantora.Args = arguments
    preview:update()
    preview:draw()
    return drawn
  end
  t.eq({#show(nil), #show({"example"})}, {0, 0})
  t.eq(show({"pemblow"}), {{"player/heart_menu", 32, 32}})
end})

return cases
