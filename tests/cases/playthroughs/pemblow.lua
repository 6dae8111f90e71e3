-- Pemblow's first road, played with the keys: from the splash through the grove and back to the title.
local pemblow, battles = dofile("tests/helpers/pemblow.lua"), dofile("tests/helpers/battles.lua")

local function meetOrvessa(t)
  pemblow.walk(t, "right")
  pemblow.readUntil(t, pemblow.isChoosing, "the fight")
  return Game.battle.enemies[1]
end

local function isWon() return battles.isIn("TRANSITIONOUT") end

-- Plays turns until the battle is won, and answers the waves that ran.
local function fight(t, chooseAll)
  local waves = {}
  while not isWon() do
    chooseAll()
    pemblow.readUntil(t, function() return isWon() or battles.isIn("DEFENDING") end, "the wave")
    if not isWon() then
      table.insert(waves, Game.battle.waves[1].id)
      pemblow.film(t, waves[#waves]:match("[^/]+$"), 12)
      pemblow.readUntil(t, pemblow.isChoosing, "the next turn")
      pemblow.film(t, "turn" .. #waves, 10)
    end
  end
  return waves
end

return {
  mod = "pemblow", blind = true, minutes = 12,

  {name = "tricks win Orvessa over, after she has shown every wave", run = function(t)
    pemblow.begin(t, "mercy")
    pemblow.choose(t, "遭遇战")
    t.eq(Game.inventory:getItemCount("items", false), 7, "the kit")
    pemblow.film(t, "meeting", 20)
    local orvessa = meetOrvessa(t)
    t.eq(t.pages >= 25, true, "the whole meeting was read")

    local unseen = Utils.copy(orvessa.waves)
    local waves = fight(t, function()
      Utils.removeFromTable(unseen, orvessa.prev_wave)
      if orvessa.mercy == 100 then battles.choose(t, "spare", 1)
      elseif #unseen == 0 and Game:getTension() >= 25 then battles.choose(t, "act", 1, "变戏法X")
      elseif orvessa.mercy == 0 then battles.choose(t, "act", 1, "变戏法") end
      battles.defend(t)
    end)
    for i = 2, #waves do t.ok(waves[i] ~= waves[i - 1], "no wave twice in a row") end
    t.eq({orvessa.done_state, Game.money >= 50}, {"SPARED", true})

    pemblow.film(t, "after", 20)
    pemblow.readUntil(t, pemblow.title, "the title")
    t.eq(Mod.flags.encounter, false)
    t.ticks(45)
    t.eq(Game.world.music.current, "findher")
    pemblow.finish(t)
  end},

  {name = "after a game over the talk is left out, and she can be beaten", run = function(t)
    pemblow.begin(t, "fight")
    pemblow.choose(t, "遭遇战")
    meetOrvessa(t)
    pemblow.film(t, "loss", 40)
    pemblow.loseAndRetry(t)
    t.ok(pemblow.isOn("hearthgrove_orvessa"), "back in the grove")

    pemblow.walk(t, "right")
    t.waitFor(pemblow.isChoosing, "the fight, without a key")
    local orvessa = Game.battle.enemies[1]
    fight(t, function()
      while pemblow.isChoosing() do battles.choose(t, "fight", 1) end
      battles.strike(t)
    end)
    t.eq({orvessa.done_state, Game.level_up_count}, {"VIOLENCED", 0})

    pemblow.film(t, "after", 20)
    t.waitFor(function() return not Game.battle end, "the grove")
    t.eq(Game.world:getCharacter("orvessa"), nil)
    pemblow.readUntil(t, pemblow.title, "the title")
    pemblow.finish(t)
  end},
}
