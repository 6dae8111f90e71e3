-- It has no words, so it draws what it has to say.
local Scribblor, super = Class(EnemyBattler)

function Scribblor:init()
  super.init(self, "scribblor")
  self.name = "Scribblor"
  self.max_health, self.health = 320, 320
  self.attack = 10
  self.money = 96
  self.spare_points = 25
  self.waves = {"scribblor/flames", "scribblor/draw"}
  self.text = {
    "* Scribblor draws your portrait, and sets fire to the nose.",
    "* A tail sweeps the floor.\n* Part of the floor is erased.",
    "* Pencil shavings drift down, still glowing.",
  }
end

Scribblor.selectWave = selectFreshWave

function Scribblor:getEnemyDialogue()
  Assets.playSound("scribblor_growl", 3.5, 0.5)
  return ("[image:text/%s, 0, 0, 2, 2, 0.1]\n"):format(self.mercy >= 100 and "happy" or "growl")
end

return Scribblor
