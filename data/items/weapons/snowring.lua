-- Carrow's first weapon.
local SnowRing, super = Class(Item, "snowring")

function SnowRing:init()
  super.init(self)
  self.name = "Rime Ring"
  self.type = "weapon"
  self.icon = "ui/menu/icon/ring"

  self.shop = ""
  self.description = "Grew on the pump handle overnight.\nKeeps a drink cold for hours."
  self.price = 100

  self.bonuses = {attack = 0}
  self.can_equip = {carrow = true}
  self.reactions = {
    marvi = "Won't pass my knuckle.",
    pellam = "Brr! My wings!",
    carrow = "Just cold enough.",
  }
end

return SnowRing
