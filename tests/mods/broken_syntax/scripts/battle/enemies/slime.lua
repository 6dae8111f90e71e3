local Slime = Class(EnemyBattler)

function Slime:init()
  self.name == "Slime"
end

return Slime
