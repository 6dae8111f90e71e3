-- A beam at one enemy. It hits harder if confirm is pressed while it flies.
local GruffCannon, super = Class(Spell, "gruff_cannon")

function GruffCannon:init()
  super.init(self)
  self.name = "粗嗓炮"
  self.effect = "粗声粗气\n的伤害"
  self.description = "把一肚子牢骚轰向一名敌人。\n攻击和魔力越高，嗓门越大。"

  self.cost = 50
  self.target = "enemy"
  self.tags = {"rude", "damage"}
  self.red = false  -- of the beam, and of the flash where it hits
end

function GruffCannon:getTPCost(member)
  local cost = super.getTPCost(self, member)
  return member and member:checkWeapon("devilsknife") and cost - 10 or cost
end

function GruffCannon:getCastMessage(user, target)
  return "* " .. user.chara:getName() .. " 使用了 " .. self:getCastName() .. "!"
end

function GruffCannon:getDamage(user, target, pressed)
  local damage = math.ceil(5 * user.chara:getStat("magic") + 11 * user.chara:getStat("attack") - 3 * target.defense)
  return pressed and damage + 30 or damage
end

-- The action is over when both the swing and the beam are.
function GruffCannon:onCast(user, target)
  local battle, swung, struck = Game.battle, false, false  -- an enemy's end may be the battle's
  local function endSwing()
    swung = true
    if struck then battle:finishAction() end
  end
  local function strike(pressed)
    local damage = self:getDamage(user, target, pressed)
    if pressed then Assets.playSound("scytheburst") end
    local flash = target:flash()
    if self.red then flash.color_mask:setColor(1, 0, 0) end
    target:hurt(damage, user)
    struck = true
    if swung then battle:finishAction() end
  end

  if not user:setAnimation("battle/gruff_cannon", endSwing) then
    swung = false  -- a missing animation ends at once
    user:setAnimation("battle/attack", endSwing)
  end
  battle.timer:after(15 / 30, function()
    Assets.playSound("gruffcannon_swing")
    local x, y = user:getRelativePos(user.width, user.height / 2 - 10, battle)
    local target_x, target_y = target:getRelativePos(target.width / 2, target.height / 2, battle)
    local beam = GruffCannonBeam(self.red, x, y, target_x, target_y, strike)
    beam.layer = BATTLE_LAYERS["above_ui"]
    battle:addChild(beam)
  end)
  return false
end

return GruffCannon
