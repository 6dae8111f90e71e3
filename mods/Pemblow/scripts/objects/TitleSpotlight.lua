-- Orvessa alone in a swaying spotlight, beside the title's menu. Its position is the floor under her.
local Spotlight, super = Class(Object)

local lamp_x, lamp_y = 150, -480
local pool_width, pool_depth = 104, 22

function Spotlight:init(x, y)
  super.init(self, x, y)
  self.time = 0
  local orvessa = self:addChild(Sprite("npcs/orvessa/battle/idle", 0, 6))
  orvessa:setOrigin(0.5, 1)
  orvessa:setScale(3)
  orvessa:play(0.1, true)
  orvessa.inherit_color = true
end

function Spotlight:update()
  self.time = self.time + DT
  super.update(self)
end

function Spotlight:draw()
  local alpha = select(4, self:getDrawColor())
  local x = Utils.round(8 * math.sin(self.time))
  Draw.setColor(0.14, 0.08, 0.22, alpha)
  Graphics.polygon("fill", lamp_x - 6, lamp_y, lamp_x + 6, lamp_y, x + pool_width, 0, x - pool_width, 0)
  Draw.setColor(0.36, 0.2, 0.46, alpha)
  Graphics.ellipse("fill", x, 0, pool_width, pool_depth)
  Draw.setColor(0.14, 0.08, 0.22, alpha)
  Graphics.ellipse("fill", -8, 3, 46, 9)
  super.draw(self)
end

return Spotlight
