-- Watch the birdie: three fly out with each flash of her camera, and zigzag more and more widely.
local Flash, super = Class(Wave)

function Flash:init()
  super.init(self)
  self.time = 7.5
end

function Flash:onStart()
  self.timer:script(function(wait)
    for _, enemy in ipairs(self:getAttackers()) do
      enemy:setAnimation("on")
      wait(0.1)
      self:takePictures(enemy)
      wait(0.1)
    end
  end)
end

function Flash:takePictures(enemy)
  local side = 1
  self.timer:every(0.8, function()
    if enemy.cam_flash then enemy:cam_flash() end  -- others lend the wave only their place
    self.timer:script(function(wait)
      for i = 3, 1, -1 do
        self:releaseBird(enemy, side, 0.75 * i)
        side = -side
        wait(0.15)
      end
    end)
  end)
end

function Flash:releaseBird(enemy, side, wobble)
  local bird = self:spawnBullet("orvessa/bird", enemy.x - 8, enemy.y - enemy.height - 22)
  bird.sinDir, bird.sinTimer = side, 0
  function bird:movement()
    self.physics.speed = 5
    self.sinTimer = self.sinTimer + 1
    self.y = self.y + math.cos(self.sinTimer * 0.5) * (self.sinTimer / 7.5) * self.sinDir * wobble
  end
end

function Flash:onEnd()
  for _, enemy in ipairs(self:getAttackers()) do enemy:setAnimation("off") end
end

return Flash
