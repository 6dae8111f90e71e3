-- Carrow's strongest ring. Ice spells cost half, and in battle it drains her down to a third of her health.
local ThornRing, super = Class(Item, "thornring")

function ThornRing:init()
  super.init(self)
  self.name = "Bramble Ring"
  self.type = "weapon"
  self.icon = "ui/menu/icon/ring"

  self.shop = ""
  self.description = "Ice comes at half the cost.\nThe ring takes the other half."
  self.price = 0
  self.can_sell = false

  self.bonuses = {attack = 14, magic = 12}
  self.bonus_name = "Clinging"
  self.bonus_icon = "ui/menu/icon/ring"
  self.can_equip = {carrow = true}
  self.reactions = {
    marvi = "Throw that in the river.",
    pellam = "It's still growing...",
  }
end

local FRAMES_PER_POINT = 6

function ThornRing:onBattleUpdate(battler)
  battler.thorn_ring_timer = (battler.thorn_ring_timer or 0) + DTMULT
  if battler.thorn_ring_timer < FRAMES_PER_POINT then return end
  battler.thorn_ring_timer = battler.thorn_ring_timer - FRAMES_PER_POINT

  local member = battler.chara
  if member:getHealth() > Utils.round(member:getStat("health") / 3) then member:setHealth(member:getHealth() - 1) end
end

return ThornRing
