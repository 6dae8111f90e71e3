-- A friend who travels in the pocket, and walks about the menu while the key items are browsed.
local Tollick, super = Class(Item, "tollick")

function Tollick:init()
  super.init(self)
  self.name = "Tollick"
  self.type = "key"

  self.shop = nil
  self.description = "A small radish who asked to come too.\nHe is no trouble. He says so often."
  self.price = nil
  self.can_sell = false

  self.target = "none"
  self.usable_in = "world"
end

-- A mod answers false while he is elsewhere.
function Tollick:isVisible() return true end

-- A mod answers the name of an animation, and he stands still and plays that.
function Tollick:getCustomAnimation() end

function Tollick:onWorldUse()
  Assets.stopSound("splat")
  Assets.playSound("splat")
end

function Tollick:onMenuUpdate(menu)
  if not menu then return end
  local box = menu.box
  if box.state == "SELECT" and not self.actor and self:isVisible() then
    self.actor = box:addChild(TollickKeyItem(box:screenToLocalPos(0, 0)))
    local animation = self:getCustomAnimation()
    if animation then
      self.actor.movecon = -1
      self.actor.custom_animation = animation
    end
  elseif box.state ~= "SELECT" and self.actor then
    self.actor:remove()
    self.actor = nil
  end
  box:setLayer(WORLD_LAYERS["ui"])
end

-- In the light world he is a card, in one pack with the other.
function Tollick:convertToLight(inventory)
  local pack = inventory:getItemByID("light/cards")
  if pack then return pack:addCard(self.id) end
  pack = Registry.createItem("light/cards")
  pack.cards = {self.id}
  return pack
end

return Tollick
