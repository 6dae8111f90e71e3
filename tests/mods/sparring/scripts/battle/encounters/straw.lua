local Alone, super = Class(Encounter)
function Alone:init()
  super.init(self)
  self.text = "* Straw bars the way!"
  self:addEnemy("straw")
end
return Alone
