-- The Bookworm's sprite: its book, and out of that a stack of segments with a head on top.
local BookwormActor, super = Class(ActorSprite)

local spacing = 9

function BookwormActor:init(actor)
  super.init(self, actor)
  self.body = {}  -- from the top down
  for i, light in ipairs({0.75, 0.5, 0.25, 0}) do
    local segment = BookwormBody(4, (i - 2) * spacing)
    segment.layer = -5
    segment:setColor(light + 0.5, light + 0.5, light)
    self.body[i] = self:addChild(segment)
  end
  self.head = BookwormHead(-2, -26)
  self.head.layer = 1
  self:addChild(self.head)
end

-- Takes the topmost segment away, and the head drops into its place.
function BookwormActor:removeBody()
  local segment = table.remove(self.body, 1)
  if not segment then return end
  segment:remove()
  local timer = self.head:addChild(Timer())
  timer:tween(0.25, self.head, {y = self.head.y + spacing}, "elastic", function() timer:remove() end)
end

return BookwormActor
