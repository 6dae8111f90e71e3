-- Every hit makes it one segment shorter.
local Bookworm, super = Class(EnemyBattler)

function Bookworm:init()
  super.init(self, "bookworm", false)  -- no overlay sprite: frozen, it would have all its segments again
  self.name = "Bookworm"
  self.max_health, self.health = 200, 200
  self.attack = 5
  self.money = 50
  self.spare_points = 50
  self.waves = {"bookworm/snake"}
  self.text = {
    "* Bookworm is digesting a difficult chapter.",
    "* Bookworm knows how this ends.[wait:8]\n* It ate the last page first.",
  }
end

function Bookworm:onHurt(damage, battler)
  super.onHurt(self, damage, battler)
  self:getActiveSprite():removeBody()
end

return Bookworm
