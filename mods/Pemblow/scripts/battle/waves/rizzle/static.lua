-- The arena is a screen without a picture: its border hurts, and squares of static shoot along rows that flash first.
local Static, super = Class(Wave)

local row_height = 32

function Static:init()
  super.init(self)
  self:setArenaSize(256, 96)
end

function Static:onArenaEnter()
  local arena = Game.battle.arena
  arena.canHurt = true
  arena.sprite:addFX(ShaderFX("static", {iTime = Vantora.getTime}))
end

function Static:onStart() self:spawnLaser() end

-- Each one begins the next.
function Static:spawnLaser()
  local arena = Game.battle.arena
  local x, y = arena.left, arena.top + Random.whole(0, arena.bottom - arena.top - row_height)
  local stripe = Rectangle(x, y, arena.right - x, row_height)
  stripe:setColor(1, 0, 0, 0.75)
  stripe.layer = BATTLE_LAYERS.above_bullets
  self:spawnObject(stripe)

  self.timer:tween(0.4, stripe, {height = 0, y = y + row_height / 2, alpha = 0.25}, "in-cubic", function()
    local square = self:spawnBullet("rizzle/static", x, y)
    square.physics.speed_x, square.physics.friction = 4, -0.25
    self:spawnLaser()
  end)
end

return Static
