local TwoShadowmen, super = Class(Encounter)

function TwoShadowmen:init()
  super.init(self)
  self.text = "* Two musicians struggle for\ncontrol!"

  -- These places count only without the entry transition, which slides both to the usual ones.
  local first = self:addEnemy("shadowmen")
  first:setPosition(first.x + first.width / 4, first.y + first.height / 2)
  local second = self:addEnemy("shadowmen")
  second:setPosition(first.x - second.width / 2, second.y + second.height / 2)
end

return TwoShadowmen
