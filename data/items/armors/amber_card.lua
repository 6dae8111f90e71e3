-- The armour that most of the party begins with.
local AmberCard, super = Class(Item, "amber_card")

function AmberCard:init()
  super.init(self)
  self.name = "琥珀书签"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = "Keeps your\nplace."
  self.description = "一片压得薄薄的琥珀。\n夹在衣襟里，能替你挡下一点疼。"
  self.price = 100

  self.bonuses = {defense = 1}
  self.can_equip = {}
  self.reactions = {
    marvi = "能吃吗？不能？啧。",
    pellam = "里面那位是我表亲……",
    carrow = "It's warm, like toast.",
  }
end

return AmberCard
