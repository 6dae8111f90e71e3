-- The Bookworm, who is put together from segments.
local Bookworm, super = Class(Actor, "bookworm")

function Bookworm:init()
  super.init(self)
  self.name = "Bookworm"
  self.width, self.height = 20, 36
  self.hitbox = {0, 18, 20, 18}
  self.path = "npcs/bookworm"
end

function Bookworm:createSprite() return BookwormActor(self) end

return Bookworm
