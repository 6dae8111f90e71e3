-- Heals each member by how fond they are of Tolan.
local TolanTea, super = Class(HealItem, "tolan_tea")

function TolanTea:init()
  super.init(self)
  self.name = "Tolan Tea"
  self.type = "item"

  self.effect = "Heals by\nfondness"
  self.shop = ""
  self.description = "Roasted acorn. It doesn't say much.\nHeals by how much you like Tolan."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 10, marvi = 120, pellam = 120, carrow = 70}
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    tolan = {marvi = "What's that face for?", carrow = "Mine was like that too."},
    marvi = {marvi = "Small cup. Big kick.", pellam = "I knew you'd like it!"},
    pellam = {pellam = "It tastes like being home!", marvi = "Don't cry in it."},
    carrow = "Like the tree by my house.",
  }
end

-- In battle any tea is welcome.
function TolanTea:getBattleHealAmount(id) return math.max(40, super.getBattleHealAmount(self, id)) end

return TolanTea
