-- A balloon that rises and sinks. When anybody touches it, a follower too, the player flies.
local Ballon, super = Class(Event)

function Ballon:init(data)
  super.init(self, data.center_x, data.center_y, data.width, data.height)
  self:setOrigin(0.5, 0.5)
  self:setSprite("objects/ballon", 0.25)
  self.t = 0
end

function Ballon:update()
  super.update(self)
  self.t = self.t + 0.05
  self.y = self.y - 3 * math.sin(self.t)
end

function Ballon:onCollide(character)
  Assets.playSound("item")
  if Game.world.player then self:handTo(Game.world.player) end
  self:remove()
end

function Ballon:handTo(player) player:setState("BALLON") end

return Ballon
