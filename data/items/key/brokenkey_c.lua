-- The third of three parts of a key.
local BrokenKeyC, super = Class(Item, "brokenkey_c")

function BrokenKeyC:init()
  super.init(self)
  self.name = "Key Teeth"
  self.type = "key"

  self.description = "The bottom part of a key.\nIt knows the way, but cannot turn."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return BrokenKeyC
