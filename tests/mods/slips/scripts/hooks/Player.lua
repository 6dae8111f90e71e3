local Player, super = Utils.hookScript("Player")

function Player:onAdd(parent) super.onAdd(self, parent) end
function Player:hanldeMovement() super.handleMovement(self) end

return Player
