-- Where it lands, a row of five figures springs up from the arena's floor.
local Pencil, super = Class(Bullet)

function Pencil:init(x, y)
  super.init(self, x, y)
  self:setSprite("bullets/scribblor/pencil", 4/60, true)
  self:setHitbox(0, 0, 16, 16)
  self.physics.gravity = 0.8
end

function Pencil:update()
  super.update(self)
  local arena = Game.battle.arena
  if arena and self.y > arena.bottom then self:remove(true) end
end

function Pencil:remove(spawn)
  if spawn ~= nil then self:drawFigures() end
  super.remove(self)
end

function Pencil:drawFigures()
  local wave, x, y = self.wave, self.x, Game.battle.arena.bottom - 16
  wave:addChild(Timer()):script(function(wait)
    wave:spawnBullet("scribblor/person", x, y)
    for _, distance in ipairs({32, 64}) do
      wait(0.1)
      wave:spawnBullet("scribblor/person", x - distance, y)
      wave:spawnBullet("scribblor/person", x + distance, y)
    end
  end)
end

return Pencil
