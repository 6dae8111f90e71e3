-- The snowman marionette has the stage to itself.
local Doll, super = Class(Wave)

function Doll:init()
  super.init(self)
  self.time = 7.5
end

function Doll:onStart() self:spawnBullet("orvessa/doll", SCREEN_WIDTH - 96, 96) end

return Doll
