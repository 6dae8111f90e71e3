-- An actor says how somebody looks, in a room and in a battle. Sizes are in the pixels of its pictures,
-- which the game draws twice as large.
local Dummy, super = Class(Actor, "dummy")  -- its id; without one, the name of the file

function Dummy:init()
  super.init(self)

  self.name = "Dummy"
  self.width, self.height = 27, 45
  -- What bumps into things in a room, usually the feet: x, y, width, height.
  self.hitbox = {0, 25, 19, 14}
  -- Red, green and blue from 0 to 1, for places where only outlines are seen.
  self.color = {1, 0, 0}

  -- Its folder in assets/sprites, and the picture or animation that it shows at first.
  self.path = "enemies/dummy"
  self.default = "idle"

  -- Pictures (here idle_1.png, idle_2.png...), seconds for each, and whether it loops.
  self.animations = {
    ["idle"] = {"idle", 0.25, true},
  }

  -- Moves a picture by x and y, if it doesn't stand where the others do.
  self.offsets = {
    ["idle"] = {0, 0},
  }
end

return Dummy
