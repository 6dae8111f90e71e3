-- An early armour.
local GlowWrist, super = Class(Item, "glowwrist")

function GlowWrist:init()
  super.init(self)
  self.name = "Night Light"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = "Keeps the\ndark polite."
  self.description = "Straps to the wrist. Nothing from\nunder the bed will come near it."
  self.price = 200

  self.bonuses = {defense = 2}
  self.can_equip = {}
  self.reactions = {
    marvi = "I AM what's under the bed.",
    pellam = "Oh... oh, it's beautiful.",
    carrow = "I don't need it. Leave it on.",
  }
end

return GlowWrist
