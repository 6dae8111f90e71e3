-- What all battlers show, and how party members take hits.
local function member(stats)
  local battler = Game.battle.party[2]
  for _, chara in ipairs(Game.party) do chara.equipped = {armor = {}} end
  Game.party[1].stats.health = 115
  battler.chara.stats.health, battler.chara.health, battler.chara.stats.defense = 100, 100, 0
  for stat, value in pairs(stats or {}) do battler.chara.stats[stat] = value end
  return battler
end

local function noteMessages()
  local messages = {}
  Utils.hook(Battler, "statusMessage", function(original, self, x, y, type, arg, ...)
    table.insert(messages, arg)
    return original(self, x, y, type, arg, ...)
  end)
  return messages
end

return {
  mod = "sparring", state = "battle", encounter = "straw", blind = true,

  {name = "defence, point by point", run = function(t)
    for _, case in ipairs({
      {0, 0, 1}, {1, 20, 18}, {1, 21, 18}, {1, 12, 11}, {2.5, 24, 18}, {-3, 10, 10}, {9, 25, 8}, {50, 25, 1},
      {math.huge, 1e9, 1}, {1e12, 1e15, 1e15 - 3e12},
    }) do
      t.eq(member({defense = case[1]}):calculateDamage(case[2]), case[3], case[2] .. " against " .. case[1])
    end
  end},

  {name = "single hits and hits on the whole party have their own rules", run = function(t)
    for i, case in ipairs({
      {health = 100, hit = 10, defending = true, left = 93}, {health = 100, hit = 10, defending = true, all = true, left = 92},
      {health = 100, hit = 10, defending = true, exact = true, left = 90},
      {health = 100, hit = 5, defending = true, element = 0.5, left = 98},
      {health = 100, hit = 5, defending = true, element = 0.5, all = true, left = 97},
      {health = 10, hit = 30, left = -50}, {health = -50, hit = 30, left = -58},
      {health = 10, hit = 30, all = true, left = -57}, {health = -50, hit = 1, all = true, left = -57},
    }) do
      local battler = member()
      battler.chara.health, battler.defending = case.health, case.defending
      function battler:getElementReduction() return case.element or 1 end
      battler:hurt(case.hit, case.exact, nil, {all = case.all})
      t.eq({battler.chara.health, battler.is_down}, {case.left, case.left <= 0}, "case " .. i)
    end
  end},

  {name = "a hit knocks a member back and wakes them", run = function(t)
    local battler, xs = member(), {}
    battler:setSleeping(true)
    t.eq({battler:getHeadIcon(), battler:isActive(), battler:canTarget()}, {"sleep", false, true})
    battler:hurt(10)
    t.eq({battler:getHeadIcon(), battler:isActive(), battler.overlay_sprite.anim}, {"head_hurt", true, "battle/hurt"})
    for i = 1, 5 do
      t.ticks()
      xs[i] = battler.sprite.x
    end
    t.eq(xs, {-10, -10, -5, -5, 0})
    t.ticks(12)
    t.eq({battler:getHeadIcon(), battler:getActiveSprite()}, {"head", battler.sprite})

    battler:hurt(10)
    battler:setSleeping(true)
    t.ticks(20)
    t.eq(battler:getActiveSprite(), battler.overlay_sprite, "put to sleep while it hurts, it lies")
  end},

  {name = "a downed member loses the action, and recovers without numbers", run = function(t)
    local battler, messages = member(), noteMessages()
    Game.battle:commitAction(battler, "DEFEND")
    battler:hurt(100)
    battler:setSleeping(true)
    t.eq({battler.sleeping, battler:canTarget(), Game.battle:hasAction(2)}, {false, false, false})
    for _ = 1, 4 do battler:heal(13, nil, true) end
    t.eq({battler.chara.health, battler.is_down, battler.sprite.visible}, {2, false, true})
    battler:heal(2.9)
    battler:heal(500, {1, 0.625, 0.25})
    t.eq({battler.chara.health, messages}, {100, {"down", "up", 2, "max"}})
    t.ticks(6)
    t.eq(#Utils.filter(Game.stage:getObjects(HealSparkle), function(star) return star.color[2] == 0.625 end), 8)
  end},

  {name = "who stands lower is in front, whatever lies between on that layer", run = function(t)
    local battle, party = Game.battle, Game.battle.party
    local spark = Object()
    battle.children = {party[1], party[2], spark, party[3]}
    for i, battler in ipairs(party) do battler.layer, battler.y = 0, 100 - i end
    battle:sortChildren()
    t.ok(battle.children[1] == party[3] and battle.children[2] == party[2], "the upper two")
    t.ok(battle.children[3] == spark and battle.children[4] == party[1])
  end},

  {name = "messages stack within a turn", run = function(t)
    local enemy, tops = Game.battle.enemies[1], {}
    for i, kill in ipairs({false, false, true, false}) do tops[i] = enemy:statusMessage("damage", 1, nil, kill).y end
    t.eq(tops, {175, 155, 175, 135})
    local battler = member()
    t.eq({battler:statusMessage():getPosition()}, {battler.x - battler.width + 4, battler.y - battler.height + 16})
    local number = enemy:statusMessage("damage", 1)
    number.x = 590
    t.ticks(20)
    t.eq(number.x, 600)
  end},

  {name = "highlight and dimming cost nothing while they are off", run = function(t)
    local battle, battler = Game.battle, member()
    local function costs() return (battler:shouldProcessDrawFX()) end
    t.eq(costs(), false)
    function battle:isHighlighted(asked) return asked == battler end
    t.ticks(16)
    t.near(battler.highlight.amount, 1, 0.01)
    t.eq(costs(), true)
    battle.isHighlighted = nil
    t.ticks()
    t.eq({costs(), battler.flash_timer}, {false, 0})

    battler.darken_timer, battler.targeted = 14, true
    t.ticks(2)
    t.eq({costs(), battler.darken_timer, battler.target_sprite.visible}, {true, 14, false})
    battler.targeted = false
    t.ticks(5)
    t.eq(costs(), false)
  end},

  {name = "an alert replaces the one before", run = function(t)
    local battler, called = member(), {}
    local first = battler:alert(nil, {callback = function() table.insert(called, 1) end})
    local second = battler:alert(1, {callback = function() table.insert(called, 2) end})
    t.eq({first.parent == nil, t.waitFor(function() return not second.parent end), called}, {true, 30, {2}})
  end},

  {name = "a bubble stands at its speaker, in the actor's voice, and leaves after its last page", run = function(t)
    local enemy, pages, removed = Game.battle.enemies[1], {"One.", "[noautoskip]Two."}, 0
    function enemy:onBubbleRemove() removed = removed + 1 end
    enemy.actor.voice, enemy.actor.font, enemy.actor.speech_bubble_font_size = "marvi", "main", 16
    enemy.dialogue_offset, enemy.dialogue_bubble = {10, 5}, "round"
    local bubble = enemy:spawnSpeechBubble(pages, {right = true})
    t.eq({bubble.x, bubble.y, bubble.bubble, bubble.auto}, {550 + 27 - 10, 200 - 45 + 5, "round", true})
    t.eq({bubble.text.text, pages[1]}, {"[font:main,16][voice:marvi]One.", "One."})

    Game.battle.use_textbox_timer, Game.battle.textbox_timer = true, 0
    t.ticks(10)
    t.eq({bubble.height > 10, Game.battle.use_textbox_timer}, {true, true})
    bubble:advance()
    t.ticks(2)
    t.eq({Game.battle.textbox_timer, Game.battle.use_textbox_timer}, {90, false})
    bubble:advance()
    t.eq({removed, bubble.parent, enemy.bubble}, {1})

    local old, new = enemy:spawnSpeechBubble("Old."), enemy:spawnSpeechBubble("New.")
    old:remove()
    t.ticks()
    t.eq(enemy.bubble, new)
  end},

  {name = "bubble styles of a mod", run = function(t)
    local frames = Assets.getFrames("enemies/dummy/idle")
    local styles = {fixed = {sprites = "any", text_bounds = {left = 3, width = 90}, origin = {0, 0}}, broken = {auto = true}}
    Utils.hook(Assets, "getBubbleData", function(_, id) return styles[id] or {} end)
    Utils.hook(Assets, "getFramesOrTexture", function(original, id) return id == "bubbles/any" and frames or original(id) end)
    local bubble = Game.battle:addChild(SpeechBubble("Hello.", 0, 0, {style = "fixed"}))
    t.ticks(20)
    t.eq({bubble:getSprite("tail"), bubble.width, bubble.origin_x, bubble.text.x, bubble.text.width},
         {frames[2], frames[2]:getWidth(), 0, 3, 90})
    Game.battle:addChild(SpeechBubble("Hello.", 0, 0, {style = "unknown"}))
    t.ticks(10)
    t.fails(function() bubble:setStyle("broken") end, '"broken"')
  end},
}
