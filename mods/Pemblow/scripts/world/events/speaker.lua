-- A horn that fires volleys of audio waves during a battle on the map. With the property `rotation` 0 it points up.
local Speaker, super = Class(Event)

function Speaker:init(data)
  super.init(self, data.center_x, data.center_y, data.width, data.height)
  self:setOrigin(0.5, 0.5)
  self:setScale(2)
  self:setSprite("objects/speaker", 0.25)
  self.rotation = math.rad(data.properties.rotation or 0)

  self.timer = self:addChild(Timer())
  self.timer:script(function(wait)
    while true do
      if self.world and self.world:inBattle() then self:fireVolley(wait) end
      wait()
    end
  end)
end

function Speaker:fireVolley(wait)
  for _ = 1, 4 do
    self.world:spawnBullet("audiowave", self.x, self.y, self.rotation)
    wait(0.15)
  end
  wait(0.4)
end

return Speaker
