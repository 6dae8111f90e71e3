-- An armour that adds to blows.
local SpikeBand, super = Class(Item, "spikeband")

function SpikeBand:init()
  super.init(self)
  self.name = "Pincushion"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Worn on the wrist, points outward.\nA tailor would be appalled."
  self.price = 300

  self.bonuses = {attack = 2, defense = 1}
  self.can_equip = {}
  self.reactions = {
    marvi = "Shake hands. Go on.",
    pellam = "No hugs for a while, then.",
    carrow = "Sorry in advance.",
  }
end

return SpikeBand
