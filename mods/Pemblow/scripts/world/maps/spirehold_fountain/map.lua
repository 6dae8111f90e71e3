-- The Knight's fountain. Tolan goes on alone from here.
local Fountain, super = Class(Map)

function Fountain:onEnter()
  super.onEnter(self)
  Game:removePartyMember("marvi")
  Game:removePartyMember("pellam")
end

-- Nothing calls this yet. From the console: Game.world.map:meetKnight()
function Fountain:meetKnight()
  self.world.fader.alpha = 1
  return self.world:startCutscene("knight/prebattle")
end

return Fountain
