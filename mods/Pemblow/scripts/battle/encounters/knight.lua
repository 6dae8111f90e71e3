-- At the fountain, to the world's music. Each turn opens with Tolan's leap, and the player may choose meanwhile.
local Knight, super = Class(Encounter)

function Knight:init()
  super.init(self)
  self.music = nil
  self.background = false
  self:addEnemy("knight", 544, 198).sprite:setAnimation("battle")
end

function Knight:onTurnStart() Game.battle:startCutscene("knight", "no_mercy") end

-- The last blow may fall while the scene keeps the screen dark.
function Knight:onReturnToWorld() Game.fader:fadeIn({speed = 0.5}) end

return Knight
