-- One frame of a wave of needles: each infects the first bullet that it touches, but for viruses and its own kind
-- flying the same way. libRequire("bugglebyte", "infection") answers this function.
return function(wave)
  local Needle, Virus = Registry.getBullet("bugglebyte/needle"), Registry.getBullet("bugglebyte/virus")

  -- What the inner loop asks of each bullet is looked up once.
  local victims, directions = {}, {}
  for _, bullet in ipairs(Game.stage:getObjects(Bullet)) do
    if bullet.collidable and bullet.collider and not bullet:includes(Virus) then
      table.insert(victims, bullet)
      directions[bullet] = bullet:includes(Needle) and bullet:getDirection()
    end
  end

  Object.startCache()
  local infected = {}
  for _, needle in ipairs(wave.bullets) do
    if directions[needle] and needle.collidable and not infected[needle] then
      local direction, tip = directions[needle], needle.infect_collider
      for _, victim in ipairs(victims) do
        if directions[victim] ~= direction and not infected[victim] and tip:collidesWith(victim) then
          infected[victim] = true
          needle:infect(victim)
          break
        end
      end
    end
  end
  Object.endCache()
end
