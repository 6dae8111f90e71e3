-- The hidden boss's two ends. Each lets Orvessa say farewell, dissolves the dream, and wakes the party in the theatre.

local FAREWELLS = {
  mercy = {
    "...",
    "全白了。[wait:6]\n十年的胶卷。",
    "等等。[wait:4]\n最后一格上\n还有东西。",
    "一个, 两个,[wait:4]\n三个...",
    "旁边还空着一块。[wait:8]\n嘶给随留的?",
    "...哦。",
    "你真的嘶\n去叫人了啊。[wait:6]\n...真慢。",
    "站好, 各位。[wait:4]\n动了也没关系。",
    "看小鸟。[wait:8]\n...咔嚓。",
  },
  fight = {
    "...",
    "哈。",
    "哈哈。\n剪得真整齐。",
    "你刚才看我了。",
    "直直地,\n一下都没眨。",
    "我等的就嘶\n这一眼啊。[wait:8]\n原来嘶在瞄准。",
    "哈哈哈哈!\n各位观众,\n鼓掌啊!",
    "你资道吗?\n从造片上\n剪掉一个人,",
    "留下的那个洞,\n还嘶她的形状。",
    "哈哈哈哈哈!\n哈哈哈哈哈哈!",
    "快门我就不关了。",
  },
}

local function stopTheShow()
  Game.battle.music:stop()
  local map = Game.world.map
  if map.spin_speed then map.timer:tween(0.5, map, {spin_speed = 0}, "in-out-sine") end
end

-- What is left of the turn goes: the words of a spell, poses, and the signs of choices that never came to it.
local function clearTheStage(cutscene)
  cutscene:closeText()
  cutscene:getCharacter("orvessa"):setSprite("dark")
  for _, member in ipairs(Game.battle.party) do
    member:resetSprite()
    Game.battle:clearActionIcon(member)
  end
end

local function sayFarewell(cutscene, ending)
  for _, line in ipairs(FAREWELLS[ending]) do cutscene:battlerText("orvessa", line) end
end

-- Battle and world ripple more and more, and sink into blue.
local function dissolve(cutscene, ending)
  local battle, world = Game.battle, Game.world
  Assets.playSound("eternal orvessa defeat")
  local mag, height = 0, 6
  local tint = RecolorFX(1, 1, 1, 1, 1)
  local ripple = ShaderFX("ripple", {
    texsize = {SCREEN_WIDTH, SCREEN_HEIGHT},
    wave_sine = function() return Vantora.getTime() * 100 end,
    wave_mag = function() return mag end,
    wave_height = function() return height end,
  })
  for _, scene in ipairs({battle, world}) do
    scene:addFX(ripple)
    scene:addFX(tint)
  end
  local timer = world:addChild(Timer())
  timer:tween(5, tint.color, {0, 0, 0.5, 0.5})

  cutscene:wait(function()
    mag, height = mag + 0.1, height - 0.01
    return mag > 16
  end)
  Game.fader:fadeOut({speed = 1, color = COLORS.black})
  cutscene:wait(3)

  timer:remove()
  for _, scene in ipairs({battle, world}) do
    scene:removeFX(ripple)
    scene:removeFX(tint)
  end
  battle:returnToWorld()
  if world:hasCutscene() then world:stopCutscene() end  -- one in whose middle the fight began
  world:startCutscene("eternal_orvessa_end", ending)
end

-- --- mercy: she turns white, and the camera winds her back in

local function lastSparkle(layer)
  local sparkle = Game.battle:addChild(Stagecraft.centred("effects/sparkle", 548, 220))
  sparkle:setScale(0)
  sparkle.rotation, sparkle.layer = math.pi / 4, layer
  Game.battle.timer:tween(0.25, sparkle, {scale_x = 2, scale_y = 2}, "linear", function()
    Stagecraft.vanish(sparkle, 0.5, {scale_x = 0, scale_y = 0})
  end)
end

local function mercy(cutscene, boss)
  local battle, puppet = Game.battle, boss.sprite
  local body = puppet.parts.body
  cutscene:wait()  -- the act that began this has yet to show its text
  cutscene:wait(function() return battle.battle_ui.encounter_text.text.text == "" end)

  stopTheShow()
  puppet.timer:remove()
  battle.timer:tween(0.5, puppet.parts.reel.graphics, {spin = 0}, "out-sine")
  clearTheStage(cutscene)
  cutscene:wait(2)

  Assets.playSound("ghostappear")
  battle.timer:tween(0.5, body:addFX(ColorMaskFX({1, 1, 1}, 0)), {amount = 1}, "out-expo")
  cutscene:wait(1)

  Assets.playSound("ghostappear")
  Assets.playSound("ghostappear", 0.5, 0.5)
  body:setOrigin(1, 1)
  body:move(body.width, body.height)
  battle.timer:tween(2, body, {scale_x = 0, scale_y = 0, x = body.x - 3}, "in-out-sine", function()
    lastSparkle(puppet.layer + 1000)
  end)
  cutscene:wait(4)

  sayFarewell(cutscene, "mercy")
  dissolve(cutscene, "mercy")
end

-- --- fight: eight cuts, each sooner and harder than the last

local function strike(boss, count)
  local battle, body = Game.battle, boss.sprite.parts.body
  battle:shakeCamera(4 + count, 4 + count, 1)

  local cut = boss.parent:addChild(Stagecraft.centred("effects/attack/cut", boss:getRelativePos(boss.width / 2, boss.height / 2)))
  cut:setScale(2.5)
  cut.layer = boss.layer + 0.01
  cut:play(1 / 15, false, cut.remove)
  Assets.stopAndPlaySound("scytheburst")
  Assets.stopAndPlaySound("criticalswing")

  local tolan = battle:getPartyBattler("tolan")
  if tolan then
    tolan:shake(2 + count)
    tolan:setAnimation("battle/attack")
  end
  boss:expose(false)
  boss:shake(4 + count)

  local scale = body.scale_x - 0.1
  body:setScaleOrigin(1, 1)
  boss.sprite.timer:tween(0.5, body, {scale_x = scale, scale_y = scale, alpha = body.alpha - 0.1}, "out-sine")
end

local function fight(cutscene, boss)
  local puppet = boss.sprite
  stopTheShow()
  cutscene:wait(2)

  clearTheStage(cutscene)
  function puppet:reelSpin() end
  puppet.timer:cancel(puppet.reel_job)
  puppet.parts.reel.graphics.spin = 0

  for count = 0, 7 do
    strike(boss, count)
    cutscene:wait(2 - (count + 1) * 0.25)
  end

  Stagecraft.shatterSound()
  Game.fader:fadeIn({alpha = 1, speed = 1, color = COLORS.white})
  puppet.parts.body.visible = false
  Stagecraft.shardBurst(boss)
  cutscene:wait(2)

  sayFarewell(cutscene, "fight")
  dissolve(cutscene, "fight")
end

return {mercy = mercy, fight = fight}
