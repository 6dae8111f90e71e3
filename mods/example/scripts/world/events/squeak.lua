-- An event is a thing in a room. Every object in the map's layer "objects" that is named like this file becomes one.
-- The engine has many of its own: "npc", "chest", "savepoint", "transition"...
local Squeak, super = Class(Event)

-- `data` is the object as you drew it in the editor. What you typed in there is in `data.properties`.
function Squeak:init(data)
  super.init(self, data.x, data.y, {data.width, data.height})
end

-- The player faces it and presses confirm.
function Squeak:onInteract(player, facing)
  Assets.playSound("squeak")  -- assets/sounds/squeak.ogg
  return true  -- this key press is dealt with: nothing else nearby gets it
end

return Squeak
