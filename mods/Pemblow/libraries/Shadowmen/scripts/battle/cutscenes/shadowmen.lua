-- The whole party's act: the Shadowmen sway, the player steers a mark, and the party shoots hearts at it. Each heart that
-- hits a pair of socks is worth 5 mercy.
local POSE_OFFSETS = {tolan = 8, pellam = 6}  -- to the right
local MUZZLES = {marvi = {36, -55}}           -- where the hearts start, from the feet
local USUAL_MUZZLE = {42, -46}
local MARK_ARRIVAL, AIMING_TIME = 0.96, 2     -- seconds
local MARK_STEP = 10                          -- pixels in an update
local HITS_TO_WIN = 21

-- --- the party

local function strikePose(battler)
  local picture, offset = "party/" .. battler.chara.id .. "/dark/battle/thriller", POSE_OFFSETS[battler.chara.id] or 0
  if not Assets.getTexture(picture) then return end  -- a guest of the party shoots as he stands
  battler:setCustomSprite(picture, offset, 0)

  local actor = battler.actor
  local flash = FlashFade(picture, battler.x - (actor:getWidth() / 2 - offset) * 2, battler.y - actor:getHeight() * 2)
  flash:setOrigin(0, 0)
  flash:setScale(battler:getScale())
  battler.parent:addChild(flash)

  local fast, slow = AfterImage(battler, 0.7), AfterImage(battler, 0.96)
  fast.physics.speed_x, slow.physics.speed_x = 4, 2
  battler:addChild(fast)
  battler:addChild(slow)
  slow:setLayer(fast.layer - 1)
end

local function findHit(heart, enemies)
  local box = Hitbox(heart, 0, 0, 10, 10)
  for _, enemy in ipairs(enemies) do
    if box:collidesWith(Hitbox(enemy, enemy.actor:getHitbox())) then return enemy end
  end
end

local function bounce(timer, heart)
  heart.physics.speed_x, heart.physics.speed_y = Random.whole(-1, 4), -Random.whole(2, 4)
  heart.physics.gravity = 1.6
  timer:after(0.2, function()
    heart.physics.speed_y = -2
    timer:after(0.15, function() heart:remove() end)
  end)
end

local function shootHeart(timer, battler, mark, enemies)
  local muzzle = MUZZLES[battler.chara.id] or USUAL_MUZZLE
  local from_x, from_y, to_y = battler.x + muzzle[1], battler.y + muzzle[2], mark.y
  local heart = Sprite("player/shoot_heart", from_x, from_y)
  heart:setColor(1, 0, 0)
  heart.layer = 9999
  Game.battle:addChild(heart)

  local flight
  flight = timer:approach(0.35, 0, 1, function(progress)
    local enemy = findHit(heart, enemies)
    if not enemy then
      heart:setPosition(Utils.lerpPoint(from_x, from_y, SCREEN_WIDTH, to_y, progress))
      if progress >= 1 then heart:remove() end
      return
    end
    timer:cancel(flight)
    enemy.socks:shake(Random.whole(-3, 3), Random.whole(-3, 3), 1, 1)
    enemy.socks.hit = enemy.socks.hit + 1
    bounce(timer, heart)
  end)
end

-- --- the mark

local function createMark()
  local mark = Sprite("player/mark", 0, 240)
  mark:setOrigin(0.5, 0.5)
  mark:setScale(4)
  mark.alpha, mark.rotation = -0.5, math.rad(540)
  return Game.battle:addChild(mark)
end

local function steer(mark)
  if Input.down("down") then
    mark.y = mark.y + MARK_STEP
  elseif Input.down("up") then
    mark.y = mark.y - MARK_STEP
  end
end

-- --- the Shadowmen

local function flashWhite(timer, enemy)
  local mask = enemy:addFX(ColorMaskFX({1, 1, 1}, 1, 24))
  timer:tween(0.25, mask, {amount = 0}, "linear", function() enemy:removeFX(mask) end)
end

-- Darkens all of him but his socks. Answers a function that brings him back as he was, and where.
local function spotlightSocks(timer, enemy)
  local sprite, home = enemy.sprite, {x = enemy.x, y = enemy.y}
  local shade = sprite:addFX(RecolorFX(1, 1, 1))
  timer:tween(1, shade, {color = {0.6, 0.6, 0.6}})
  enemy.socks.visible = true

  return function()
    enemy.socks.visible, enemy.socks.hit = false, 0
    timer:tween(0.5, shade, {color = {1, 1, 1}}, "linear", function() sprite:removeFX(shade) end)
    enemy.physics.speed_x, enemy.physics.speed_y = 0, 0
    timer:tween(0.5, enemy, home)
  end
end

local function sway(enemies, angle)
  for i, enemy in ipairs(enemies) do
    enemy.physics.speed_x = (i % 2 == 1 and 3 or -3) * math.cos(angle)
    enemy.physics.speed_y = 1.5 * math.sin(angle)
  end
end

local function knockSocksOff(enemy)
  local socks = Sprite("npcs/shadowmen/socks", enemy.x + enemy.width, enemy.y)
  socks:setOrigin(1, 1)
  socks:setScale(2)
  socks.layer = BATTLE_LAYERS.above_battlers
  socks.physics.speed_x, socks.physics.speed_y = 14, -4
  socks.graphics.spin = 0.15
  Game.battle:addChild(socks)
  return socks
end

local function reward(timer, enemy)
  local hits = enemy.socks.hit
  if hits >= HITS_TO_WIN then
    enemy:addMercy(100)
    local socks = knockSocksOff(enemy)
    timer:after(0.9, function() socks:remove() end)  -- long off the screen
  elseif hits > 0 then
    enemy:addMercy(math.min(5 * hits, 99))
  end
end

return {
  point_hearts_x = function(cutscene, _, target)
    local battle = Game.battle
    local timer = battle:addChild(Timer())
    local enemies = Utils.filter(battle.enemies, function(enemy) return enemy.socks ~= nil end)
    local mark, running, angle = createMark(), true, 0

    for _, battler in ipairs(battle.party) do strikePose(battler) end
    flashWhite(timer, target)
    local restorers = {}
    for i, enemy in ipairs(enemies) do restorers[i] = spotlightSocks(timer, enemy) end

    timer:tween(MARK_ARRIVAL, mark, {alpha = 1, x = target.x}, "out-circ", function()
      timer:after(AIMING_TIME, function()
        timer:tween(0.25, mark, {alpha = 0}, "linear", function() running = false end)
      end)
    end)
    timer:tween(MARK_ARRIVAL, mark, {rotation = 0, scale_x = 1, scale_y = 1}, "out-sine", function()
      timer:every(0.12, function()
        if not running then return false end
        for _, battler in ipairs(battle.party) do shootHeart(timer, battler, mark, enemies) end
      end)
    end)
    timer:doWhile(function() return running end, function()
      steer(mark)
      angle = angle + 0.075 * DTMULT
      sway(enemies, angle)
    end)
    cutscene:wait(function() return not running end)

    mark:remove()
    for i, enemy in ipairs(enemies) do
      reward(timer, enemy)
      restorers[i]()
    end
    for _, battler in ipairs(battle.party) do battler:resetSprite() end
    cutscene:wait(1)
    timer:remove()
  end,
}
