-- Pemblow's second road, played with the keys: from the title through the theatre and the hidden fight to each of its
-- two endings, the credits and the title again.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function findChoice() return Game.stage:getObjects(Choicebox)[1] end

local function answer(t, side)
  pemblow.readUntil(t, findChoice, "a choice")
  t.ticks(5)
  t.tap(side)
  t.picture(t.name .. "_choice_" .. t.pages)
  t.tap("confirm")
end

local function meetThePuppet(t, side)
  pemblow.choose(t, "隐藏BOSS战")
  pemblow.film(t, "theatre", 30)
  pemblow.walk(t, "down")
  pemblow.film(t)
  answer(t, side)
  pemblow.film(t, "void", 15)
  pemblow.readUntil(t, function() return Game.stage:getObjects(SimpleText)[1] end, "the hint")
  local shield = Game.stage:getObjects(GreenSoulShield)[1]
  t.tap("left", 15)
  t.eq(shield.side, "left", "the lesson waits for the right side")
  pemblow.film(t, "beam", 4)
  t.tap("right", 15)
  t.ticks(45)
  t.eq(shield.side, "right")
  pemblow.film(t, "curtain", 20)
  pemblow.readUntil(t, pemblow.isChoosing, "the fight")
  return Game.battle.enemies[1]
end

-- Plays turns until one of her ends begins, and answers the waves that ran.
local function fight(t, boss, chooseAll)
  local waves = {}
  t.eachTick = pemblow.shieldBearer(t)
  while true do
    pemblow.film(t, ("turn%02d"):format(#waves + 1), 12)
    chooseAll()
    pemblow.readUntil(t, function() return boss.ending or battles.isIn("DEFENDINGBEGIN") end, "the wave")
    if boss.ending then return waves end
    table.insert(waves, Game.battle.waves[1].id)
    pemblow.film(t, ("wave%02d"):format(#waves), 10)
    pemblow.readUntil(t, pemblow.isChoosing, "the next turn")
  end
end

local function wakeUp(t, side)
  pemblow.film(t, "end", 15)
  pemblow.readUntil(t, function() return not Game.battle end, "the dream's end")
  t.eq({#Game.world.draw_fx, Game.money}, {0, 0}, "no tint is left, and nothing is paid")
  pemblow.film(t, "wake", 30)
  answer(t, side)
  pemblow.readUntil(t, function() return pemblow.isOn("arena") end, "the credits")
  pemblow.film(t, "credits", 120)
  pemblow.readUntil(t, pemblow.title, "the title")
  t.ticks(45)
  t.picture(t.name .. "_title")
  t.eq({Game.fader.alpha, Game.world.fader.alpha, Game.world.music.current}, {0, 0, "findher"})
  t.eq(Game.world.fader.layer, WORLD_LAYERS.above_ui)
  pemblow.finish(t)
end

local function hasRead(t, words)
  return Utils.any(Utils.getKeys(t.read), function(page) return page:find(words, 1, true) end)
end

return {
  mod = "pemblow", blind = true, minutes = 20,

  {name = "light ends the hidden fight, after she has shown every wave", run = function(t)
    pemblow.begin(t, "light")
    local boss = meetThePuppet(t, "left")
    local waves = fight(t, boss, function()
      local turn = Game.battle.turn_count
      if turn > 4 then return battles.choose(t, "act", 1, "曝光X") end
      if turn == 4 then return battles.choose(t, "act", 1, "信任") end
      if turn == 1 then battles.choose(t, "act", 1, "检查") else battles.choose(t, "defend") end
      if turn == 3 then
        battles.choose(t, "magic", "危机自毁", 1)
        battles.choose(t, "magic", "护盾支持", 1)
      end
      battles.defend(t)
    end)
    t.eq({table.unpack(waves, 1, 13)}, boss.waves)
    t.eq({boss.ending, #waves}, {"mercy", 15})
    t.near(Game.world.map.spin_speed, 0.3, 0.001)
    wakeUp(t, "left")
    t.ok(hasRead(t, "魔法斗篷") and hasRead(t, "咔嚓"))
  end},

  {name = "blows end the hidden fight", run = function(t)
    pemblow.begin(t, "blows")
    local boss = meetThePuppet(t, "right")
    fight(t, boss, function()
      while pemblow.isChoosing() do battles.choose(t, "fight", 1) end
      battles.strike(t)
    end)
    t.eq({boss.ending, boss.health}, {"fight", 0})
    wakeUp(t, "right")
    t.ok(hasRead(t, "鬼影相机"))
  end},
}
