-- A petal that the flower blows away. It sinks faster and faster.
local Petal, super = Class(Bullet)

function Petal:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/orvessa/petal", 4/60, true)
  self:setHitbox(4, 4, 4, 4)
  self.graphics.spin = 0.125
  self._t = 0

  self.alpha = 0.1
  self:addChild(Timer()):tween(0.5, self, {alpha = 1}, "linear", function()
    local arena = Game.battle.arena
    if arena and self.x < arena.x - 71 then self:fadeOutAndRemove(0.25) end
  end)
end

function Petal:update()
  self._t = self._t + 0.01
  self.physics.speed_y = 4 * math.sin(self._t)
  super.update(self)
end

return Petal
