-- A chalk figure that springs up, stands for a moment, and sinks again. Its frock is what hurts.
local Person, super = Class(Bullet)

function Person:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/scribblor/person", 3/30, true)
  self:setHitbox(0, 16, 16, 16)
  self:setScaleOrigin(0.5, 1)
  self.scale_y = 0

  self:addChild(Timer()):script(function(wait)
    while self.scale_y < 2 do
      self.scale_y = self.scale_y + 0.3
      wait()
    end
    wait(0.25)
    while self.scale_y > 0 do
      self.scale_y = self.scale_y - 0.25
      wait()
    end
    self:remove()
  end)
end

return Person
