-- Dapplin waits for the stars, and they don't come.
local Stars, super = Class(Wave)

function Stars:init()
  super.init(self)
  self.time = 5
end

return Stars
