-- In battle it brings back everyone who is down, with a quarter of their health. The others get 10.
local ReviveDust, super = Class(Item, "revivedust")

function ReviveDust:init()
  super.init(self)
  self.name = "Pepper Pot"
  self.type = "item"

  self.effect = "Revives\nteam\n25%"
  self.shop = ""
  self.description = "One shake, and all who are down\nsneeze themselves upright. 25% HP"

  self.price = 100

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "HRAAASHOO. What?",
    pellam = "Tsi! Tsi! Pardon me!",
    carrow = "As long as it's not salt.",
  }
end

function ReviveDust:onWorldUse(target)
  for _, member in ipairs(Game.party) do Game.world:heal(member, 10) end
  return true
end

function ReviveDust:onBattleUse(user, target)
  for _, battler in ipairs(Game.battle.party) do
    local health = battler.chara:getHealth()
    battler:heal(health > 0 and 10 or math.ceil(battler.chara:getStat("health") / 4) - health)
  end
end

return ReviveDust
