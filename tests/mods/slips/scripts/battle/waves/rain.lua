local Rain, super = Class(Wave)

function Rain:onStrat()
  self:spawnBullet("smallbullet", 320, 100)
end

return Rain
