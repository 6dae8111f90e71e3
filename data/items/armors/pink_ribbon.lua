-- Widens the circle in which bullets are grazed.
local PinkRibbon, super = Class(Item, "pink_ribbon")

function PinkRibbon:init()
  super.init(self)
  self.name = "Pink Ribbon"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Its ends trail a long way behind.\nBullets graze from further off."
  self.price = 100

  self.bonuses = {defense = 1, graze_size = 0.2}
  self.bonus_name = "Wide Graze"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {marvi = false}
  if Game.chapter == 1 then
    self.reactions = {marvi = "Try it. See what happens.", pellam = "It peeks out of my hat!"}
  else
    self.reactions = {marvi = "Still no. Nice try.", pellam = "It matches my wings!"}
  end
  self.reactions.carrow = "People might notice me."
end

return PinkRibbon
