-- The strongest sword, and no shop wants it.
local TwistedSword, super = Class(Item, "twistedswd")

function TwistedSword:init()
  super.init(self)
  self.name = "Corkscrew"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = ""
  self.description = "It goes in easily enough.\nIt would rather not come out."
  self.price = 1

  self.bonuses = {attack = 16}
  self.bonus_name = "Crooked"
  self.bonus_icon = "ui/menu/icon/down"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "Even I think that's mean.",
    pellam = "Let's just open bottles.",
    carrow = "I have a twist like that.",
  }
end

return TwistedSword
