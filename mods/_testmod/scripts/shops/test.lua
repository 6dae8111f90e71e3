-- A shop with nothing to look at: entries that differ from their items, a stock, and topics that replace others.
local TestShop, super = Class(Shop, "test")

function TestShop:init()
  super.init(self)
  self:registerItem("cell_phone", {
    name = "Pone", price = -14, stock = 10, color = {1, 0.8, 1, 1},
    description = ".---.\n|(_)| u wan\n|:::| pone?\n|:::| i pay\n'---'",
  })
  self:registerItem("tensionbit")
  self:registerItem("manual")
  self:registerItem("amber_card", {bonuses = {defense = math.huge}})

  for number = 1, 4 do self:registerTalk("Example Talk " .. number) end
  self:registerTalkAfter("Example Talk 5", 1)
  self:registerTalkAfter("Example Talk 6", 3)

  self.background = nil
end

function TestShop:startTalk(talk)
  if not talk:find("^Example Talk [1-6]$") then return end
  if talk == "Example Talk 2" then
    if self:getFlag("talk_example2") then talk = "Repeated " .. talk end
    self:setFlag("talk_example2", true)
  end
  self:startDialogue("* " .. talk)
end

return TestShop
