-- Hurts, but never downs. In battle it heals first, and then slowly takes more than it gave.
local Poison, super = Class(Item, "s_poison")

function Poison:init()
  super.init(self)
  self.name = "Old Leftovers"
  self.type = "item"

  self.effect = "Fills,\nthen\nhurts"
  self.shop = "It was\nsoup once,\nor maybe pie.\nStill warm.\nNo refunds."
  self.description = "From the back of the fridge. Filling\nat first, and then a mistake."

  self.price = 110

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "It moved. Still ate it.",
    pellam = "Why is it fizzy?",
    carrow = "I'll bury it for you.",
  }

  self.world_poison_amount = 20
  self.battle_heal_amount = 40
  self.battle_poison_amount = 60
end

-- Carrow knows better than to eat it.
function Poison:onWorldUse(target)
  if target.id == "carrow" then return true end
  target:setHealth(math.max(1, target:getHealth() - self.world_poison_amount))
  Assets.playSound("hurt")
  return true
end

function Poison:getBattleText(user, target)
  return "* " .. user.chara:getName() .. " served up the " .. self:getUseName() .. "!"
end

function Poison:onBattleUse(user, target)
  target:heal(self.battle_heal_amount, {1, 0, 1})
  Assets.playSound("hurt")

  local timer, member, remaining = Game.battle.timer, target.chara, self.battle_poison_amount
  if target.poison_effect_timer then timer:cancel(target.poison_effect_timer) end
  target.poison_effect_timer = timer:every(10 / 30, function()
    if remaining == 0 or member:getHealth() <= 1 then return false end
    member:setHealth(member:getHealth() - 1)
    remaining = remaining - 1
  end)
end

-- Without the line that names its type.
function Poison:getShopDescription() return self.shop end

return Poison
