-- Heals each member by how fond they are of Marvi.
local MarviTea, super = Class(HealItem, "marvi_tea")

function MarviTea:init()
  super.init(self)
  self.name = "Marvi Tea"
  self.type = "item"

  self.effect = "Heals by\nfondness"
  self.shop = ""
  self.description = "Strong enough to stand a spoon in.\nHeals by how much you like Marvi."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 120, marvi = 10, pellam = 120, carrow = 400}
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    tolan = {marvi = "Quit grinning.", pellam = "All in one gulp!"},
    marvi = "Tastes like my mouth.",
    pellam = {pellam = "Sweet, right at the bottom!", marvi = "Take that back."},
    carrow = "Is there a whole pot?",
  }
end

-- In battle any tea is welcome.
function MarviTea:getBattleHealAmount(id) return math.max(40, super.getBattleHealAmount(self, id)) end

return MarviTea
