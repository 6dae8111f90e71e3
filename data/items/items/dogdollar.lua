-- Only good for selling, and worth less with every chapter.
local DogDollar, super = Class(Item, "dogdollar")

function DogDollar:init()
  super.init(self)
  self.name = "Chewed Note"
  self.type = "item"

  self.effect = "Worth\nless\ndaily"
  self.shop = ""
  self.description = "A banknote that the dog has had.\nThere is less of it every chapter."

  self.price = 200 // math.max(Game.chapter, 1)

  self.target = "none"
  self.usable_in = "all"
end

function DogDollar:onWorldUse(target) return false end

function DogDollar:onBattleSelect(user, target) return false end

function DogDollar:getBattleText(user, target)
  return "* " .. user.chara:getName() .. " admired the " .. self:getUseName() .. "!"
end

return DogDollar
