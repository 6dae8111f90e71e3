-- An encounter is one battle: who is in it, and how it begins.
-- The dummy in room2 starts this one, because its property "encounter" is the name of this file.
local Dummy, super = Class(Encounter)

function Dummy:init()
  super.init(self)  -- always first: it gives every field a value, so you only set those that differ

  -- In the panel when the battle begins.
  self.text = "* The tutorial begins...?"
  -- A track of assets/music, yours or the engine's.
  self.music = "battle"
  -- false leaves the room in sight.
  self.background = true

  -- A file of scripts/battle/enemies. Repeat the line for a second one; x and y may follow the name.
  self:addEnemy("dummy")
end

return Dummy
