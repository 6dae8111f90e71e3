-- An action button in all colours. mod.lua adds it to the panel, and answers it.
local DogButton, super = Class(ActionButton)

function DogButton:init() super.init(self, "dog") end

function DogButton:update()
  local r, g, b = Utils.hslToRgb(Vantora.getTime() / 2 % 1, 1, 0.5)
  self:setColor(r, g, b, self.alpha)
  super.update(self)
end

return DogButton
