-- For a mod's story; see also "empty_disk".
local LoadedDisk, super = Class(Item, "loaded_disk")

function LoadedDisk:init()
  super.init(self)
  self.name = "Full Disk"
  self.type = "key"

  self.description = "The label says DO NOT RECORD OVER,\nin three people's handwriting."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return LoadedDisk
