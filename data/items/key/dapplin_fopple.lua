-- A jester who travels in the pocket, and stands beside the key items while they are browsed.
local DapplinFopple, super = Class(Item, "dapplin_fopple")

function DapplinFopple:init()
  super.init(self)
  self.name = "Dapplin Fopple"
  self.type = "key"

  self.shop = nil
  self.description = "Left out of every game he was in.\nHe has dealt himself into yours."
  self.price = nil
  self.can_sell = false

  self.target = "none"
  self.usable_in = nil
end

-- A mod answers false while he is elsewhere.
function DapplinFopple:isVisible() return true end

-- Above the description, which would hide the picture.
function DapplinFopple:onMenuOpen(menu)
  if menu then menu.box:setLayer(WORLD_LAYERS["ui"]) end
end

function DapplinFopple:onMenuDraw(menu)
  if not menu or menu.box.state ~= "SELECT" or not self:isVisible() then return end
  local x, y = menu.box:screenToLocalPos(544, 230)  -- he leans in from the side, clear of the names
  Draw.draw(Assets.getTexture("vantora/dapplin_fopple"), x, y, 0, 2, 2)
end

-- In the light world he is a card, in one pack with the other.
function DapplinFopple:convertToLight(inventory)
  local pack = inventory:getItemByID("light/cards")
  if pack then return pack:addCard(self.id) end
  pack = Registry.createItem("light/cards")
  pack.cards = {self.id}
  return pack
end

return DapplinFopple
