-- A key, for a mod to find a door for.
local DoorKey, super = Class(Item, "doorkey")

function DoorKey:init()
  super.init(self)
  self.name = "Spare Key"
  self.type = "key"

  self.description = "It was under the mat.\nThere was no door near the mat."
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "none"
end

return DoorKey
