-- A needle from each side in every frame: 600 of them.
local NeedleStorm, super = Class(Wave)

local spreadInfection = libRequire("bugglebyte", "infection")

function NeedleStorm:onStart()
  local arena = Game.battle.arena
  local function away() return Utils.random(40, 180) end
  local function anyX() return Utils.random(arena.left, arena.right) end
  local function anyY() return Utils.random(arena.top, arena.bottom) end

  self.timer:every(1 / 30, function()
    self:spawnBullet("bugglebyte/needle", arena.right + away(), anyY(), false, false)
    self:spawnBullet("bugglebyte/needle", arena.left - away(), anyY(), false, true)
    self:spawnBullet("bugglebyte/needle", anyX(), arena.top - away()).rotation = math.pi / 2
    self:spawnBullet("bugglebyte/needle", anyX(), arena.bottom + away()).rotation = -math.pi / 2
  end)
end

function NeedleStorm:update()
  super.update(self)
  spreadInfection(self)
end

return NeedleStorm
