-- What armour is in the light world, unless it names something else. It keeps the dark armours that it stands for.
local Bandage, super = Class(LightEquipItem, "light/bandage")

function Bandage:init()
  super.init(self)
  self.name = "Bandage"
  self.type = "armor"
  self.light = true

  self.description = "It has some stick left in it."
  self.check = "Heals 1 HP\n* Has known three different knees."
  self.usable_in = "all"

  self.bonuses = {attack = 0, defense = 0}
end

-- Gives the dark armours back. While one of them finds no room, the bandage stays and keeps it.
function Bandage:onWorldUse(party)
  local armors = self:createArmorItems()
  for slot = 1, 2 do
    if armors[slot] and Game.inventory:getDarkInventory():addItem(armors[slot]) then armors[slot] = nil end
  end
  if next(armors) then
    self:setArmorItems(armors)
    Game.world:showText("* Something is stuck to it,[wait:5] and your ball of junk has no room for that.")
    return false
  end
  Game.world:heal(Game.party[1], 1, "* You found it a new knee.")
  return true
end

return Bandage
