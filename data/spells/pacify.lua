-- Spares one enemy that is tired. Any other only turns blue for a moment.
local Pacify, super = Class(Spell, "pacify")

function Pacify:init()
  super.init(self)
  self.name = "晚安曲"
  self.effect = "哄睡\n疲倦者"
  self.description = "轻轻哼一段，送一名疲倦的敌人回家睡觉。"

  self.cost = 16
  self.target = "enemy"
  self.tags = {"spare_tired"}
end

function Pacify:getCastMessage(user, target)
  local message = super.getCastMessage(self, user, target)
  if target.tired then return message end
  message = message .. "\n[wait:0.25s]* 可对方还一点也不[color:blue]疲倦[color:reset]..."
  if target.mercy < 100 then return message end
  return message .. " 不如\n直接[color:yellow]饶恕[color:reset]吧!"
end

local function lullToSleep(enemy)
  local timer, parent, layer = Game.battle.timer, enemy.parent, enemy.layer
  local x, y = enemy:getRelativePos(enemy.width / 2, enemy.height / 2)
  Assets.playSound("spell_pacify")
  enemy:spare(true)

  local letters = 0
  timer:every(1 / 15, function()
    letters = letters + 1
    local letter = SpareZ(-40 * letters, x, y)
    letter.layer = layer + 0.002
    parent:addChild(letter)
  end, 8)
end

local function tintBlue(enemy)
  local timer, tint = Game.battle.timer, enemy:addFX(RecolorFX())
  local function towards(color, share)
    return function() tint.color = Utils.lerp(tint.color, color, share * DTMULT) end
  end
  timer:during(8 / 30, towards({0, 0, 1}, 0.12), function()
    timer:during(8 / 30, towards({1, 1, 1}, 0.16), function() enemy:removeFX(tint) end)
  end)
end

function Pacify:onCast(user, target)
  if target.tired then lullToSleep(target) else tintBlue(target) end
end

return Pacify
