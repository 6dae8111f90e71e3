-- Carrow's armour. Grazing ends a turn sooner; in the light world it is a wristwatch.
local SilverWatch, super = Class(Item, "silver_watch")

function SilverWatch:init()
  super.init(self)
  self.name = "Silver Watch"
  self.type = "armor"
  self.icon = "ui/menu/icon/armor"

  self.shop = ""
  self.description = "Always a little fast. Grazing\nbullets hurries the turn along."
  self.price = 1000

  self.bonuses = {defense = 2, graze_time = 0.1}
  self.bonus_name = "Runs Fast"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {}
  self.reactions = {
    marvi = "So it's lunch already?",
    pellam = "It ticks like a beetle!",
    carrow = "For once I'm early.",
  }
end

function SilverWatch:convertToLightEquip(member) return "light/wristwatch" end

return SilverWatch
