-- Heals nothing, and is worth it.
local HotChocolate, super = Class(Item, "light/hot_chocolate")

function HotChocolate:init()
  super.init(self)
  self.name = "Hot Chocolate"
  self.type = "item"
  self.light = true

  self.description = "Made for you without your asking."
  self.check = "In the mug with the good handle."
  self.usable_in = "all"
end

function HotChocolate:onWorldUse(party)
  Assets.playSound("swallow")
  Game.world:showText("* You blew on it first.[wait:5]\n* It was just right.[wait:5]\n* You have a moustache now.")
  return true
end

return HotChocolate
