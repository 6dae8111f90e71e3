-- Extends a built-in actor by a small face, for the text command [miniface].
local Carrow, super = Class("carrow", true)

function Carrow:init(...)
  super.init(self, ...)
  self.miniface = "face/mini/sweet"
  self.miniface_offset = {-1, -6}
end

return Carrow
