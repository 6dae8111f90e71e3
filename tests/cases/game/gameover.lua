local function fall(t, speakers)
  for _, member in ipairs(Game.party) do
    function member:getGameOverMessage() return speakers and speakers[self.id] end
  end
  Game:saveQuick()
  Game.money = 99
  t.ticks(2)
  Game:gameOver(320, 240)
  return Game.gameover
end

-- Answers the timer at which it came.
local function reach(t, over, stage, picture)
  t.waitFor(function() return over.current_stage == stage end, "stage " .. stage)
  if picture then t.picture(picture) end
  return over.timer
end

local function typed(t, over, picture)
  t.waitFor(function() return not over.dialogue:isTyping() end, "the page is typed")
  if picture then t.picture(picture) end
  return over.dialogue.text
end

local function choose(t, over, side)
  t.waitFor(function() return over.choicer.state == "CHOICE" end, "the choice is there")
  t.tap(side)
  t.tap("confirm")
end

local function isBack(t, over)
  t.eq({Game.state, Game.money, Game.gameover, over.music.removed}, {"OVERWORLD", 0, nil, true})
end

local function useOldStyle() Mod.getConfig = function(_, key) return key == "oldGameOver" or nil end end

return {
  state = "game", blind = true,

  {name = "the heart breaks, a friend speaks, and the player goes on", run = function(t)
    local over = fall(t, {tolan = {"Not the one who fell."}, pellam = {"Get up,\nplease.", "天还没亮呢。"}})
    t.ticks()
    t.picture("over_a1")
    t.eq({reach(t, over, 1, "over_a2"), over.screenshot}, {30})
    t.eq(reach(t, over, 2, "over_a3"), 50)
    t.eq({reach(t, over, 3), #over.shards, over.soul}, {90, 6})
    t.ticks(12)
    t.picture("over_a4")
    t.eq({reach(t, over, 5), #over.shards, over.music.current}, {150, 0, "AUDIO_DEFEAT"})
    t.eq(reach(t, over, 6, "over_a5"), 180)
    t.tap("confirm")
    t.eq(typed(t, over, "over_a6"), "[speed:0.5][spacing:8][voice:pellam]  Get up,\n  please.")
    t.tap("confirm")
    typed(t, over, "over_a7")
    t.tap("confirm")
    t.ticks(30)
    t.tap("confirm")
    t.picture("over_a8")
    t.eq(over.current_stage, 8, "neither word is chosen at first")
    choose(t, over, "left")
    t.ok(not over.music:isPlaying())
    reach(t, over, 10)
    t.ticks(60)
    t.picture("over_a9")
    t.eq(reach(t, over, 11), 120)
    isBack(t, over)
    t.eq(Game.died_once, false)
  end},

  {name = "who gives up leaves the game when the last music is over", run = function(t)
    local left = {}
    Utils.hook(Vantora, "returnToMenu", function() left.menu = (left.menu or 0) + 1 end)
    Utils.hook(Vantora, "quit", function(_, how) left[how] = (left[how] or 0) + 1 end)
    for _, way in ipairs({"menu", "restart"}) do
      Mod.info.hardReset = way == "restart"
      local over = fall(t)
      t.eq(reach(t, over, 8), 180, "nobody speaks")
      choose(t, over, "right")
      typed(t, over, "over_a_farewell")
      t.tap("confirm")
      t.eq({over.current_stage, over.music.current, left[way]}, {21, "AUDIO_DARKNESS"})
      over.music:seek(over.music.source:getDuration() - 0.1)
      t.waitFor(function() return left[way] end, way)
      t.ticks(2)
      t.eq(left[way], 1)
      Game:loadQuick()
    end
  end},

  {name = "the old form asks by itself, and more briefly the second time", run = function(t)
    useOldStyle()
    local over = fall(t, {pellam = {"Unheard."}})
    reach(t, over, 6)
    t.eq({over.text, over.music.current}, {nil, "AUDIO_DRONE"})
    typed(t, over, "over_b1")
    t.tap("confirm")
    t.ticks(30)
    t.picture("over_b2")
    choose(t, over, "left")
    typed(t, over, "over_b3")
    t.eq({reach(t, over, 11), Game.died_once}, {120, true})

    over = fall(t)
    t.eq(reach(t, over, 8), 180)
    t.ok(typed(t, over, "over_b4"):find("WILL YOU PERSIST?", 1, true))
    choose(t, over, "left")
    t.eq(reach(t, over, 11), 40)
    isBack(t, over)
  end},

  {name = "the light world always goes on, through black", state = "light", run = function(t)
    useOldStyle()
    local over = fall(t)
    t.eq(t.waitFor(function() return over.current_stage == 2 end), 22)
    t.ticks(300)
    t.eq({over.current_stage, #over.shards, over.music.current}, {5, 6, "determination"}, "it waits for a key")
    t.tap("menu")
    t.eq(reach(t, over, 11), 80)
    t.eq({Game.fader.state, Game.fader.alpha}, {"FADEIN", 1})
    isBack(t, over)

    over = fall(t, {marvi = {"Hey.\nWake up."}})
    t.eq(reach(t, over, 6), 230)
    typed(t, over, "over_c1")
    t.tap("confirm")
    t.eq({typed(t, over), over.current_stage}, {"", 6})
    t.tap("confirm")
    t.ticks(25)
    t.picture("over_c2")
    t.eq({over.current_stage, over.fade_white}, {10, false})
  end},

  {name = "four presses around the shatter skip it all", run = function(t)
    local over = fall(t)
    for _ = 1, 10 do t.tap("confirm") end
    reach(t, over, 3)
    for _ = 1, 3 do t.tap("confirm") end
    t.eq(Game.state, "GAMEOVER")
    t.tap("confirm")
    isBack(t, over)
  end},

  {name = "a mod may show one of its own in the battle's place", run = function(t)
    local encounter = Encounter()
    encounter:addEnemy(EnemyBattler("tolan"))
    function encounter:onGameOver()
      Game.battle:remove()
      return true
    end
    Game:encounter(encounter, false)
    for _, member in ipairs(Game.battle.party) do member:hurt(9999, true) end
    t.ticks(5)
    t.eq({Game.state, Game.party[1]:getHealth() > 0}, {"BATTLE", false}, "nobody rises and walks on beneath it")
  end},

  {name = "a mod may begin it at the title, without a heart", run = function(t)
    local over = fall(t)
    over.soul:remove()
    over.soul, over.screenshot, over.timer, over.current_stage = nil, nil, 150, 4
    t.ticks()
    t.ok(over.text and over.music:isPlaying())
  end},
}
