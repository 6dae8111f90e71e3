-- A NotFatalEffect that blows away to the left, and turns white.
local Reverse, super = Class("NotFatalEffect")

Reverse.end_color = {1, 1, 1}
Reverse.wind = -1

function Reverse:init(texture, x, y, after)
  super.init(self, texture, x, y, after)
  self.start_color = {0.25, 0.25, 1}
end

return Reverse
