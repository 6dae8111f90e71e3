-- Moves an object of the world into each battle that begins, on the same layer. One that is still there when the
-- battle ends leaves with it.
function Transstaging(object)
  Utils.hook(object, "update", function(update, self, ...)
    update(self, ...)
    local in_battle = Game.battle ~= nil
    if in_battle ~= (self._in_battle == true) then self:setParent(Game.battle or Game.world) end
    self._in_battle = in_battle
  end)
end

return {}
