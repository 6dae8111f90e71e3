-- The grove where Orvessa waits. A game over in her fight comes back to its entrance.
local Grove, super = Class(Map)

function Grove:onEnter()
  super.onEnter(self)
  Game:removePartyMember("pellam")  -- he is there, and last, whatever happened before
  Game:addPartyMember("pellam")
  Game:setBorder("hearthgrove")
  Game.fader:fadeIn({alpha = 1, speed = 0.5})
  Game:saveQuick()
end

return Grove
