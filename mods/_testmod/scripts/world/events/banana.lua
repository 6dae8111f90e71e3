-- Whoever touches it eats it, for good. A Bugglebyte that has had enough of them gives up the chase.
local Banana, super = Class(Event)

local ENOUGH = 9

function Banana:init(data)
  super.init(self, data.center_x, data.center_y, data.width, data.height)
  self:setOrigin(0.5, 0.5)
  self:setSprite("banana", 0.25)
  self.mouse_collider = CircleCollider(self, data.width, data.height, 20)  -- the map alley2 asks it for clicks
end

local function feed(chaser)
  local eaten = chaser:getFlag("bananas", 0) + 1
  chaser:setFlag("bananas", eaten)
  if eaten ~= ENOUGH then return end
  Assets.playSound("won")
  chaser:convertToNPC({text = "* 我严重缺钾"}):setSprite("spared")
  Game:setFlag("bugglebuggle_banana", true)
end

function Banana:onCollide(chara)
  Assets.playSound("item")
  self:setFlag("dont_load", true)
  if chara:includes(ChaserEnemy) and chara.actor.id == "bugglebyte" then feed(chara) end
  self:remove()
end

function Banana:draw()
  super.draw(self)
  if DEBUG_RENDER then self.mouse_collider:draw(0, 0, 1, 1) end
end

return Banana
