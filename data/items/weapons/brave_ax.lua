-- An early axe for Marvi.
local BraveAx, super = Class(Item, "brave_ax")

function BraveAx:init()
  super.init(self)
  self.name = "Cellar Ax"
  self.type = "weapon"
  self.icon = "ui/menu/icon/axe"

  self.shop = "Goes down\nstairs first."
  self.description = "Has been down to the cellar alone,\nat night, more than once."
  self.price = 150

  self.bonuses = {attack = 2}
  self.bonus_name = "Backbone"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {marvi = true}
  self.reactions = {
    marvi = "Finally, some company.",
    pellam = "It won't bring a lamp?",
    carrow = "Braver than me, then.",
  }
end

return BraveAx
