-- Heals each member by how fond they are of Carrow.
local CarrowTea, super = Class(HealItem, "carrow_tea")

function CarrowTea:init()
  super.init(self)
  self.name = "Carrow Tea"
  self.type = "item"

  self.effect = "Heals by\nfondness"
  self.shop = ""
  self.description = "Iced, and a long time steeping.\nHeals by how much you like Carrow."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 70, marvi = 120, pellam = 50, carrow = 10}
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    tolan = {marvi = "Leave some. I mean it.", pellam = "Is it very cold?", carrow = "You don't have to finish it."},
    marvi = {marvi = "...More. Don't tell her.", pellam = "You licked the cup!"},
    pellam = "Cool and polite!",
    carrow = "It's just water. Sorry.",
  }
end

-- In battle any tea is welcome.
function CarrowTea:getBattleHealAmount(id) return math.max(40, super.getBattleHealAmount(self, id)) end

return CarrowTea
