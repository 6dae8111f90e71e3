local Stars, super = Class(Encounter)

function Stars:init()
  super.init(self)
  self.text = "* Everybody wanna be a superstar!"
  self:addEnemy("superstar")
  self:addEnemy("superstar")
end

return Stars
