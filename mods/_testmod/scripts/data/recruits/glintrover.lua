-- A recruit who has joined before the game begins.
local Glintrover, super = Class(Recruit)

function Glintrover:init()
  super.init(self)
  self.name = "Glintrover"
  self.description = "Here comes      Glintrover"
  self.index, self.chapter = 2, 1
  self.level, self.attack, self.defense = 99, 1, 1
  self.element = "STAR"
  self.like, self.dislike = "Fetchable", "Unfetchable"

  self.box_gradient_type, self.box_gradient_color = "dark", {1, 0, 1, 1}
  self.box_sprite = {"npcs/glintrover/glintrover", 4, 12, 4 / 30}

  self.recruit_amount, self.recruited = 1, true
end

return Glintrover
