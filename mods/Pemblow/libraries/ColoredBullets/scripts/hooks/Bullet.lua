local Bullet = Class("Bullet", true)

-- Takes on the colour and the rules of BlueBullet, OrangeBullet or GreenBullet. Its picture and motion stay.
function Bullet:setType(class)
  if class.postInit then class.postInit(self) end
  self.onCollide, self.update = class.onCollide, class.update
end

return Bullet
