-- Pellam's second armour, from chapter 2 on.
local WhiteRibbon, super = Class(Item, "white_ribbon")

function WhiteRibbon:init()
  super.init(self)
  self.name = "White Ribbon"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Saved from a cake box and ironed.\nEnemies hate to crease it."
  self.price = 90

  self.bonuses = {defense = 2}
  self.bonus_name = "Neatness"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {marvi = false}
  if Game.chapter == 1 then
    self.reactions = {marvi = "I'm not a present.", pellam = "Under the hat it goes."}
  else
    self.reactions = {marvi = "Where's the cake, then?", pellam = "One loop for each feeler!"}
  end
  self.reactions.carrow = "Is the bow straight?"
end

return WhiteRibbon
