-- The first fight, against somebody whom only Tolan can see.
local Orvessa, super = Class(Encounter)

local cries = {"orvessa shenanigans", "orvessa grand illusions", "orvessa ooh"}

function Orvessa:init()
  super.init(self)
  self.text = "[facec:marvi/teeth_b][voice:marvi]* 我们到底在跟谁战斗啊??"
  self.music = "shenanigans"

  local orvessa = self:addEnemy("orvessa", 525, 230)
  orvessa.actor.default = "battle/idle"
  orvessa.sprite:setAnimation("battle/idle")
end

function Orvessa:beforeStateChange(old, new)
  if new == "DIALOGUEEND" then Assets.playSound(Utils.pick(cries)) end
end

-- The bare stage is only for a fight that began at the title.
function Orvessa:onBattleEnd()
  if Game.world.map.id == "arena" then Game.world:loadMap("splash") end
end

-- Beaten, she has dissolved in the battle already.
function Orvessa:onReturnToWorld(events)
  local orvessa = self:getDefeatedEnemies()[1]
  if not orvessa or orvessa.done_state ~= "VIOLENCED" then return end
  for _, character in ipairs(events) do character:remove() end
end

return Orvessa
