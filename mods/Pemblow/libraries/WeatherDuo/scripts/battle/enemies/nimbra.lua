local Nimbra, super = Class(EnemyBattler)

function Nimbra:init()
  super.init(self, "nimbra")
  self.name = "Nimbra"
  self.max_health, self.health, self.attack = 320, 320, 10
  self.gold = 96
  self.money = self.gold
  self.spare_points = 25
  self.waves = {"weatherduo/clouds"}
  self.text = {"* "}
end

return Nimbra
