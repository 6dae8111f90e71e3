-- He has accepted the fight, but he never strikes.
local Knight, super = Class(EnemyBattler)

function Knight:init()
  super.init(self, "knight")
  self.name = "Knight"
  self.max_health, self.health = 800, 800
  self.attack = 12
  self.money = 96
  self.spare_points = 5
  self.waves = {}
  self.text = {
    "* The Knight's lid rattles.",
    "* The Knight holds his sword as if it were somebody else's.",
    "* It smells of tea that has stood too long.",
  }
end

return Knight
