-- Heals each member by how fond they are of Pellam.
local PellamTea, super = Class(HealItem, "pellam_tea")

function PellamTea:init()
  super.init(self)
  self.name = "Pellam Tea"
  self.type = "item"

  self.effect = "Heals by\nfondness"
  self.shop = ""
  self.description = "Pale, warm, and faintly glowing.\nHeals by how much you like Pellam."

  self.heal_amount = 50
  self.heal_amounts = {tolan = 60, marvi = 120, pellam = 10, carrow = 50}
  self.price = 10

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    tolan = {marvi = "Well? Is it fluffy?", pellam = "Don't tell me! Do tell me."},
    marvi = {marvi = "Eh. Best I ever had.", pellam = "Marvi! Really?"},
    pellam = "Oh. Is that all I am?",
    carrow = "Like a warm windowsill.",
  }
end

-- In battle any tea is welcome.
function PellamTea:getBattleHealAmount(id) return math.max(40, super.getBattleHealAmount(self, id)) end

return PellamTea
