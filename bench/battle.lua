-- What a tick of a full battle costs: three members, three enemies, the panel, scripted bullets, 20 solids, and the
-- soul pushed into a corner. It needs the whole engine, so the case runner plays it: build/cases bench/battle.lua
-- No pixel is filled: "draw" is the main thread's share.
local battles = dofile("tests/battles.lua")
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

-- Milliseconds of the processor: the median of the ticks, which a busy machine disturbs least.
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

  local samples = {update = {}, draw = {}}
  for name, times in pairs(samples) do
    Utils.hook(Game, name, function(original, ...)
      local began = os.clock()
      original(...)
      table.insert(times, (os.clock() - began) * 1000)
    end)
  end
  t.ticks(ticks)
  for _, times in pairs(samples) do table.sort(times) end
  local update, draw = samples.update[ticks // 2], samples.draw[ticks // 2]
  print(("%4d bullets: update %.2f ms, draw %.2f ms, together %.3f of a tick"):format(bullets, update, draw, (update + draw) * 30 / 1000))
end

local cases = {mod = "sparring", state = "battle", encounter = "three", blind = true}
for _, bullets in ipairs({0, 300, 3000}) do
  table.insert(cases, {name = bullets .. " bullets", run = function(t) measure(t, bullets) end})
end
return cases
