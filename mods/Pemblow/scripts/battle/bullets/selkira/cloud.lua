-- A harmless cloud of the rainbow wave. The rainbow that it grows hurts, by unseen squares along its curve.
local Cloud, super = Class(Bullet)

local growing = 0.9

function Cloud:init(x, y)
  super.init(self, x, y + 16)
  self:setSprite("bullets/selkira/cloud", 4/60, true)
  self:setHitbox(0, 0, 64, 32)
  self.damage, self.tp = 0, 0
  self.destroy_on_hit = false
  self.alpha = 0
  Assets.playSound("wing")

  self.timer = self:addChild(Timer())
  self.timer:tween(0.25, self, {alpha = 1, y = y}, "out-sine")
  self.timer:after(0.35, function() self:growRainbow(self:aim(x, y - 16)) end)
end

-- From x, y towards the soul, over the far corner of the arena, and down to the foot of the screen.
function Cloud:aim(x, y)
  local soul, arena = Game.battle.soul, Game.battle.arena
  local corner_x, exit_x = arena.left, -256
  if (self.soulX or soul.x) < arena.x then corner_x, exit_x = arena.right, SCREEN_WIDTH end
  local corner_y = soul.y > arena.y and 240 or arena.top
  return BezierCurve({x, y, soul.x, soul.y, corner_x, corner_y - 152, exit_x + 96, SCREEN_HEIGHT})
end

function Cloud:growRainbow(curve)
  Assets.playSound("rainbow")
  local rainbow = {curve = curve, seg = 0.1, alpha = 1, bullets = {}, distance = 0}
  table.insert(self.wave.rainbows, rainbow)
  self.timer:tween(growing, rainbow, {seg = 1}, "in-out-sine")
  self.timer:during(growing, function()
    self:harden(rainbow)
    self:sparkleAt(curve:evaluate(math.min(rainbow.seg, 1)))
  end, function() self:dissolve(rainbow) end)
end

function Cloud:harden(rainbow)
  for ahead = -1, 1 do
    local x, y = rainbow.curve:evaluate(Utils.clamp(rainbow.seg + 0.05 * ahead, 0, 1))
    for down = 12, 32, 10 do table.insert(rainbow.bullets, self.wave:spawnBullet("invisible", x, y + down)) end
  end
end

function Cloud:sparkleAt(x, y)
  for row = 0, 32, 16 do
    for _ = 1, 4 do
      local sparkle = Stagecraft.centred("effects/sparkle", x + Random.whole(-24, 24), y + row + Random.whole(-4, 4))
      sparkle:setScale(Random.whole(1, 3))
      sparkle.layer = BATTLE_LAYERS.above_arena + 100
      sparkle.physics.speed_x, sparkle.physics.speed_y = Random.whole(-3, 3), Random.whole(-3, 3)
      sparkle.graphics.spin = Random.real() * 0.1
      sparkle:fadeOutAndRemove(Random.real() * 0.42)
      self.wave:addChild(sparkle)
    end
  end
end

function Cloud:dissolve(rainbow)
  for _, bullet in ipairs(rainbow.bullets) do bullet:remove() end
  self.timer:tween(0.5, rainbow, {alpha = 0, distance = -1}, "in-out-circ", function()
    Stagecraft.vanish(self, 0.36, {alpha = 0, y = self.y + 4, scale_x = 2.25}, "in-out-sine")
  end)
end

return Cloud
