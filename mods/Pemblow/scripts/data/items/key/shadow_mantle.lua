-- The story's reason why a hit isn't the end. What really decides that is the option NoShadowMantle.
local ShadowMantle, super = Class(Item, "shadow_mantle")

function ShadowMantle:init()
  super.init(self)
  self.name = "暗影斗篷"
  self.type = "key"
  self.description = "一件奇怪的斗篷。使人免受幻觉的影响。"
  self.effect, self.shop = "", ""
  self.price, self.can_sell = 0, false

  self.target, self.usable_in = "none", "none"
  self.reactions = {pellam = {pellam = "...", marvi = "..."}}
end

return ShadowMantle
