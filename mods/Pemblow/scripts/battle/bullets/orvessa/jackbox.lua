-- A box that pops up, lets its jack throw three diamonds at the soul, and folds away.
local JackBox, super = Class(Bullet)

local pictures = "bullets/orvessa/jackbox/"
local jolt = math.rad(11.25)

function JackBox:init(x, y)
  super.init(self, x, y)
  Assets.playSound("noise")
  self:initSprites()
  self:setSprite(pictures .. "box", 0.1, true)
  self:setHitbox(0, 0, 32, 32)
  self:setScaleOrigin(0.5, 1)
  self:setScale(1, 0)

  self.timer = self:addChild(Timer())
  self.timer:script(function(wait)
    self:popUp()
    wait(0.75)
    self:spring()
    wait(0.75)
    self:foldAway()
  end)
end

-- Both hide behind the box.
function JackBox:initSprites()
  local jack, spring = Sprite(pictures .. "jack", 4, -2), Sprite(pictures .. "spring", 4, 10)
  jack:setScaleOrigin(0.5, 1)
  spring:setScaleOrigin(0.5, 0)
  spring:setScale(1, 0)
  spring.layer, jack.layer = -2, -1
  self.parts = {jack = self:addChild(jack), spring = self:addChild(spring)}
end

function JackBox:rock(angle)
  self.rotation = angle
  self.timer:tween(0.25, self, {rotation = 0}, "in-bounce")
end

function JackBox:popUp()
  self:rock(2 * jolt)
  self.timer:tween(0.25, self, {scale_y = 3}, "out-cubic", function()
    self.timer:tween(0.25, self, {scale_x = 2, scale_y = 2}, "out-back")
  end)
end

function JackBox:spring()
  local jack = self.parts.jack
  self:rock(jolt)
  self:shake(2)
  self:spawnBullets()
  Assets.playSound("noise")
  Assets.playSound("boing")
  jack.scale_y = 0.5
  self.timer:tween(0.5, jack, {y = jack.y - 32, scale_y = 1}, "out-back")
  self.timer:tween(0.5, self.parts.spring, {scale_y = 1}, "out-back")
end

function JackBox:foldAway()
  self:rock(-jolt)
  self:shake(2)
  self.timer:tween(0.25, self, {scale_y = 0}, "in-bounce", function() self:remove() end)
end

function JackBox:spawnBullets()
  local soul, x, y = Game.battle.soul, self.x + 8, self.y - 48
  if not soul then return end
  for i = 1, 3 do
    local diamond = self.wave:spawnBullet("diamond", x, y, Utils.angle(soul.x, soul.y, x, y), 2 * i + 1)
    local timer, size = diamond:addChild(Timer()), i / 3 + 1
    diamond:setScale(0)
    timer:tween(0.25, diamond, {scale_x = i, scale_y = i}, "out-cubic", function()
      timer:tween(0.25, diamond, {scale_x = size, scale_y = size}, "out-back")
    end)
  end
end

function JackBox:update()
  super.update(self)
  self.parts.spring.y = self.parts.jack.y + 24
end

return JackBox
