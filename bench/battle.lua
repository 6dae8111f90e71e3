-- What a tick of a full battle costs: three members, three enemies, the panel, scripted bullets, 20 solids, and the
-- soul pushed into a corner. It needs the whole engine, so the case runner plays it: build/cases bench/battle.lua
-- No pixel is filled: "draw" is the main thread's share.
local aims = dofile("bench/common/aims.lua")
local battles = dofile("tests/helpers/battles.lua")
local ticks = 300

local function circling()
  local Circling, super = Class(Bullet)
  function Circling:init(angle, radius)
    super.init(self, 0, 0, "bullets/pebble")
    self.angle, self.radius = angle, radius
    self.damage, self.destroy_on_hit, self.time_bonus = 0, false, 0
  end
  function Circling:update()
    self.angle = self.angle + 0.02 * DTMULT
    self:setPosition(320 + math.cos(self.angle) * self.radius, 172 + math.sin(self.angle) * self.radius)
    super.update(self)
  end
  return Circling
end

local function measure(t, bullets)
  local wave, Circling = Wave(), circling()
  wave.time = -1
  Game.battle:setState("DEFENDINGBEGIN", {wave})
  battles.reach(t, "DEFENDING")
  for i = 1, bullets do wave:spawnBullet(Circling(i * 2.4, 20 + i * 37 % 150)) end
  for i = 1, 20 do wave:spawnObject(Solid(true, 250 + i * 6, 108, 4, 8)) end
  t.press("left")
  t.press("down")
  t.ticks(30)

  local update, draw = aims.timeState(t, ticks)
  return update + draw
end

local usual
return {
  mod = "sparring", state = "battle", encounter = "three", blind = true,
  {name = "300 bullets", run = function(t)
    usual = measure(t, 300)
    aims.report("a full battle with 300 bullets, in ticks", usual, 0.1)
  end},
  {name = "3,000 bullets", run = function(t) aims.report("3,000 bullets against 300", measure(t, 3000) / usual, 10) end},
}
