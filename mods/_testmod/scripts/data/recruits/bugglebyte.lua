-- A recruit who joins after four spares.
local Bugglebyte, super = Class(Recruit)

function Bugglebyte:init()
  super.init(self)
  self.name = "Bugglebyte"
  self.description = "A virus that breaks into\nyour files, and leaves\nthem a little tidier."
  self.index, self.chapter = 1, 2
  self.level, self.attack, self.defense = 7, 8, 6
  self.element = "VIRUS"
  self.like, self.dislike = "Retro Games", "Federal Justice System"

  self.box_gradient_type, self.box_gradient_color = "bright", {0, 1, 1, 1}
  self.box_sprite = {"enemies/bugglebyte/idle", 0, 12, 4 / 30}

  self.recruit_amount, self.recruited = 4, 0
end

return Bugglebyte
