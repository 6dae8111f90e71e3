-- An item with a flag of its own, which counts its uses. It is never used up.
local Counter, super = Class(Item, "counter")

function Counter:init()
  super.init(self)
  self.name = "Counter"
  self.type = "item"

  self.effect = "Of\nlittle\nuse"
  self.shop = ""
  self.description = "Goes up by one whenever you use it.\nYour save file keeps the number."
  self.price, self.can_sell = 99999, true

  self.target, self.usable_in = "none", "all"
end

function Counter:getName() return "Counter [" .. self:getFlag("count", 0) .. "]" end

function Counter:onWorldUse(target)
  self:addFlag("count", 1)
  return false
end

function Counter:onBattleSelect(user, target)
  self:addFlag("count", 1)
  return false
end

function Counter:onBattleDeselect(user, target) self:addFlag("count", -1) end

function Counter:getBattleText(user, target)
  return "* " .. user.chara:getName() .. " checked the " .. self:getUseName() .. "!"
end

return Counter
