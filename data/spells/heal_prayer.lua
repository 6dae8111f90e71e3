-- Heals one member by five times the caster's magic; outside a battle by 100.
local HealPrayer, super = Class(Spell, "heal_prayer")

function HealPrayer:init()
  super.init(self)
  self.name = "暖灯祈愿"
  self.effect = "治疗\n一名队友"
  self.description = "点起一盏小灯，替一名队友暖暖伤口。\n魔力越高，灯越暖。"

  self.cost = 32
  self.target = "ally"
  self.tags = {"heal"}
end

function HealPrayer:onCast(user, target) target:heal(user.chara:getStat("magic") * 5) end

function HealPrayer:hasWorldUsage(member) return true end

function HealPrayer:onWorldCast(member) Game.world:heal(member, 100) end

return HealPrayer
