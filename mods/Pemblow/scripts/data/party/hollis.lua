-- Hollis, the rabbit in the red coat, learned to fight from Carrow and does it exactly as she does.
local Hollis, super = Class("carrow", "hollis")

function Hollis:init()
  super.init(self)
  self.name = "Hollis"
  self.xact_name = "H-Action"
  self:setActor("hollis")
  self.lw_actor = nil

  self.color = {1, 0, 0}
  self.menu_icon = "party/hollis/head"
  self.head_icons = "party/hollis/icon"
  self.name_sprite = "party/hollis/name"
end

return Hollis
