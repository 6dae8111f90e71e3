-- The first of three parts of a key.
local BrokenKeyA, super = Class(Item, "brokenkey_a")

function BrokenKeyA:init()
  super.init(self)
  self.name = "Key Loop"
  self.type = "key"

  self.description = "The top part of a key.\nGood for hanging it on a nail."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return BrokenKeyA
