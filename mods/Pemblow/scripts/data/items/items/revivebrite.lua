-- The engine's item, under the name that the settings screen has for it.
local Revive, super = Class("revivebrite", true)

function Revive:init()
  super.init(self)
  self.name = "复活片"
  self.use_name = self.name
end

return Revive
