-- Volleys of four flames at the soul, each slower and smaller than the one before.
local Flames, super = Class(Wave)

local volley = {{delay = 0.22, speed = 8}, {delay = 0.1, speed = 6}, {delay = 0.1, speed = 5}, {delay = 0.25, speed = 4}}

function Flames:init()
  super.init(self)
  self:setArenaSize(256, 128)
  self.enemy = self:getAttackers()[1]
end

function Flames:onStart()
  self.timer:script(function(wait)
    while true do
      wait(0.8)
      self.enemy:setAnimation("angry")
      for _, flame in ipairs(volley) do
        wait(flame.delay)
        self:spit(flame.speed)
      end
      self.enemy:setAnimation("idle")
    end
  end)
end

function Flames:spit(speed)
  Assets.playSound("scribblor_fire", 0.5, 6)
  local flame = self:spawnBullet("scribblor/flame", self.enemy.x, self.enemy.y - 40)
  flame.physics.direction = Utils.angle(flame, Game.battle.soul) + math.rad(Random.whole(-4, 4))
  flame.physics.speed = speed
end

function Flames:onEnd() self.enemy:setAnimation("idle") end

return Flames
