local Rizzle, super = Class(EnemyBattler)

function Rizzle:init()
  super.init(self, "rizzle")
  self.name = "Rizzle C."
  self.max_health, self.health = 200, 200
  self.attack = 5
  self.money = 50
  self.spare_points = 50
  self.waves = {"rizzle/static"}
  self.text = {}
end

return Rizzle
