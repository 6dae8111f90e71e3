local Three, super = Class(Encounter)
function Three:init()
  super.init(self)
  self.text = "* A whole field of them!"
  for _ = 1, 3 do self:addEnemy("straw") end
end
return Three
