-- Glintrover flaps volleys of three stars at the soul.
local StarWings, super = Class(Wave)

local SPREAD = math.rad(15)

function StarWings:init()
  super.init(self)
  self.time = 8
  self.glintrover = self:getAttackers()[1]
  self.speed = 1  -- a factor on all its pauses
  self.size = 1   -- and one on its stars
end

function StarWings:volley(wait)
  local enemy = self.glintrover
  enemy:setSprite("glintrover_shoot_1")
  Assets.playSound("wing")
  wait(0.5 * self.speed)

  enemy:setSprite("glintrover_shoot_2")
  Assets.playSound("stardrop")
  local x, y, soul = enemy.x - 20, enemy.y - 40, Game.battle.soul
  for turn = -1, 1 do
    enemy:spawnStar(self, x, y, Utils.angle(x, y, soul.x, soul.y) + turn * SPREAD, 6):setScale(2 * self.size)
  end
  wait(0.5 * self.speed)

  enemy:setAnimation("wings")
end

function StarWings:onStart()
  self.glintrover:setMode("shoot")
  self.timer:everyInstant(2 * self.speed, function()
    self.timer:script(function(wait) self:volley(wait) end)
  end)
end

function StarWings:onEnd(death)
  self.glintrover:setMode("normal")
  self.glintrover:setAnimation("wings")
  return super.onEnd(self, death)
end

return StarWings
