-- Only these two can fall into the dark world, so the room begins with them, whoever came.
local SchoolDoor, super = Class(Map)

function SchoolDoor:load()
  super.load(self)
  Game:setPartyMembers("tolan", "marvi")
end

return SchoolDoor
