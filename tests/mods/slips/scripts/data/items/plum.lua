local Plum, super = Class(Item, "pear")

function Plum:init()
  super.init(self)
  self.target, self.usable_in = "alyl", "everywhere"
end

return Plum
