-- Effects animate themselves and leave when they are done.
local function show(object) return Vantora.Stage:addChild(object) end
local function life(t, object) return t.waitFor(function() return not object.parent end, "its end") end
local function all(class) return Utils.filter(Vantora.Stage.children, function(child) return child:includes(class) end) end
local function blank(width, height) return Graphics.newCanvas(width, height) end

return {
  {name = "each effect lasts its time", run = function(t)
    local slow_flash = FlashFade("player/heart")
    slow_flash.flash_speed = 0.5
    local effects = {
      {"a flash", FlashFade("player/heart"), 10}, {"a slow flash", slow_flash, 19}, {"a heart burst", HeartBurst(), 11},
      {"a healing star", HealSparkle(), 20, 1}, {"a sparing star", SpareSparkle(), 20, 1}, {"a Z", SpareZ(-40), 10, 1},
      {"a ring", IceSpellBurst(), 12, 1}, {"a snowflake", IceSpellEffect(), 20, 1}, {"mist", SleepMistEffect(), 40},
      {"a globe", SnowglobeEffect(), 82}, {"a blizzard's flake", FrostPyreSnowflake(), 30},
      {"a shard", GruffCannonBurst(false, 0, 0, 0), 25, 1}, {"a number", DamageNumber("damage", 5), 49},
      {"a stamp", RecruitMessage("lost"), 44, 1},
      {"dust in blocks of 6", FatalEffect(blank(49, 49)), 16 + 3 * 9}, {"of 8", FatalEffect(blank(50, 10)), 16 + 3 * 2},
      {"of 16", FatalEffect(blank(100, 50)), 16 + 3 * 4}, {"of a first frame", FatalEffect("effects/spare/star"), 22, 6},
    }
    for _, effect in ipairs(effects) do show(effect[2]) end
    for tick = 1, 90 do
      t.ticks()
      for _, effect in ipairs(effects) do effect.ended = effect.ended or not effect[2].parent and tick end
    end
    for _, effect in ipairs(effects) do t.near(effect.ended, effect[3], effect[4] or 0, effect[1]) end
  end},

  {name = "what a number shows", run = function(t)
    for _, case in ipairs({
      {{"damage", 57.0}, "57"}, {{"heal", 2.5}, "2.5"}, {{"damage"}, "0"}, {{"mercy", 99}, "+99%"}, {{"mercy", 0}, "+0%"},
      {{"mercy", -10}, "-10%"}, {{"mercy", 100.0}, "mercy"}, {{}, "miss"}, {{"msg", "down"}, "down"},
    }) do
      local number = DamageNumber(table.unpack(case[1]))
      t.eq(number.text or number.message, case[2])
    end
    local orange = {1, 0.5, 0}
    t.eq({DamageNumber("mercy", -10, 0, 0, orange):getColor()}, {0.75, 0.375, 0, 1})
    t.eq(orange, {1, 0.5, 0}, "the caller's colour")
    t.fails(function() DamageNumber("msg", "mis") end, "sprites/ui/battle/msg/mis.png")
  end},

  {name = "a number hops 45 pixels, and fades with the newest one or is cleared by it", run = function(t)
    local first = show(DamageNumber("damage", 1, 590, 100))
    t.ticks(2)
    t.near(first.scale_x, 1.4, 1e-9)
    t.ticks(28)
    t.eq({first.x, first.y, first.scale_x, first.scale_y}, {635, 100, 1, 1})
    local second = show(DamageNumber("damage", 2))
    t.ticks(30)
    t.eq(first.killing, false)

    local young, clearing = show(DamageNumber()), DamageNumber()
    clearing.kill_others = true
    show(clearing)
    t.eq({first.killing, second.killing, young.killing, clearing.killing}, {true, true, false, false})
  end},

  {name = "a stamp squashes into place around its middle", run = function(t)
    local stamp = show(RecruitMessage("recruit", 200, 100))
    for frame, want in ipairs({{3.4, 0.2}, {2.44, 0.52}, {1.58, 0.81}, {1.12, 0.96}, {0.83, 1.33}, {0.61, 1.78}, {0.5, 2},
                               {0.75, 1.5}, {1, 1}, {1, 1}}) do
      t.ticks()
      t.near(stamp.stretch_x, want[1], 0.01, "frame " .. frame)
      t.near(stamp.stretch_y, want[2], 0.01, "frame " .. frame)
      t.near(stamp.x - stamp.width * stamp.stretch_x / 2, 200, 1e-9)
    end
  end},

  {name = "dust turns red, and reports its end once", run = function(t)
    local ends = 0
    local dust = FatalEffect("player/heart", 0, 0, function() ends = ends + 1 end)
    dust:setColor(0, 0, 1)
    show(dust)
    t.ticks(5)
    t.eq({dust:getColor()}, {0.5, 0, 0.5, 1})
    local copy = show(dust:clone())
    copy.after = nil
    t.eq(life(t, dust) > 10, true)
    t.eq({ends, copy.parent == nil}, {1, true})
    t.fails(function() FatalEffect("no/such") end, '"no/such"')
  end},

  {name = "a beam finds its target, and tells whether confirm was pressed on the way", run = function(t)
    local answers = {}
    local function note(pressed) table.insert(answers, pressed) end
    t.eq(life(t, show(GruffCannonBeam(false, 100, 100, 120, 100, note))), 1, "from close by")
    t.eq(#all(GruffCannonBurst), 8)
    local beam = show(GruffCannonBeam(true, 100, 300, 550, 120, note))
    t.tap("confirm")
    t.ok(life(t, beam) < 15)
    life(t, show(GruffCannonBeam(true, 500, 100, 100, 100)))
    t.eq(answers, {false, true})
    t.ticks(30)
    t.eq(#all(Sprite), 0, "trails and shards")
  end},

  {name = "a beam doesn't step over its target in long ticks", rate = 12, run = function(t)
    for _, from in ipairs({{100, 300}, {40, 100}, {260, 400}}) do
      t.ok(life(t, show(GruffCannonBeam(false, from[1], from[2], 550, 120))) < 12)
    end
  end},

  {name = "a flash of what is no picture shows nothing", run = function(t)
    t.eq(life(t, show(FlashFade(Sprite("player/heart"), 10, 10))), 10)
  end},
}
