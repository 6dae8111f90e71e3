-- Fleets of invaders: one invader in each for every attacker, and buffed ones where all enemies join in.
local Invaders, super = Class(Wave)

function Invaders:onStart()
  local arena = Game.battle.arena
  local attackers, enemies = #self:getAttackers(), #Game.battle:getActiveEnemies()
  local buffed = attackers == enemies
  local y = arena.top - (buffed and 5 or 25)
  local first_to_fire, direction = Random.whole(1, 3), Utils.randomSign()

  for row = 1, enemies == 1 and 2 or 3 do
    local x = arena.x
    if attackers == 1 then x = x - direction * (arena.width / 2 - 10) end
    local fleet = self:spawnBullet("bugglebyte/invader_fleet", x, y, attackers, enemies, direction, buffed)
    if row == first_to_fire then fleet.shot_timer = buffed and 15 or 5 end
    direction, y = -direction, y - (enemies == 1 and 40 or 20)
  end
end

return Invaders
