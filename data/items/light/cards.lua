-- What the key items "tollick" and "dapplin_fopple" are in the light world.
local Cards, super = Class(Item, "light/cards")

function Cards:init()
  super.init(self)
  self.name = "Cards"
  self.type = "item"
  self.light = true

  self.description = "Two strays from different packs."
  self.check = "A radish and a joker.[wait:5]\n* They are from different packs."
  self.usable_in = "all"

  self.cards = {}  -- the ids of the key items; none stands for both
end

function Cards:getName() return #self.cards == 1 and "Card" or super.getName(self) end

function Cards:getCheck()
  local tollick, fopple = Utils.containsValue(self.cards, "tollick"), Utils.containsValue(self.cards, "dapplin_fopple")
  if tollick and not fopple then return "A radish, waving." end
  if fopple and not tollick then return "A joker, mid-bow." end
  return super.getCheck(self)
end

function Cards:onWorldUse(party)
  Game.world:showText(#self.cards == 1 and "* You shuffled the card.[wait:5] It came out on top."
    or "* You shuffled the cards.[wait:5] They seemed to enjoy it.")
  return false
end

function Cards:onToss()
  Game.world:showText(#self.cards == 1 and "* You dropped the card.[wait:5] It is up your sleeve again."
    or "* You dropped the cards.[wait:5] They are up your sleeve again.")
  return false
end

function Cards:convertToDark(inventory) return #self.cards > 0 and self.cards or {"tollick", "dapplin_fopple"} end

function Cards:addCard(id)
  self.cards = self:convertToDark()  -- spells out a pack that stands for both
  table.insert(self.cards, id)
  return true
end

function Cards:onSave(record) record.cards = Utils.copy(self.cards) end

function Cards:onLoad(record) self.cards = Utils.copy(record.cards or {}) end

return Cards
