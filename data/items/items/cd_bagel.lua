-- Heals one member, and outside battles plays their own tune.
local CdBagel, super = Class(HealItem, "cd_bagel")

function CdBagel:init()
  super.init(self)
  self.name = "Record Bagel"
  self.type = "item"

  self.effect = "Heals\n80HP"
  self.shop = "Side A:\nsesame.\nSide B: plain.\n+80HP"
  self.description = "Plays a different tune for everyone\nwho chews it. +80HP"

  self.heal_amount = 80
  self.price = 100

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "Mine's all drums.",
    pellam = "I know this one!",
    carrow = "It's at the wrong speed.",
  }

  self.sounds = {
    tolan = "cd_bagel/tolan",
    marvi = "cd_bagel/marvi",
    pellam = "cd_bagel/pellam",
    carrow = "cd_bagel/carrow",
  }
end

-- A mod's own member gets a tune by a sound "cd_bagel/ID".
function CdBagel:onWorldUse(target)
  local sound = self.sounds[target.id] or "cd_bagel/" .. target.id
  if Assets.getSound(sound) then Assets.playSound(sound) end
  return super.onWorldUse(self, target)
end

-- Without the line that names its type.
function CdBagel:getShopDescription() return self.shop end

return CdBagel
