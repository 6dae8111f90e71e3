-- A second's rest, in which she only shows off her hat.
local Hats, super = Class(Wave)

function Hats:init()
  super.init(self)
  self.time = 1
end

function Hats:onStart()
  for _, enemy in ipairs(self:getAttackers()) do enemy:setAnimation("on") end
end

function Hats:onEnd()
  for _, enemy in ipairs(self:getAttackers()) do enemy:setAnimation("off") end
end

return Hats
