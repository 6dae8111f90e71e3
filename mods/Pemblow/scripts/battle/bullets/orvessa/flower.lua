-- A pinwheel flower that blows wind and petals to the left. The bullet is its wheel; face and stem stand still.
local Flower, super = Class(Bullet)

local wheel = "bullets/orvessa/flower_petals"
local radius = 71

function Flower:init(x, y)
  super.init(self, x, y)
  self:setSprite(wheel, 4/60, true)
  self:setHitbox(0, 0, 71, 16)
  self.graphics.spin = 0.2

  self.base = Sprite("bullets/orvessa/flower_base", x - radius, y - radius)
  self.base:setScale(2)
  self.base.layer = self.layer + 1
  Game.battle:addChild(self.base)

  self.timer = self:addChild(Timer())
  self.timer:every(0.32, function() self:shedPetal() end)
  self.timer:script(function(wait)
    while true do
      if self.wave then self:leaveTrail() end
      for _ = 1, 2 do
        if self.wave then self:blow() end
        wait(0.05)
      end
      wait(0.125)
    end
  end)
end

function Flower:onRemove(parent)
  self.base:remove()
  super.onRemove(self, parent)
end

function Flower:shedPetal()
  local petal = self.wave:spawnBullet("orvessa/petal", self.x - 20, self.y + Random.whole(-radius, radius))
  petal.physics.speed_x = -(Random.whole(5, 7) + 0.5)
  petal.graphics.spin = petal.physics.speed_x / 24
end

function Flower:waft(sprite, goal)
  sprite.layer = BATTLE_LAYERS.above_arena
  self.wave:addChild(sprite)
  self.wave.timer:tween(0.5, sprite, goal, "in-out-sine", function() sprite:remove() end)
end

function Flower:leaveTrail()
  local trail = Sprite(wheel, self.x, self.y)
  trail:setOrigin(0.5, 0.5)
  trail:setScale(2)
  trail.rotation, trail.graphics.spin, trail.alpha = self.rotation, self.graphics.spin, 0.25
  self:waft(trail, {x = trail.x - 32, alpha = 0})
end

function Flower:blow()
  local streak = Sprite("effects/wind", self.x - radius, self.y + Random.whole(-radius, radius))
  streak.scale_x = Random.whole(100, 175) / 100
  streak.physics.speed_x = -3 * streak.scale_x
  streak.alpha = Random.whole(1, 4) * 0.5
  self:waft(streak, {x = streak.x - 320, alpha = 0, scale_x = 0.25})
end

return Flower
