-- Glintrover presses a button of its own: the soul turns blue, and stars come in a stream.
local StarAct, super = Class(Wave)

function StarAct:init()
  super.init(self)
  self.time = 8
  self.glintrover = self:getAttackers()[1]
  -- While it charges:
  self.colormask, self.during_handle = nil, nil
  self.shake_timer = 0
end

function StarAct:pressButton()
  local enemy = self.glintrover
  enemy:setAnimation("acting")
  Assets.playSound("sparkle_glock")
  local echo = AfterImage(enemy, 0.5)
  echo.graphics.grow, echo.layer = 0.05, enemy.layer - 1
  Game.battle:addChild(echo)
end

function StarAct:turnSoulBlue()
  Assets.playSound("awkward")
  local soul = BlueSoul()
  Game.battle:swapSoul(soul)
  local echo = AfterImage(soul.sprite, 1)
  echo.graphics.grow, echo.y = 0.2, echo.y - 8
  soul:addChild(echo)
end

function StarAct:charge()
  local enemy = self.glintrover
  self.colormask = enemy:addFX(ColorMaskFX({1, 1, 1}, 0))
  self.timer:tween(1, self.colormask, {amount = 1})
  self.during_handle = self.timer:during(1, function()
    self.shake_timer = self.shake_timer + 0.1 * DTMULT
    enemy.graphics.shake_x = Utils.random(-self.shake_timer, self.shake_timer)
    enemy.graphics.shake_y = Utils.random(-self.shake_timer, self.shake_timer)
  end)
end

function StarAct:stopCharging()
  if self.during_handle then self.timer:cancel(self.during_handle) end
  if self.colormask then self.glintrover:removeFX(self.colormask) end
  self.colormask, self.during_handle = nil, nil
  self.glintrover:stopShake()
end

function StarAct:shoot()
  Assets.playSound("stardrop")
  Assets.playSound("bullet", 0.5)
  local x, y, soul = self.glintrover.x - 30, self.glintrover.y - 60, Game.battle.soul
  self.glintrover:spawnStar(self, x, y, Utils.angle(x, y, soul.x, soul.y), 12)
end

function StarAct:onStart()
  self.glintrover:setMode("still")
  self.glintrover:setAnimation("reaching")
  Assets.playSound("ui_select")

  self.timer:script(function(wait)
    wait(2)
    self:pressButton()
    wait(0.5)
    self:turnSoulBlue()
    wait(0.5)
    self:charge()
    wait(1)
    self:stopCharging()
    self.timer:everyInstant(0.25, function() self:shoot() end)
  end)
end

function StarAct:onEnd(death)
  self.glintrover:setMode("normal")
  self.glintrover:setAnimation("wings")
  self:stopCharging()
  return super.onEnd(self, death)
end

return StarAct
