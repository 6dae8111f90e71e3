-- Makes a fighter of Pellam, at the cost of his magic.
local PuppetScarf, super = Class(Item, "puppetscarf")

function PuppetScarf:init()
  super.init(self)
  self.name = "Apron Strings"
  self.type = "weapon"
  self.icon = "ui/menu/icon/scarf"

  self.shop = ""
  self.description = "Cut loose at last, and lashing out.\nStrong blows, but feeble spells."
  self.price = 0
  self.can_sell = false

  self.bonuses = {attack = 10, magic = -6}
  self.can_equip = {pellam = true}
  self.reactions = {
    marvi = "Nobody ties me down.",
    pellam = "I feel so... grown up.",
    carrow = "Should we write home?",
  }
end

return PuppetScarf
