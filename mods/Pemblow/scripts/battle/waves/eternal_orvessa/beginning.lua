-- Bolts from all around, two from each direction.
local Beginning, super = Class(Wave)

function Beginning:init()
  super.init(self)
  self:setArenaSize(80)
  self.time = 7.5
end

function Beginning:onStart()
  Stagecraft.poseHeads(self, "looks")
  self.timer:script(function(wait)
    local direction = 0
    wait(0.32)
    while true do
      for _ = 1, 6 do
        direction = Stagecraft.otherThan(direction, function() return Stagecraft.randomWithStep(0, 360, 45) end)
        for _ = 1, 2 do
          local bolt = Stagecraft.boltFrom(self, direction, 216)
          bolt.physics.speed = bolt.physics.speed * 0.8
          wait(0.11)
        end
        wait(0.164)
      end
      wait(0.21)
    end
  end)
end

function Beginning:onEnd()
  Stagecraft.restHeads(self, "normalize")
end

return Beginning
