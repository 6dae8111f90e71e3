-- Flowers to bring to somebody.
local Bouquet, super = Class(Item, "light/bouquet")

function Bouquet:init()
  super.init(self)
  self.name = "Bouquet"
  self.type = "key"
  self.light = true

  self.description = "Flowers, on their way to somebody."
  self.check = "Daisies, and one leek for height."
  self.usable_in = "all"
end

function Bouquet:onWorldUse(party)
  Game.world:showText("* You held out the flowers.[wait:5]\n* Nobody was there yet.[wait:5]\n* It was good practice.")
  return false
end

return Bouquet
