-- Heals each member differently. Outside battles Carrow shares hers with Tolan.
local ChocDiamond, super = Class(HealItem, "chocdiamond")

function ChocDiamond:init()
  super.init(self)
  self.name = "Last Praline"
  self.use_name = "THE LAST PRALINE"
  self.type = "item"

  self.effect = "Heals by\ntaste"
  self.shop = ""
  self.description = "The one that nobody dared to take.\nSome enjoy it more than others."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 80, marvi = 20, pellam = 50, carrow = 70}
  if Game.chapter == 1 then self.battle_heal_amounts = {marvi = 30, pellam = 30} end
  self.price = 40

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = "That's it? One?",
    pellam = "May I keep the foil?",
    carrow = "Half is plenty for me.",
  }
end

function ChocDiamond:onWorldUse(target)
  if target.id ~= "carrow" or not Game:hasPartyMember("tolan") then return super.onWorldUse(self, target) end
  local half = self:getWorldHealAmount("carrow") / 2
  Game.world:heal("tolan", half)
  Game.world:heal("carrow", half)
  return true
end

return ChocDiamond
