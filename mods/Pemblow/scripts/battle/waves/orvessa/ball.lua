-- The arena is her crystal ball, and its weather is wind: it pushes the soul to the left, and petals come with it.
local Ball, super = Class(Wave)

local radius = 71

function Ball:init()
  super.init(self)
  self.time = 6.4
  self.layer = BATTLE_LAYERS.soul - 1

  local corners = {}
  for degrees = 0, 350, 25 do
    table.insert(corners, {radius * math.cos(math.rad(degrees)), radius * math.sin(math.rad(degrees))})
  end
  self:setArenaShape(table.unpack(corners))

  self.modes = {wind = self.startWind}  -- how each weather begins
  self.mode = "wind"
  self.icon = Assets.getTexture("battle/orvessa/wind")
end

function Ball:onStart()
  local start = self.modes[self.mode]
  if start then start(self) end
end

function Ball:startWind()
  local arena = Game.battle.arena
  Game.battle.soul.physics.speed_x = -2
  self:spawnBullet("orvessa/flower", arena.x + 208, arena.y)
end

-- The weather's sign grows with the arena.
function Ball:draw()
  super.draw(self)
  local arena = Game.battle.arena
  if not arena then return end
  local scale_x, scale_y = arena.sprite:getScale()
  Draw.setColor(1, 1, 1, 0.5)
  Draw.draw(self.icon, arena.x - 32 * scale_x, arena.y - 32 * scale_y, 0, 2 * scale_x, 2 * scale_y)
  Draw.setColor(1, 1, 1, 1)
end

return Ball
