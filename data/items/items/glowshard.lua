-- Only good for selling, and worth more with every chapter. An encounter may give it a use.
local GlowShard, super = Class(Item, "glowshard")

function GlowShard:init()
  super.init(self)
  self.name = "Sea Glass"
  self.type = "item"

  self.effect = "Pretty,\nworth\na bit"
  self.shop = ""
  if Game.chapter == 1 then
    self.description = "A bit of bottle, glowing softly.\nShopkeepers ask where you got it."
  else
    self.description = "The longer it rubs in your pocket,\nthe more a shop will pay for it."
  end

  self.price = Game.chapter == 1 and 200 or 200 + 100 * Game.chapter

  self.target = "none"
  self.usable_in = "all"
end

function GlowShard:onWorldUse(target) return false end

function GlowShard:onBattleSelect(user, target) return false end

function GlowShard:getBattleText(user, target)
  local encounter = Game.battle.encounter
  if encounter.onGlowshardUse then return encounter:onGlowshardUse(self, user) end
  return {super.getBattleText(self, user, target), "* 它亮了一下。别的什么也没发生。"}
end

return GlowShard
