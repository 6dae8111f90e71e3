-- A cake to carry, not to eat. Only among the plain items would it heal.
local BrokenCake, super = Class(HealItem, "brokencake")

function BrokenCake:init()
  super.init(self)
  self.name = "Dropped Cake"
  self.type = "key"

  self.description = "It landed icing down. Somebody\nwho loves it could still mend it."
  self.heal_amount = 20
  self.price = 6

  self.target = "ally"
  self.usable_in = "all"
end

function BrokenCake:onMenuOpen(menu)
  if not menu or Game.inventory:getItemIndex(self) ~= "key_items" then return end
  self.target = "none"
  self.usable_in = "none"
end

return BrokenCake
