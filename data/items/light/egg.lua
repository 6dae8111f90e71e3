-- It is an egg in both worlds.
local Egg, super = Class(Item, "light/egg")

function Egg:init()
  super.init(self)
  self.name = "Egg"
  self.type = "key"
  self.light = true

  self.description = "Still warm."
  self.check = "Brown, speckled.[wait:5]\n* It can wait longer than you."
  self.usable_in = "all"
end

function Egg:onWorldUse(party)
  Assets.playSound("egg")
  Game.world:showText("* You turned the egg, so that it warms evenly.")
  return false
end

function Egg:onToss()
  Game.world:showText("* You made it a nest, and tiptoed away.")
  return true
end

function Egg:convertToDark(inventory) return "egg" end

return Egg
