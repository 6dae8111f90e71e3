-- Flies to the left as a harmless puff, swells there, and drifts back over the arena, raining. Its wave sets `enemy`.
local Cloud, super = Class(Bullet, "nimbra/cloud")

local FULL_RADIUS, SMALL_RADIUS = 24, 18
local BOB_HEIGHT = 12

function Cloud:init(x, y)
  super.init(self, x, y)
  self:setHitbox(0, 0, 6, 6)
  self.radius, self.add_rad = 4, 0  -- of the middle disc, and what the outer two have beyond half of that
  self.damage, self.destroy_on_hit = 0, false
  self.remove_offscreen = false  -- it has to live to ask for the next one

  self.timer = self:addChild(Timer())
  self.timer:tween(0.5, self, {x = 96, y = y - Random.whole(80, 96)}, "out-circ", function() self:swell() end)
end

function Cloud:swell()
  self.damage = nil
  if self.enemy then self.enemy:setAnimation("idle") end
  self.timer:tween(0.4, self, {radius = FULL_RADIUS}, "out-circ", function() self:drift() end)
end

function Cloud:drift()
  self.physics.speed_x = Random.whole(5, 6)
  self:bob()
  self.timer:after(9 - 1.25 * self.physics.speed_x, function() self:dissolve() end)
  self.timer:script(function(wait)
    while true do self:shower(wait) end
  end)
end

function Cloud:bob()
  self.timer:tween(0.5, self, {radius = SMALL_RADIUS, add_rad = 6, y = self.y - BOB_HEIGHT}, "out-sine", function()
    local sunk = {radius = FULL_RADIUS, add_rad = 0, y = self.y + BOB_HEIGHT}
    self.timer:tween(0.5, self, sunk, "in-sine", function() self:bob() end)
  end)
end

-- It darkens as a warning, and rains while it clears again.
function Cloud:shower(wait)
  self.timer:tween(0.25, self, {color = {0.5, 0.5, 0.5}})
  wait(0.5)
  self.timer:tween(0.5, self, {color = {1, 1, 1}}, "out-sine")
  for _ = 1, 8 do
    for _ = 1, Random.whole(1, 3) do
      local drop = self.wave:spawnBullet("nimbra/rain", self.x + Random.whole(-24, 64), self.y)
      drop.scale_x = math.max(Random.real(), 0.5)
      drop.physics.speed_y, drop.physics.speed_x = Random.whole(2, 6), Random.whole(-2, 1)
    end
    wait(0.05 * Random.whole(1, 2))
  end
end

function Cloud:dissolve()
  self.timer:tween(0.5, self, {alpha = 0, color = {0, 0, 0}}, "linear", function()
    self.wave:shoot(self.enemy)
    self:remove()
  end)
end

function Cloud:draw()
  super.draw(self)
  Draw.setColor(self:getDrawColor())
  Graphics.circle("fill", 8, 0, self.radius)
  local puff = self.radius / 2 + self.add_rad
  if puff > 2 then
    Graphics.circle("fill", -16, 3, 0.9 * puff)
    Graphics.circle("fill", 24, 0, puff)
  end
end

return Cloud
