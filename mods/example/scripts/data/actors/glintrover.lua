-- The least that an actor needs: a size and one picture.
-- It stands in room1 as an object named "npc", whose properties say which actor it is and what it has to say.
local Glintrover, super = Class(Actor, "glintrover")

function Glintrover:init()
  super.init(self)

  self.name = "Glintrover"
  self.width, self.height = 37, 36
  self.hitbox = {2, 26, 27, 10}
  self.color = {1, 1, 0}

  -- Without a name, the picture is the path itself: assets/sprites/npcs/glintrover.png.
  self.path = "npcs/glintrover"
  self.default = ""
end

return Glintrover
