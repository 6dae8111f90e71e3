local Straw, super = Class(EnemyBattler)

function Straw:init()
  super.init(self, "straw")
  self.name, self.check = "Straw", "Stuffed, and proud of it."
  self.max_health, self.health, self.attack, self.money, self.experience = 200, 200, 4, 30, 2
  self.spare_points = 20
  self.waves, self.dialogue = {"pebbles"}, {"Rustle."}
  self.text = {"* Straw sways."}
  self:registerAct("Praise", "Half the\nmercy")
  self:registerAct("Lullaby", "Makes it\ntired", "pellam")
  self:registerShortAct("Wave")
end

function Straw:onAct(battler, name)
  if name == "Praise" then
    self:addMercy(50)
    return "* Straw stands a little taller."
  elseif name == "Lullaby" then
    self:setTired(true)
    return {"* You hum together.", "* Straw nods off."}
  elseif name == "Wave" or name == "Standard" then
    return "* " .. battler.chara:getName() .. " waves, all alone."
  end
  return super.onAct(self, battler, name)
end

function Straw:isXActionShort() return true end
function Straw:onShortAct(battler) return "* " .. battler.chara:getName() .. " waves." end

return Straw
