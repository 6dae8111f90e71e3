local Bookworm, super = Class(Encounter)

function Bookworm:init()
  super.init(self)
  self.text = "* Bookworm crawled out of\nthe ground!"
  self:addEnemy("bookworm", 480, 240)
end

return Bookworm
