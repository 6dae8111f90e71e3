-- The attackers take a step back, and fire volleys of twelve without aiming.
local Gunfight, super = Class(Wave)

local STEP_BACK, RECOIL = 64, 2  -- pixels

function Gunfight:init()
  super.init(self)
  self.time = 8
  self.enemies = self:getAttackers()
  self.shoots = {}     -- the muzzle flashes
  self.recoiling = {}  -- by attacker
end

function Gunfight:onStart()
  for _, enemy in ipairs(self.enemies) do
    enemy.ogPos = enemy.x
    enemy:setAnimation("shoots")
    self.timer:tween(0.5, enemy, {x = enemy.x + STEP_BACK}, "out-sine", function()
      self.timer:script(function(wait)
        while true do
          self:volley(enemy, wait)
          wait()
        end
      end)
    end)
  end
end

function Gunfight:volley(enemy, wait)
  enemy:setAnimation("shoots")
  for _ = 1, 12 do
    self:fire(enemy.sprite.gun)
    self:setRecoil(enemy, true)
    wait()
    self:setRecoil(enemy, false)
    wait(0.125)
  end
  enemy:setAnimation("prepare")
  wait(0.5)
end

-- The muzzle is at the left end of the gun's picture, so shots fly backwards along its direction.
function Gunfight:fire(gun)
  gun.rotation = math.rad(Random.whole(-32, 64))
  local shot = self:spawnBullet("shadowmen/bullet", gun:getRelativePos(0, 7, Game.battle))
  shot.rotation, shot.physics.direction, shot.physics.speed = gun.rotation, gun.rotation, -7

  local flash = Sprite("npcs/shadowmen/shoot", gun:getRelativePos(-4, 7, Game.battle))
  flash:setOrigin(0.5, 0.5)
  flash:setScale(2)
  flash.rotation, flash.layer = gun.rotation, 8999
  table.insert(self.shoots, Game.battle:addChild(flash))
  self.timer:after(3 / 30, function() flash:remove() end)
end

function Gunfight:setRecoil(enemy, recoiling)
  if recoiling == (self.recoiling[enemy] or false) then return end
  self.recoiling[enemy] = recoiling
  local shift, gun = recoiling and -RECOIL or RECOIL, enemy.sprite.gun
  enemy.x, gun.x = enemy.x + shift, gun.x + shift
end

local function stepForward(enemy)
  local timer = enemy:addChild(Timer())  -- the wave's own stops now
  enemy:setAnimation("prepare")
  timer:tween(0.5, enemy, {x = enemy.ogPos}, "in-out-sine", function()
    enemy:setAnimation("idle")
    enemy.ogPos = nil
    timer:remove()
  end)
end

function Gunfight:onEnd()
  for _, flash in ipairs(self.shoots) do flash:remove() end
  for _, enemy in ipairs(self.enemies) do
    self:setRecoil(enemy, false)
    if enemy.ogPos then stepForward(enemy) end
  end
end

return Gunfight
