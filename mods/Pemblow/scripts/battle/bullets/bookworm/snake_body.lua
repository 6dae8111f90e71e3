-- A segment of the snake. `cell` is where it stands, or where its step will end.
local Segment, super = Class(Bullet)

function Segment:init(x, y, texture)
  super.init(self, x, y, texture or "bullets/bookworm/snake_body")
  self:setHitbox(0, 0, 8, 8)
  self.destroy_on_hit = false
  self.layer = BATTLE_LAYERS.bullets + 10
  self.timer = self:addChild(Timer())
  self.cell = {x = x, y = y}
end

-- By the way between the cells, since a step that isn't quite over adds its rest.
function Segment:crawlTo(cell, after)
  local goal = {x = self.x + cell.x - self.cell.x, y = self.y + cell.y - self.cell.y}
  self.cell = cell
  self.timer:tween(0.2, self, goal, "linear", after)
end

return Segment
