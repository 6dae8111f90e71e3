-- A bullet that shields let through, and that bursts into a firework on the soul.
local PhantomBullet, super = Class(Bullet)

function PhantomBullet:init(x, y, texture)
  super.init(self, x, y, texture)
  self.ignore = true
  self.tp = 2
end

-- A disc that grows by a factor while it fades. Also answers its timer.
local function swell(disc, layer, time, growth)
  disc.layer = layer
  Game.battle:addChild(disc)
  local timer = disc:addChild(Timer())
  local goal = {alpha = 0, width = disc.width * growth, height = disc.height * growth}
  timer:tween(time, disc, goal, "linear", function() disc:remove() end)
  return timer
end

local function addSpark(x, y, burst)
  local dx, dy = Random.whole(-8, 8), Random.whole(-8, 8)
  local spark = Sprite("effects/eternal orvessa/firework", x + dx, y + dy)
  spark:setOrigin(0.5, 0.5)
  spark:setScale(1.5)
  spark:play(2/30, false, function() spark:remove() end)
  spark.physics.speed_x, spark.physics.speed_y = dx / 2, dy / 2
  spark.graphics.spin = Random.real() * 0.05
  function spark:update()
    Sprite.update(self)
    self.color = Utils.copy(burst.color)
  end
  local holder = Game.battle.waves[1] or Game.battle
  holder:addChild(spark)
end

-- The firework alone.
function PhantomBullet:_onCollide(soul)
  Assets.playSound("o_explosion", 0.5, 1)
  soul:addChild(FlashFade(soul.sprite:getTexture())):setOrigin(0.5, 0.5)
  swell(Ellipse(self.x, self.y, 15), self.layer + 1, 0.25, 2)

  local burst = Ellipse(self.x + Random.whole(-24, 24), self.y + Random.whole(-24, 24), 24)
  burst:setColor(1, 0, 0, 0.25)
  local timer = swell(burst, self.layer + 1, 0.75, 4)
  timer:script(function(wait)
    for _, color in ipairs({{0, 1, 0}, {0, 0, 1}, {0, 0.5, 1}}) do
      timer:tween(0.25, burst, {color = color})
      wait(0.25)
    end
  end)
  for _ = 1, 9 do addSpark(self.x, self.y, burst) end
end

function PhantomBullet:onCollide(soul, no_hurt)
  self:_onCollide(soul)
  if not no_hurt then return super.onCollide(self, soul) end
  self.damage = 0
  self:remove()
end

return PhantomBullet
