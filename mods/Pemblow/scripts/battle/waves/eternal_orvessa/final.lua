-- The night train. The arena opens into the dark, the soul jumps onto a car and rides through a storm of bolts, until
-- one great bolt presses on the shield and all turns white.
local Final, super = Class(Wave)

local PICTURES = "battle/eternal orvessa/"
local BOLT = "bullets/eternal orvessa/bolt"
local CARS, CAR_LENGTH, TRAIN_SPEED = 9, 192, 29
local DARK = BATTLE_LAYERS.above_arena - 50

function Final:init()
  super.init(self)
  self:setArenaSize(80)
  self.time = -1
  self.bolt_interval, self.bolts_stopped = 0.38, false
  Assets.playSound("snd_trainhonk")
end

function Final:onStart()
  local battle, timer = Game.battle, self.timer
  if not battle.soul.shield then battle:swapSoul(GreenSoul()) end  -- the debug menu starts any wave in any fight
  self.black = battle:addChild(Stagecraft.cover(COLORS.black, 0, DARK))
  self.black:setPosition(-32, -32)
  self.black:setSize(SCREEN_WIDTH + 32, SCREEN_HEIGHT + 32)
  timer:tween(0.75, self.black, {alpha = 1}, "out-cubic")

  battle.tension_bar:setLayer(BATTLE_LAYERS.above_arena + 1)
  battle.tension_bar:setParallax(0, 0)

  timer:tween(1, self, {arena_width = 650, arena_height = 650}, "out-cubic")
  timer:during(math.huge, function()
    local arena = battle.arena
    if arena and arena.width ~= self.arena_width then arena:setSize(self.arena_width, self.arena_height) end
  end)

  self:spawnTrain(-CAR_LENGTH, 96)
  timer:after(0.2, function() timer:every(1.35, function() self:passFarTrain() end) end)
end

-- --- the train

local function addToTrain(picture, x, y)
  local sprite = Game.battle:addChild(Sprite(PICTURES .. picture, x, y))
  sprite:setScale(2)
  sprite.layer = BATTLE_LAYERS.below_soul
  sprite.physics.speed, sprite.physics.match_rotation = TRAIN_SPEED, true
  return sprite
end

