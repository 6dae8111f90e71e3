-- A fight in the sky, in which everybody hangs under a balloon. It is made for the map "selkira battle".
local Selkira, super = Class(Encounter)

function Selkira:init()
  super.init(self)
  self.text = "* Selkira laughs with her pony pet!"
  self.music = "hot flutter"
  self.background = false
  self.default_xactions = false
  self.no_end_message = true

  self:addEnemy("selkira", 520, 240)
  if Game.battle:getPartyBattler("marvi") then Game.battle:registerXAction("marvi", "Overthrow") end
  self:initTransport()
end

function Selkira:initTransport()
  local timer = Game.battle:addChild(Timer())
  for i, battler in ipairs(Game.battle.party) do
    BalloonRig.member(battler, battler.chara.id, timer, i)
    battler:setLayer(battler.layer - i)  -- a balloon doesn't hide whoever flies above it
  end
  for i, enemy in ipairs(Game.battle.enemies) do enemy.parts = BalloonRig.enemy(enemy, enemy.id, timer, i) end
end

-- The second one flies a little ahead, out of the way of the others' balloons.
function Selkira:getPartyPosition(index)
  local x, y = super.getPartyPosition(self, index)
  return index == 2 and x + 32 or x, y
end

return Selkira
