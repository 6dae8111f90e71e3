-- A springy sword for Tolan. In the light world it is an eraser.
local BounceBlade, super = Class(Item, "bounceblade")

function BounceBlade:init()
  super.init(self)
  self.name = "橡皮剑"
  self.type = "weapon"
  self.icon = "ui/menu/icon/sword"

  self.shop = ""
  self.description = "砍下去会弹回来。\n砍错了，还能擦掉重来。"
  self.price = 250

  self.bonuses = {attack = 2, defense = 1}
  self.bonus_name = "有弹性"
  self.bonus_icon = "ui/menu/icon/up"
  self.can_equip = {tolan = true}
  self.reactions = {
    marvi = "嚼不烂。差评。",
    pellam = "弹到我的触角啦！",
    carrow = "它比我有弹性……",
  }
end

function BounceBlade:convertToLightEquip(member) return "light/eraser" end

return BounceBlade
