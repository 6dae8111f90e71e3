local Dapplin, super = Class(EnemyBattler)

function Dapplin:init()
  super.init(self, "dapplin")
  self.name = "Dapplin"
  self.max_health, self.health = 800, 800
  self.attack = 12
  self.money = 96
  self.spare_points = 5
  self.waves = {"superstar/stars"}
  self.text = {
    "* Dapplin is sure that the stars will be here any minute.",
    "* Dapplin does the wave.\n* It takes more than one.",
    "* You feel a small, devoted breeze.",
  }
end

return Dapplin
