-- In battle it brings back one who is down, with all their health. Anyone else gets half of theirs.
local ReviveMint, super = Class(Item, "revivemint")

function ReviveMint:init()
  super.init(self)
  self.name = "Gran's Mint"
  self.type = "item"

  self.effect = "Revives\none\nally"
  self.shop = ""
  self.description = "From the very bottom of the handbag.\nOne who is down gets up with full HP."

  self.price = 400

  self.target = "ally"
  self.usable_in = "all"
  self.reactions = {
    marvi = {marvi = "My breath! It's ruined!", pellam = "You smell like a meadow!"},
    pellam = {marvi = "His feelers went straight.", pellam = "I can see through time!"},
    carrow = "Pleasantly mild.",
  }
end

function ReviveMint:onWorldUse(target)
  Game.world:heal(target, math.ceil(target:getStat("health") / 2))
  return true
end

function ReviveMint:onBattleUse(user, target)
  local health, maximum = target.chara:getHealth(), target.chara:getStat("health")
  target:heal(health > 0 and math.ceil(maximum / 2) or maximum - health)
end

return ReviveMint
