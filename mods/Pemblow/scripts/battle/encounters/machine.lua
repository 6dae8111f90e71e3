-- Orvessa's show from behind the scenes: she stands beyond the edge of the screen.
local Machine, super = Class(Encounter)

function Machine:init()
  super.init(self)
  self.text = "* NO HELP NEEDED."
  self.music = "music for soul"
  self.background = false
  self.default_xactions = false
  self:addEnemy("orvessa", 800, 256)
end

return Machine
