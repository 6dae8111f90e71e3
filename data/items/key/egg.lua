-- It is an egg in both worlds.
local Egg, super = Class(Item, "egg")

function Egg:init()
  super.init(self)
  self.name = "Egg"
  self.type = "key"

  self.description = "Still warm. It has been for weeks."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "world"
end

function Egg:onWorldUse()
  Assets.playSound("egg")
  Game.world:showText("* You turned the egg, so that it warms evenly.")
end

function Egg:convertToLight(inventory) return "light/egg" end

return Egg
