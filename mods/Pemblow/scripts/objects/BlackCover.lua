-- Hides the map and the party behind the title and the credits. It goes with its map.
local BlackCover, super = Class(Rectangle)

function BlackCover:init()
  super.init(self, 0, 0, Game.world.width, Game.world.height)
  self:setColor(0, 0, 0)
  self.layer = WORLD_LAYERS.below_ui
end

return BlackCover
