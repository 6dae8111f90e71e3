-- Tolan's first weapon. In the light world it is a pencil.
local WoodBlade, super = Class(Item, "wood_blade")

function WoodBlade:init()
  super.init(self)
  self.name = "Wood Blade"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = ""
  self.description = "Whittled from a fence slat.\nThe fence has agreed to wait."
  self.price = 60

  self.bonuses = {attack = 0}
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "I floss with bigger.",
    pellam = "Oh! A splinter...",
    carrow = "It's still a bit fence.",
  }
end

function WoodBlade:convertToLightEquip(member) return "light/pencil" end

return WoodBlade
