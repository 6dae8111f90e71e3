-- The Scribblor flies up, swings to and fro over the soul, and drops pencils.
local Drawing, super = Class(Wave)

function Drawing:init()
  super.init(self)
  self.time = 2
  self.enemy = self:getAttackers()[1]
end

function Drawing:onStart()
  local enemy = self.enemy
  enemy:setAnimation("idle")
  self.orig_pos = {x = enemy.x, y = enemy.y}
  self.timer:tween(0.6, enemy, {y = enemy.y - 160}, "out-circ", function()
    self.timer:during(math.huge, function() self:follow() end)
    self.timer:script(function(wait) self:dropPencils(wait) end)
  end)
end

function Drawing:follow()
  local physics = self.enemy.physics
  local pull = Game.battle.soul.x < self.enemy.x and -0.5 or 0.5
  physics.speed_x = Utils.clamp(physics.speed_x + pull, -9, 9)
end

function Drawing:dropPencils(wait)
  while true do
    wait(0.5)
    self.enemy:setAnimation("angry")
    wait(0.22)
    Assets.playSound("scribblor_fire", 1, 6)
    self:spawnBullet("scribblor/pencil", self.enemy.x, self.enemy.y - 40)
    wait(0.22)
    self.enemy:setAnimation("idle")
    wait()
  end
end

function Drawing:onEnd()
  local enemy = self.enemy
  enemy.physics.speed_x = 0
  enemy:setAnimation("idle")
  if not self.orig_pos then return end
  local timer = enemy:addChild(Timer())
  timer:tween(0.6, enemy, self.orig_pos, "out-circ", function() timer:remove() end)
end

return Drawing
