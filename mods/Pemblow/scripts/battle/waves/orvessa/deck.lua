-- An empty arena that stays open until something else ends the turn.
local Deck, super = Class(Wave)

function Deck:init()
  super.init(self)
  self.time = -1
end

return Deck
