-- For a mod's story.
local KeyGen, super = Class(Item, "keygen")

function KeyGen:init()
  super.init(self)
  self.name = "Bent Hairpin"
  self.type = "key"

  self.description = "Has been every key in the house,\nand once a fish hook."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return KeyGen