-- Each car turns where the head turned: it takes the head's rotation of so many updates ago.
function Final:spawnTrain(x, y)
  local trail, engine = {}, nil
  for i = 1, CARS do
    local car = addToTrain("train_body", x - CAR_LENGTH * i, y)
    function car:update()
      local speed, saved = engine.physics.speed, engine.saved
      self.physics.speed = speed
      self.rotation = saved[#saved - math.floor(speed * 0.25 * i)] or self.rotation
      Sprite.update(self)
    end
    trail[i] = car
  end

  engine = addToTrain("train_head", x, y)
  engine.trail, engine.saved = trail, {}
  function engine:update()
    Sprite.update(self)
    table.insert(self.saved, self.rotation)
  end
  local light = engine:addChild(Sprite(PICTURES .. "train_light"))
  light.alpha = 0.1
  self.timer:tween(0.5, light, {alpha = 1})
  self.head = engine  -- the wind blows along it

  self.timer:after(0.45, function() self:jump() end)
  self.timer:after(1.2, function() self:beginStorm() end)
  self.timer:after(5, function() self:lowerGreatBolt() end)
end

function Final:jump()
  local battle, timer = Game.battle, self.timer
  local soul = battle.soul
  Assets.playSound("locker")
  battle:shakeCamera(8, 8)
  battle.camera.target = soul

  local function spin(after)
    timer:tween(0.5, soul, {rotation = math.rad(359)}, "linear", function()
      soul.rotation = 0
      if after then after() end
    end)
  end
  spin(spin)
  timer:tween(0.5, soul, {y = soul.y - 256}, "in-sine", function()
    timer:tween(0.5, soul, {y = soul.y + 148}, "in-sine", function() self:ride(soul) end)
  end)
end

function Final:ride(soul)
  local battle, ridden = Game.battle, nil
  for _, car in ipairs(self.head.trail) do
    if not ridden and Utils.between(soul.x, car.x, car.x + CAR_LENGTH, true) then ridden = car end
    car:shake(Random.whole(-2, 2), Random.whole(-2, 2), 1 / 15)
  end
  ridden = ridden or self.head

  local update = soul.update
  function soul:update()
    if self.transitioning then return update(self) end  -- the ride is over, and it flies home
    local x, y = ridden:getRelativePos(0, -15, battle)
    self:setExactPosition(x, y)
    self.rotation = ridden.rotation
    for distance = 35, 49 do self.shield:update(nil, distance) end  -- at this pace a thin shield would miss bolts
    update(self)
  end
  Assets.playSound("locker")
  battle:shakeCamera(16, 16)
end

-- --- the storm

function Final:beginStorm()
  local timer, engine = self.timer, self.head
  timer:tween(2, engine, {rotation = math.rad(45)}, "in-sine", function()
    timer:tween(4, engine, {rotation = math.rad(-60)}, "in-sine")
  end)
  timer:script(function(wait)
    local long = false
    while not self.bolts_stopped do
      wait(self.bolt_interval + 0.05)
      for _ = 1, 5 do
        self:closeIn()
        long = not long
        wait(self.bolt_interval * (long and 1 or 0.64))
      end
    end
  end)
end

-- The bolt is a child of the soul: it travels and turns with it, and leaves with it.
function Final:closeIn()
  local soul, angle = Game.battle.soul, math.rad(Stagecraft.randomWithStep(0, 360, 45))
  local x, y = 256 * math.cos(angle), 256 * math.sin(angle)
  local bolt = soul:addChild(Registry.createBullet("eternal orvessa/bolt", x, y, angle + math.pi, false, true, true))
  bolt.alpha, bolt.damage, bolt.layer, bolt.physics.speed = 0.5, 60, 99, 0

  local timer = bolt:addChild(Timer())
  timer:tween(1.5, bolt, {x = 0, y = 0, alpha = 1}, "in-out-sine")
  timer:every(0.1, function()
    local image = soul:addChild(Stagecraft.centred(BOLT, bolt.x, bolt.y))
    image.alpha, image.rotation = 0.5, bolt.rotation
    image.physics.speed, image.physics.match_rotation = -1, true
    image:fadeOutAndRemove(0.32)
  end)
end

-- --- the great bolt. It hangs on the shield, which doesn't update its children: timers move them.

function Final:lowerGreatBolt()
  local battle, timer = Game.battle, self.timer
  local shield = battle.soul.shield
  self.bolt_interval = 0.31
  timer:after(2, function() self.bolts_stopped = true end)

  local bolt = shield:addChild(Stagecraft.centred(BOLT, shield.width / 2, -96))
  bolt:setScale(2)
  bolt.alpha, bolt.rotation = 0, math.rad(90)
  battle.timer:tween(0.5, bolt, {y = -25, alpha = 0.45}, "in-sine", function() self:press(bolt, shield) end)
  Assets.playSound("eternal orvessa charge", 0.5, 0.5)
  Assets.playSound("eternal orvessa charge", 0.5, 0.75)

  local white = battle:addChild(Stagecraft.cover(COLORS.white, 0, BATTLE_LAYERS.above_arena + 5000))
  self.white = white
  timer:tween(4, white, {alpha = 1}, "linear", function() timer:after(1, function() self:finish() end) end)
end

function Final:press(bolt, shield)
  local battle, timer, middle = Game.battle, self.timer, bolt.x
  Assets.playSound("locker", 1, 0.75)
  battle:shakeCamera(12, 12)
  shield.parent:shake(8, 8)
  bolt:shake(4, 4)

  local glare = shield:addChild(Ellipse(middle, -25, 0))
  glare.alpha, bolt.lift = 0, 0
  timer:tween(4, glare, {width = 480, height = 480, alpha = 0.5})
  timer:tween(4, bolt, {scale_x = 6, scale_y = 6, alpha = 0.75, lift = -78})
  timer:during(math.huge, function()
    bolt:update()
    bolt:setPosition(middle + Random.whole(-2, 2), Random.whole(-27, -23) + bolt.lift)
    if Random.real() > 0.5 then self:strikeSpark(bolt, shield, middle) end
  end)
end

function Final:strikeSpark(bolt, shield, x)
  local spark = shield:addChild(Sprite("effects/eternal orvessa/clear_bolt", x, bolt.y + 20 - bolt.lift))
  spark:setOrigin(1, 0.5)
  spark:setScale(bolt.scale_x - 2 + Random.whole(1, 2))
  spark.alpha, spark.rotation = 0.5, bolt.rotation
  local gone = {x = spark.x + Random.whole(-64, 32), y = spark.y - Random.whole(16, 48), alpha = 0, scale_x = 0, scale_y = 0}
  self.timer:tween(0.25, spark, gone, "linear", function() spark:remove() end)
end

function Final:finish()
  self.time, Game.battle.wave_timer = 0, 0
  self:setArenaSize(80)
end

-- Behind the white, the stage is put back as it was.
function Final:onEnd()
  local battle, white, train = Game.battle, self.white, self.head
  if not self.black then return end
  self.black:remove()
  battle.camera = Camera(battle, SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2, SCREEN_WIDTH, SCREEN_HEIGHT, false)
  if white then battle.timer:tween(2, white, {alpha = 0}, "linear", function() white:remove() end) end
  battle.timer:after(2, function()
    for _, car in ipairs(train.trail) do car:remove() end
    train:remove()
  end)
end

-- --- what rushes by

-- A small train in the distance, whose cars follow one curve across the screen.
function Final:passFarTrain()
  local whole = Random.whole
  local track = BezierCurve({-96, whole(0, 480), 160, whole(0, 120), 320, whole(240, 480), 480, whole(120, 360), 640, 240})
  local heading, size = track:getDerivative(), whole(1, 2) / 4

  local function roll(car)
    car.t = car.t + 0.01
    if car.t >= 1 then return car:remove() end
    car:setPosition(track:evaluate(car.t))
    car.rotation = Utils.angle(0, 0, heading:evaluate(car.t))
  end

  self.timer:script(function(wait)
    for i = 1, whole(4, 8) do
      local car = Game.battle:addChild(Sprite(PICTURES .. (i == 1 and "train_head" or "train_body"), track:evaluate(0)))
      if i == 1 then car:addChild(Sprite(PICTURES .. "train_light")).alpha = 0.5 end
      car:setParallax(0, 0)
      car:setScale(size)
      car:setColor(size, size, size)
      car.layer, car.t, car.update = BATTLE_LAYERS.above_arena - whole(1, 9), 0, roll
      wait(size / 3.5)
    end
  end)
end

local function blowWind(head)
  local streak = Game.battle:addChild(Sprite("effects/wind", SCREEN_WIDTH, Random.whole(1, SCREEN_HEIGHT)))
  streak:setParallax(0, 0)
  streak:setColor(76 / 255, 133 / 255, 186 / 255, Random.whole(1, 4) * 0.5)
  streak.scale_x, streak.rotation, streak.layer = Random.whole(100, 175) / 100, head.rotation, BATTLE_LAYERS.above_arena
  streak.physics.speed, streak.physics.match_rotation = -3 * streak.scale_x, true
  Stagecraft.vanish(streak, 0.4, {alpha = 0, x = 0, scale_x = 0.25}, "in-out-sine")
end

function Final:update()
  if self.head and Random.real() > 0.8 then blowWind(self.head) end
  super.update(self)
end

return Final
