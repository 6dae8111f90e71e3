-- The evening sky, in which Tolan and Marvi hang under balloons.
local Sky, super = Class(Map)

function Sky:onEnter()
  super.onEnter(self)
  self:initCharacters()
end

function Sky:initCharacters()
  self.bobbing = Game.stage:addChild(Timer())
  for i, id in ipairs({"tolan", "marvi"}) do
    local character = self.world:getCharacter(id)
    if character then BalloonRig.member(character, id, self.bobbing, i) end
  end
end

function Sky:onExit()
  super.onExit(self)
  if self.bobbing then self.bobbing:remove() end
end

return Sky
