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

local function sendMist(enemy, delay, afterwards)
  local parent, success = enemy.parent, enemy.tired
  if success and enemy.exit_on_defeat then enemy.done_state = "PACIFIED" end  -- the battle counts it as gone from now on

  Game.battle.timer:after(delay, function()
    local x, y = enemy:getRelativePos(enemy.width / 2, enemy.height / 2, parent)
    local mist = SleepMistEffect(x, y, success)
    mist.layer = enemy.layer + 0.1
    parent:addChild(mist)
    Assets.playSound("ghostappear")
    if not success then return end

    Assets.playSound("spell_pacify")
    snowOn(parent, x, y, enemy.layer + 0.02)
    Game.battle.timer:after(12 / 30, function()
      enemy:spare(true)
      afterwards()
    end)
  end)
end

-- The action ends with the last spare: a victory before that wouldn't pay for it.
function SleepMist:onCast(user, target)
  local battle, reached, waiting = Game.battle, 0, 0
  local function endOne()
    waiting = waiting - 1
    if waiting == 0 then battle:finishActionBy(user) end
  end
  for _, enemy in ipairs(target) do
    if not enemy.done_state then
      if enemy.tired then waiting = waiting + 1 end
      sendMist(enemy, reached * 10 / 30, endOne)
      reached = reached + 1
    end
  end
  return waiting == 0
end

return SleepMist
