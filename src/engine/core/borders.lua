-- What surrounds the game's picture. A mod's borders derive from Border and draw themselves, with (0, 0) at the upper
-- left corner of an area of 960 x 540 game pixels, in a white that fades with BORDER_ALPHA.
Border = Class()

function Border:init() end

function Border:draw() end

-- A picture as a border: ImageBorder("castle"), or ImageBorder(texture, id).
local super
ImageBorder, super = Class(Border)

function ImageBorder:init(texture, id)
  super.init(self)
  if type(texture) == "string" then
    self.id, self.texture = texture, Assets.getTexture("borders/" .. texture)
  else
    self.id, self.texture = id, texture
  end
end

function ImageBorder:draw()
  super.draw(self)
  if self.texture then Draw.draw(self.texture, 0, 0, 0, BORDER_SCALE) end
end
