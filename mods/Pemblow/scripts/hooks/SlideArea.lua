-- A slope whose property "dust" names the picture of the puffs that the player raises on it.
local SlideArea, super = Class("SlideArea", true)

function SlideArea:init(x, y, shape, properties)
  super.init(self, x, y, shape, properties)
  self.slide_texture = properties and properties.dust
end

function SlideArea:onCollide(chara)
  super.onCollide(self, chara)
  if self.slide_texture and chara.state == "SLIDE" and chara.current_slide_area == self then
    chara.slide_texture = self.slide_texture
  end
end

return SlideArea
