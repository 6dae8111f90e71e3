local Pear, super = Class(Item, "pear")

function Pear:init()
  super.init(self)
  self.name = "Pear"
end

return Pear
