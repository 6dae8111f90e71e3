local Sunny, super = Class(EnemyBattler)

function Sunny:init()
  super.init(self, "sunny")
  self.name = "Sunny"
  self.max_health, self.health, self.attack = 320, 320, 10
  self.gold = 96
  self.money = self.gold
  self.spare_points = 25
  self.waves = {"weatherduo/bolts"}
  self.text = {"* "}
end

return Sunny
