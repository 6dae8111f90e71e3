-- The tricks that bullets, waves and scenes share, above all the hidden boss's.
local Stagecraft = {}

-- One of first, first + step, ... up to last.
function Stagecraft.randomWithStep(first, last, step)
  return first + step * Random.whole(0, (last - first) // step)
end

-- Asks `draw` again until it answers something other than `last`.
function Stagecraft.otherThan(last, draw)
  local drawn = draw()
  while drawn == last do drawn = draw() end
  return drawn
end

-- Tweens an object on a timer of its own, and removes it then.
function Stagecraft.vanish(object, time, target, ease)
  object:addChild(Timer()):tween(time, object, target, ease, function() object:remove() end)
  return object
end

-- A sprite whose place is its middle.
function Stagecraft.centred(texture, x, y)
  local sprite = Sprite(texture, x, y)
  sprite:setOrigin(0.5, 0.5)
  return sprite
end

-- A colour over the whole screen, wherever the camera looks.
function Stagecraft.cover(color, alpha, layer)
  local cover = Rectangle(0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
  cover:setColor(color)
  cover:setParallax(0, 0)
  cover.alpha, cover.layer = alpha, layer
  return cover
end

-- A white disc over a bullet, which swells and fades.
function Stagecraft.puff(bullet, radius, time, growth)
  local disc = Game.battle:addChild(Ellipse(bullet.x, bullet.y, radius))
  disc.layer = bullet.layer + 1
  return Stagecraft.vanish(disc, time, {alpha = 0, width = disc.width * growth, height = disc.height * growth})
end

-- --- glass

function Stagecraft.shatterSound()
  Assets.playSound("o_shard", 1, 1)
  Assets.playSound("o_shard", 1, 0.8)
end

-- A splinter that is thrown up, falls and fades.
function Stagecraft.shard(x, y, gravity, layer)
  local shard = Stagecraft.centred("effects/eternal orvessa/shard", x, y)
  shard:setScale(Random.whole(1, 2))
  shard:play(2 / 30, true)
  shard.alpha, shard.layer = 0.5 + Random.real(), layer
  shard.physics.gravity = gravity
  shard.physics.speed_x, shard.physics.speed_y = Random.whole(-3, 3), -Random.whole(6, 9)
  shard:addChild(Timer()):after(Utils.pick({0.5, 1}), function() Stagecraft.vanish(shard, 0.32, {alpha = 0}) end)
  return shard
end

-- The puppet's whole shape in splinters.
function Stagecraft.shardBurst(boss)
  for dx = -40, 56, 16 do
    for dy = 0, 128, 16 do
      local shard = Stagecraft.shard(boss.x + dx - 48, boss.y + dy - 128, 0.1, boss.layer + 1)
      shard:setParallax(0, 0)
      shard:shake(9, 9, 0.5)
      boss.parent:addChild(shard)
    end
  end
end

-- --- the soul changes its colour

local SoulFlash, super = Class(Sprite)

-- It grows by `count` and fades by `alpha` in each update.
function SoulFlash:init(parent, count, alpha)
  super.init(self, "player/heart_dodge", 0, 0)
  self.color, self.count, self.countAlpha = parent.color, count, alpha
  parent:addChild(self)
end

function SoulFlash:update()
  self:setScale(self.scale_x + self.count)
  self.alpha = self.alpha - self.countAlpha
  if self.alpha < 0 then self:remove() end
end

-- Two hearts that swell out of it, one faster than the other. The caller says where their origin lies.
function Stagecraft.flashSoul(soul)
  return {SoulFlash(soul, 0.1, 0.075), SoulFlash(soul, 0.25, 0.05)}
end

-- --- for waves

-- The sprites of those attackers who are puppets.
function Stagecraft.puppets(wave)
  local puppets = {}
  for _, enemy in ipairs(wave:getAttackers()) do
    if enemy.sprite.setHeadAnimation then table.insert(puppets, enemy.sprite) end
  end
  return puppets
end

-- Their heads play an animation and stay at its end.
function Stagecraft.poseHeads(wave, name, speed)
  for _, puppet in ipairs(Stagecraft.puppets(wave)) do puppet:setHeadAnimation(name, speed, false) end
end

function Stagecraft.restHeads(wave, name)
  for _, puppet in ipairs(Stagecraft.puppets(wave)) do puppet:restHead(name) end
end

-- A bolt from a ring around the soul: about in that direction, in degrees, and about at that distance.
function Stagecraft.boltFrom(wave, direction, distance, no_appear)
  local soul, angle = Game.battle.soul, math.rad(direction + Random.whole(-8, 8))
  local x = soul.x + distance * math.cos(angle) + Random.whole(-16, 16)
  local y = soul.y + distance * math.sin(angle) + Random.whole(-16, 16)
  return wave:spawnBullet("eternal orvessa/bolt", x, y, nil, false, false, no_appear)
end

return Stagecraft
