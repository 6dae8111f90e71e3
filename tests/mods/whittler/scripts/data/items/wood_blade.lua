local Blade, super = Class("wood_blade", true)

function Blade:init()
  super.init(self)
  self.bonuses.attack = 5
end

return Blade
