-- In battle it brings back everyone who is down, with all their health. The others get 50.
local ReviveBrite, super = Class(Item, "revivebrite")

function ReviveBrite:init()
  super.init(self)
  self.name = "拉开窗帘"
  self.use_name = self.name
  self.type = "item"

  self.effect = "叫醒\n全队\n100%"
  self.shop = ""
  self.description = "一整个早晨的阳光，哗的一下。\n倒下的队友全都精神十足地爬起来。"

  self.price = 4000

  self.target = "party"
  self.usable_in = "all"
  self.reactions = {
    marvi = "再睡五分钟……",
    pellam = "好大的一盏灯！",
    carrow = "I'm up. I'm up.",
  }
end

function ReviveBrite:onWorldUse(target)
  for _, member in ipairs(Game.party) do Game.world:heal(member, 50) end
  return true
end

function ReviveBrite:onBattleUse(user, target)
  for _, battler in ipairs(Game.battle.party) do
    local health = battler.chara:getHealth()
    battler:heal(health > 0 and 50 or battler.chara:getStat("health") - health)
  end
end

return ReviveBrite
