function Spell:onStart(user, target)
  Game.battle:battleText(self:getCastMessage(user, target))
  user:setAnimation("battle/spell", function()
    Game.battle:clearActionIcon(user)
    if self:onCast(user, target) ~= false then Game.battle:finishActionBy(user) end
  end)
end
