-- An armour for spells.
local MouseToken, super = Class(Item, "mousetoken")

function MouseToken:init()
  super.init(self)
  self.name = "Cheese Coin"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Legal tender behind the skirting.\nIts magic ripens with age."
  self.price = 120

  self.bonuses = {magic = 2}
  self.can_equip = {}
  self.reactions = {
    marvi = "I've been paid in worse.",
    pellam = "There's a tiny king on it!",
    carrow = "It has... a presence.",
  }
end

return MouseToken
