-- Nobody gets through it. An encounter may give it a use.
local Manual, super = Class(Item, "manual")

function Manual:init()
  super.init(self)
  self.name = "Manual"
  self.type = "item"

  self.effect = "Long\nand\ndry"
  self.shop = ""
  self.description = "For an appliance nobody can find.\nKept in case it turns up."

  self.price = 0
  self.can_sell = false

  self.target = "party"
  self.usable_in = "all"
end

function Manual:onWorldUse(target)
  Game.world:showText("* (You began with the warnings.\nThe warnings have footnotes.\nYour eyes slid off the page.)")
  return false
end

function Manual:onBattleSelect(user, target) return false end

function Manual:getBattleText(user, target)
  local encounter = Game.battle.encounter
  if encounter.onManualUse then return encounter:onManualUse(self, user) end
  return {"* " .. user.chara:getName() .. " read out the " .. self:getUseName() .. "!", "* Nothing happened, in six languages."}
end

return Manual
