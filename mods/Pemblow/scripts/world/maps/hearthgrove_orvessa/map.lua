-- The grove where Orvessa waits. A game over in her fight comes back to its entrance.
local Grove, super = Class(Map)

function Grove:onEnter()
  super.onEnter(self)
  Game:removePartyMember("pellam")  -- he is there, and last, whatever happened before
  Game:addPartyMember("pellam")
  self:lineUp()
  Game:setBorder("hearthgrove")
  Game.fader:fadeIn({alpha = 1, speed = 0.5})
  Game:saveQuick()
end

-- They arrive one behind the other, looking the way they are to go.
function Grove:lineUp()
  local player = self.world.player
  player:setFacing("right")
  player:alignFollowers()
  self.world:attachFollowersImmediate()
end

return Grove
