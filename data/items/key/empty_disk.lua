-- For a mod's story; see also "loaded_disk".
local EmptyDisk, super = Class(Item, "empty_disk")

function EmptyDisk:init()
  super.init(self)
  self.name = "Blank Disk"
  self.type = "key"

  self.description = "Nothing on it yet.\nEven the label is holding its breath."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return EmptyDisk
