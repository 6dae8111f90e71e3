local Dapplin, super = Class(Encounter)

function Dapplin:init()
  super.init(self)
  self.text = "* Everyobdy wanna be a superstar!"
  self.music = "rules rules"
  self:addEnemy("dapplin")
end

return Dapplin
