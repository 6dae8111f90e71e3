-- A shot of the gun. It fades once it has passed the arena.
local Shot, super = Class(Bullet)

function Shot:init(x, y)
  super.init(self, x, y, "bullets/shadowmen/bullet")
  self.sprite:play(4 / 60, true)
  self:setHitbox(0, 0, 15, 7)
  self:setRotationOrigin(0.5, 0.5)
  self.fading = false
  if Vantora.getLibConfig("shadowmen", "play_sfx") then Assets.playSound("shadowmen_shoot", 2) end
end

function Shot:update()
  super.update(self)
  local arena = Game.battle.arena
  if self.fading or not arena or self.x >= arena.left then return end
  self.fading = true
  self:addChild(Timer()):tween(0.25, self, {alpha = 0}, "linear", function() self:remove() end)
end

return Shot
