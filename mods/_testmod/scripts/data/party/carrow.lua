-- Extends a built-in party member by a spell.
local Carrow, super = Class("carrow", true)

function Carrow:init()
  super.init(self)
  self:addSpell("frostpyre")
end

return Carrow
