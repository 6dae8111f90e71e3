-- A lash of film knocks the shield away: the soul is red again, and flocks of birds dive at it.
local Birds, super = Class(Wave)

local FLOCK = {  -- the small birds: how far to the side, how late, how fast they gather speed
  {offset = 12, time = 0.5 + 1 / 6, friction = -0.24},
  {offset = 26, time = 0.5 + 2 / 6, friction = -0.29},
  {offset = 40, time = 0.5 + 3 / 6, friction = -0.34},
}

function Birds:init()
  super.init(self)
  self:setArenaSize(160)
  self.time = 7.5
end

function Birds:onStart()
  Stagecraft.poseHeads(self, "looks")
  local lash = self:lash()
  self.timer:after(0.15, function() self:freeSoul() end)
  self.timer:after(0.75, function()
    lash:remove()
    local side = -1
    self.timer:every(0.375, function() Assets.playSound("chirp", 0.5, 1.5) end)
    self.timer:every(0.6, function()
      side = -side
      self:sendFlock(side)
    end)
  end)
end

function Birds:lash()
  Assets.playSound("o_film_1")
  local strip = self:addChild(Sprite("battle/eternal orvessa/frame_ground", 0, 272))
  strip:setScale(2)
  strip:setColor(1, 0, 0)
  strip.rotation = math.rad(-125)
  self.timer:tween(1, strip, {rotation = math.rad(90)}, "out-back")
  self.timer:every(0.1, function()
    if not strip.parent then return false end
    local echo = strip:addChild(Sprite(strip.texture))
    echo.rotation, echo.inherit_color, echo.alpha = math.rad(-10), true, 0.5
    Stagecraft.vanish(echo, 0.2, {alpha = 0})
  end)
  return strip
end

function Birds:freeSoul()
  local soul = Soul(0, 0, {1, 0, 0})
  Game.battle:swapSoul(soul)
  for _, flash in ipairs(Stagecraft.flashSoul(soul)) do flash:setOrigin(0.5, 0.5) end
end

-- The small birds follow their leader; without it they home in on the soul.
function Birds:sendFlock(side)
  local soul = Game.battle.soul
  local x, y = soul.x, soul.y
  Assets.playSound("swipe", 0.5, 1.5)
  local leader = self:spawnBullet("eternal orvessa/bigbird", x, 0)

  local function follow(bird)
    if leader.parent then
      bird.rotation = leader.rotation
    else
      bird.physics.direction, bird.physics.speed = Utils.angle(bird, soul), 2
    end
  end

  leader.birds = {}
  for i, place in ipairs(FLOCK) do
    local bird = self:spawnBullet("orvessa/bird", x + place.offset * side, 0)
    bird.movement, bird.flip_x = follow, true  -- it is drawn looking left, its leader right
    leader.timer:tween(place.time, bird, {x = bird.x, y = y - 9}, "out-sine")
    leader.birds[i] = bird
  end

  leader.timer:tween(0.5, leader, {x = x, y = y}, "out-sine")
  leader.timer:after(0.45, function()
    local aim = Utils.angle(leader, soul)
    leader.timer:tween(0.5, leader, {rotation = aim}, "out-cubic", function()
      Utils.merge(leader.physics, {direction = aim, speed = 4, friction = -0.25})
      for i, bird in ipairs(leader.birds) do
        Utils.merge(bird.physics, {direction = aim, speed = 3.5, friction = FLOCK[i].friction})
      end
    end)
  end)
end

function Birds:onEnd()
  Stagecraft.restHeads(self, "normalize")
end

return Birds
