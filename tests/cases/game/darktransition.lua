-- Plays a fall as a cutscene would. Answers the frames that each phase lasted, the callbacks in their order with the
-- phase they came in, and how often each sound was played.
local function play(t, options, pictures, each_tick)
  local transition = DarkTransition(280, options)
  local frames, calls, sounds = {}, {}, {}
  Utils.hook(Assets, "playSound", function(orig, id, ...)
    sounds[id] = (sounds[id] or 0) + 1
    return orig(id, ...)
  end)
  for _, copy in ipairs(transition.character_data) do copy.character.visible = false end
  transition.layer = 99999
  function transition.loading_callback()
    table.insert(calls, "load")
    Game.world:loadMap("empty")
    for _, member in ipairs(Game.party) do Game.world:getPartyCharacterInParty(member).visible = false end
  end
  function transition.land_callback() table.insert(calls, "land") end
  function transition.end_callback(_, copies) table.insert(calls, "end of " .. #copies) end
  Game.world:addChild(transition)

  local tick = 0
  while transition.parent do
    frames[transition.con] = (frames[transition.con] or 0) + 1
    t.ticks()
    tick = tick + 1
    if each_tick then each_tick(transition) end
    if pictures and tick % 16 == 0 then t.picture(("%s_%03d"):format(pictures, tick)) end
    t.ok(tick < 1000, "it ends")
  end
  return transition, frames, calls, sounds
end

local function standBeforeDoor()
  Game:setPartyMembers("tolan", "marvi")
  Game.world:loadMap("empty_light")
  Game.world:addChild(Rectangle(0, 0, 640, 480)):setColor(0.55, 0.4, 0.3)
  Game.world.player:setPosition(296, 260)
  Game.world:detachFollowers()
  Game.world.followers[1]:setPosition(344, 260)
end

return {
  state = "light", blind = true,

  {name = "the party falls through all phases and lands on the next map", run = function(t)
    standBeforeDoor()
    local shakes, before = {}, Game.world.player
    local options = {has_head_object = true, head_object_off_x = -4, head_object_off_y = 0, head_object_sparkles = 12}
    local most_sparkles = 0
    local transition, frames, calls, sounds = play(t, options, "fall", function(transition)
      most_sparkles = math.max(most_sparkles, #Game.stage:getObjects(DarkTransitionSparkle))
      if transition.con == 34 and #shakes < 11 then table.insert(shakes, transition.fake_shakeamount) end
    end)
    t.eq(frames, {[8] = 1, [9] = 68, [15] = 1, [16] = 80, [17] = 1, [18] = 35, [19] = 8, [30] = 15, [31] = 130,
      [32] = 14, [33] = 40, [34] = 55})
    t.eq(calls, {"load", "land", "end of 2"})
    t.eq(shakes, {8, 8, -7, 6, -5, 4, -3, 2, -1, 0, 0})
    t.eq({sounds.locker, sounds.sparkle_glock, sounds.dtrans_flip, sounds.him_quick, most_sparkles}, {1, 1, 1, 1, 12})
    for index, copy in ipairs(transition.character_data) do
      t.near(copy.x - copy.x_current, index == 1 and 60 or -60, 1)
      t.eq({copy.y + copy.sprite_1.height, copy.sprite_1.frame}, {140, 3})
    end
    t.eq({Game:isLight(), transition.black_fade, before.x, before.y}, {false, 0, 296, 260})
    t.eq(#Game.stage:getObjects(DarkTransitionParticle) + #Game.stage:getObjects(DarkTransitionLine), 0)
  end},

  {name = "quick mode, a door of the mod's own, and no stepping back", run = function(t)
    standBeforeDoor()
    local door
    local _, frames, calls, sounds = play(t, {quick_mode = true, sparkles = 5, draw_doorblack = function(...) door = {...} end}, "quick")
    frames[33] = nil
    t.eq(frames, {[8] = 1, [9] = 23, [15] = 1, [16] = 30, [17] = 1, [18] = 18, [19] = 1, [30] = 8, [31] = 40, [32] = 14,
      [34] = 40})
    t.eq({#calls, sounds.locker, sounds.sparkle_glock, door}, {3, 1, 1, {138, 64, 44, 54}})

    standBeforeDoor()
    door = nil
    _, frames, calls, sounds = play(t, {quick_mode = true, skiprunback = true, characters = {Game.world.player}, sparkles = math.huge,
      draw_doorblack = function() door = true end})
    t.eq({calls[3], sounds.locker, door}, {"end of 1"})
  end},

  {name = "while it is hidden the copies move, but the phases wait", run = function(t)
    standBeforeDoor()
    local transition = Game.world:addChild(DarkTransition())
    t.ticks(2)
    transition.visible = false
    local y = transition.character_data[1].y
    t.ticks(40)
    t.eq({transition.con, transition.timer, transition.final_y}, {9, 1, 240})
    t.near(transition.character_data[1].y, y + 48, 1e-6)
  end},

  {name = "mistakes are named before the fall begins", run = function(t)
    t.fails(function() DarkTransition() end, "can't fall into the dark world: call setDarkTransitionActor")
    Game.party[3]:setDarkTransitionActor("tollick_keyitem")
    t.fails(function() DarkTransition() end, "without the picture sprites/")
    standBeforeDoor()
    t.fails(function() DarkTransition(240, {has_head_object = true}) end, "head_object_off_x")
    t.fails(function() DarkTransition(240, {characters = {}}) end, "nobody is there")
  end},
}
