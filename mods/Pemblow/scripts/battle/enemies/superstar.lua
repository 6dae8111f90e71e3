local SuperStar, super = Class(EnemyBattler)

function SuperStar:init()
  super.init(self, "superstar")
  self.name = "SuperStar"
  self.max_health, self.health = 320, 320
  self.attack = 10
  self.money = 96
  self.spare_points = 25
  self.waves = {"superstar/money"}
  self.text = {
    "* SuperStar turns its good side to you. It has five.",
    "* SuperStar signs your sleeve.\n* The bill will follow.",
    "* The dark glasses are against its own shine.",
  }
end

return SuperStar
