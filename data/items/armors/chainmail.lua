-- A plain, solid armour.
local ChainMail, super = Class(Item, "chainmail")

function ChainMail:init()
  super.init(self)
  self.name = "Clip Mail"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Four thousand paper clips, linked\nduring one very long meeting."
  self.price = 300

  self.bonuses = {defense = 3}
  self.can_equip = {}
  self.reactions = {
    marvi = "Snags my moss. Fine.",
    pellam = "I jingle when I flutter!",
    carrow = "I feel held together.",
  }
end

return ChainMail
