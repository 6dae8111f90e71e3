-- A balloon too weak to lift anybody: the player only holds it.
local WeakBallon = Class("ballon")

function WeakBallon:handTo(player) player.sprite:setAnimation("ballon") end

return WeakBallon
