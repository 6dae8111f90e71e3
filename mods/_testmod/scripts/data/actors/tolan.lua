-- Extends a built-in actor by one pose.
local Tolan, super = Class("tolan", true)

function Tolan:init(...)
  super.init(self, ...)
  self.offsets["balling"] = {-3, -1}
end

return Tolan
