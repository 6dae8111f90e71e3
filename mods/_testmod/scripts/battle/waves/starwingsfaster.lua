-- A wave that extends another by its id.
local StarWingsFaster, super = Class("starwings")

function StarWingsFaster:init()
  super.init(self)
  self.speed, self.size = 0.25, 0.5
end

return StarWingsFaster
