-- Rizzle C. brings his own music, and plays it louder than anybody's. It is made for the map "rizzle_final".
local Rizzle, super = Class(Encounter)

function Rizzle:init()
  super.init(self)
  self.text = "* Rizzle C. blocked the way!"
  self.background = false
  self:addEnemy("rizzle", 520, 240).sprite:setAnimation("battle/idle")

  -- The music goes with the battle, however that ends: won, lost or left for a saved game.
  local music, owner = Music("rookie mistake", 3), Game.battle:addChild(Object())
  function owner:onRemoveFromStage() music:remove() end
  self.music = music
end

function Rizzle:onStateChange(old, new)
  if new == "TRANSITIONOUT" then self.music:fade(0, 20/30) end
end

return Rizzle
