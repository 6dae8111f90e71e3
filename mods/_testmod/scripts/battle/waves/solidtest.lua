-- A wall that swings from side to side. The wave ends when it squishes the soul.
local SolidTest, super = Class(Wave)

function SolidTest:init()
  super.init(self)
  self.time = -1
  self.siner = 0  -- seconds
end

function SolidTest:onStart()
  self.start_x, self.start_y = Game.battle.arena:getCenter()
  self.solid = Solid(true, self.start_x, self.start_y, 8, 60)
  self.solid:setOrigin(0.5, 0.5)
  self.solid.layer = BATTLE_LAYERS["above_arena"]
  self:spawnObject(self.solid)
end

function SolidTest:update()
  self.siner = self.siner + DT
  if self.solid then self.solid:moveTo(self.start_x + 60 * math.sin(2 * self.siner), self.start_y) end
  super.update(self)
end

return SolidTest
