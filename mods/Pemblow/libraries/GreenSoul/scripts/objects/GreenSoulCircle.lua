-- The ring on which a GreenSoul's shield runs.
local Circle, super = Class(Object)

function Circle:init(x, y)
  super.init(self, x, y)
  self.layer = BATTLE_LAYERS.above_bullets
  self.sprite = self:addChild(Sprite())
  self.sprite:setColor(Vantora.getLibConfig("greensoul", "circleColor"))
  self:setSprite("player/greenCircle")
end

function Circle:setSprite(path)
  self.sprite:setSprite(path)
  self:setSize(self.sprite:getSize())
end

return Circle
