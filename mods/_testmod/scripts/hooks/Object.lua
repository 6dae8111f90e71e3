-- A hook on the class of everything: while F is held, each object rocks at a rate of its own.
local Object, super = Utils.hookScript("Object")

-- The rate comes from a generator of its own, seeded with the object's address: the game's chances stay as they were.
function Object:preparefunny()
  if self.funny_rng then return end
  local state = tonumber(("%p"):format(self))
  for _ = 1, 7 do state = (state ~ state >> 29) * 6364136223846793005 + 1442695040888963407 end
  self.funny_rng = ((state >> 11) / 2 ^ 53 - 0.5) * 2
end

function Object:applyTransformTo(transform, ...)
  self:preparefunny()
  if Input.down("f") then transform:rotate(math.sin(RUNTIME * self.funny_rng) / 5) end
  super.applyTransformTo(self, transform, ...)
end

return Object
