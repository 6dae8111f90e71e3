-- The engine's heaviest load: 501 enemies. During the wave, the key "menu" blows up the soul.
local Swarm, super = Class(Encounter)

local LATECOMERS, WAVE = 500, "buggleneedle_lots"
local STAMPEDE = SCREEN_WIDTH / 2 + 80  -- how far they come

function Swarm:init()
  super.init(self)
  self.text = "* Holy FUCK"
  self.first_buggle = self:addEnemy("bugglebyte")
  self.first_buggle.money = 69
  for _ = 1, LATECOMERS do
    self:addEnemy("bugglebyte", SCREEN_WIDTH + 80 + Utils.random(SCREEN_WIDTH / 2), Utils.random(SCREEN_HEIGHT))
  end
  self.done_stupid_thing = false  -- the opening has begun
end

local function rumble(volume, pitch)
  local sound = Assets.playSound("rumble", volume, pitch)
  sound:setLooping(true)
  return sound
end

function Swarm:playOpening()
  local battle = Game.battle
  for _, battler in ipairs(battle.party) do battler:setAnimation("battle/idle") end
  local far = rumble(0.75)
  battle:shakeCamera(5, 5, 0)

  battle.timer:script(function(wait)
    wait(2)
    local near = rumble(1, 1.5)
    for _, enemy in ipairs(battle.enemies) do
      if enemy ~= self.first_buggle then battle.timer:tween(1, enemy, {x = enemy.x - STAMPEDE}) end
    end
    wait(1)
    battle.camera:stopShake()
    far:stop()
    near:stop()
    wait(0.5)
    battle:setState("ACTIONSELECT")
  end)
end

function Swarm:beforeStateChange(old, new)
  if old ~= "INTRO" or new == "INTRO" or self.done_stupid_thing then return end
  self.done_stupid_thing = true
  Game.battle:setState("NONE")
  self:playOpening()
end

function Swarm:getNextWaves()
  for _, enemy in ipairs(Game.battle:getActiveEnemies()) do enemy.selected_wave = WAVE end
  return {WAVE}
end

function Swarm:update()
  local battle = Game.battle
  if battle.state == "DEFENDING" and battle.soul and Input.pressed("menu") then
    battle.soul:explode():setLayer(BATTLE_LAYERS["top"])
  end
  super.update(self)
end

return Swarm
