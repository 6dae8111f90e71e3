-- A dog that shows itself in a corner while the key items are browsed.
local Glintrover, super = Class(Item, "glintrover")

function Glintrover:init()
  super.init(self)
  self.name = "Glintrover"
  self.type = "key"

  self.shop = nil
  self.description = "It was not given to you.\nIt has simply decided."
  self.price = nil
  self.can_sell = false

  self.target = "none"
  self.usable_in = nil
end

-- A mod answers false while it is elsewhere.
function Glintrover:isVisible() return true end

-- Above the description, which would hide the picture.
function Glintrover:onMenuOpen(menu)
  if menu then menu.box:setLayer(WORLD_LAYERS["ui"]) end
end

function Glintrover:onMenuDraw(menu)
  if not menu or menu.box.state ~= "SELECT" or not self:isVisible() then return end
  local picture = Assets.getTexture("vantora/glintrover")  -- descriptions begin at the left
  Draw.draw(picture, menu.box:screenToLocalPos(SCREEN_WIDTH - picture:getWidth() - 8, 8))
end

return Glintrover
