-- Rows of bolts from one side, and fireworks that no shield stops. It is in nobody's list of waves.
local Rockets, super = Class(Wave)

function Rockets:init()
  super.init(self)
  self:setArenaSize(80)
  self.time = 7.5
end

function Rockets:onStart()
  Stagecraft.poseHeads(self, "looks")
  self.timer:script(function(wait)
    local x, other_x = 600, 100
    local function fire(kind, count)
      for _ = 1, count do
        self:spawnBullet("eternal orvessa/" .. kind, x, Random.whole(32, 320))
        wait(0.125)
      end
    end
    while true do
      wait(0.25)
      fire("bolt", 5)
      if Random.real() > 0.5 then x, other_x = other_x, x end
      wait(0.36)
      fire("rocket", 2)
      x, other_x = other_x, x
      wait(0.42)
    end
  end)
end

function Rockets:onEnd()
  Stagecraft.restHeads(self, "normalize")
end

return Rockets
