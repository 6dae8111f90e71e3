-- A present. To eat it yourself costs 1 HP, even the last.
local HeartCandy, super = Class(Item, "light/box_of_heart_candy")

function HeartCandy:init()
  super.init(self)
  self.name = "Heart Candies"
  self.type = "item"
  self.light = true

  self.description = "A box of sweets, meant for another."
  self.check = "Forty of them.[wait:5]\n* The tag has another name on it."
  self.usable_in = "all"
end

function HeartCandy:onWorldUse(party)
  Game.world:startCutscene(function(cutscene)
    local leader = Game.party[1]
    if leader.lw_health <= 1 then
      Game:gameOver(Game.world.player:getScreenPos())
      return
    end
    leader.lw_health = leader.lw_health - 1
    cutscene:text("* You only meant to straighten them.")
    cutscene:text("* Then the gaps needed evening out.")
    cutscene:text("* Forty hearts later,[wait:5] you feel a little unwell.")
  end)
  return true
end

function HeartCandy:onToss()
  Game.world:startCutscene(function(cutscene) cutscene:text("* You left the box where somebody will be surprised by it.") end)
  return true
end

return HeartCandy
