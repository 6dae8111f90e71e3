-- The second of three parts of a key.
local BrokenKeyB, super = Class(Item, "brokenkey_b")

function BrokenKeyB:init()
  super.init(self)
  self.name = "Key Stem"
  self.type = "key"

  self.description = "The middle part of a key.\nIt misses the other two equally."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return BrokenKeyB
