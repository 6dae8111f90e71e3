-- Mist on one enemy after the other. It spares those that are tired.
local SleepMist, super = Class(Spell, "sleep_mist")

function SleepMist:init()
  super.init(self)
  self.name = "Bath Steam"
  self.effect = "Spares\nthe TIRED"
  self.description = "Warm fog rolls over every enemy.\nThe TIRED ones go home to bed."

  self.cost = 32
  self.target = "enemies"
  self.tags = {"spare_tired"}
end

local function snowOn(parent, x, y, layer)
  Game.battle.timer:every(3 / 30, function()
    local flake = IceSpellEffect(x - 75 + Utils.random(150), y - 50 + Utils.random(100))
    flake:setScale(0.5)
    flake.rotation_speed = Utils.random(5)
    flake.layer = layer
    parent:addChild(flake)
  end, 8)
end

local function sendMist(enemy, delay)
  local parent, success = enemy.parent, enemy.tired
  if success then enemy.done_state = "PACIFIED" end  -- the battle counts it as gone from now on

  Game.battle.timer:after(delay, function()
    local x, y = enemy:getRelativePos(enemy.width / 2, enemy.height / 2, parent)
    local mist = SleepMistEffect(x, y, success)
    mist.layer = enemy.layer + 0.1
    parent:addChild(mist)
    Assets.playSound("ghostappear")
    if not success then return end

    Assets.playSound("spell_pacify")
    snowOn(parent, x, y, enemy.layer + 0.02)
    Game.battle.timer:after(12 / 30, function() enemy:spare(true) end)
  end)
end

function SleepMist:onCast(user, target)
  local reached = 0
  for _, enemy in ipairs(target) do
    if not enemy.done_state then
      sendMist(enemy, reached * 10 / 30)
      reached = reached + 1
    end
  end
end

return SleepMist
