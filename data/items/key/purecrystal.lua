-- For a mod's story.
local PureCrystal, super = Class(Item, "purecrystal")

function PureCrystal:init()
  super.init(self)
  self.name = "Clear Crystal"
  self.type = "key"

  self.description = "So clean that it is hard to find.\nKeep a thumb on it."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return PureCrystal
