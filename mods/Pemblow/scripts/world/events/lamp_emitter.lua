-- The glow of a lamp on the tile at its position: two rings of light that breathe, and motes that drift out of them.
local Lamp, super = Class(Event)

local middle = 20

function Lamp:init(data)
  super.init(self, data.x, data.y, data.width, data.height)
  self.timer = self:addChild(Timer())
  self:addGlow(50, 0.69)
  self:addGlow(25, 0.75)
  self.timer:every(0.32, function() self:addMote() end)
end

function Lamp:addGlow(radius, shrink)
  local glow = self:addChild(Ellipse(middle, middle, radius, radius))
  glow:setColor(75/255, 1, 183/255, 0.15)
  local full = {width = glow.width, height = glow.height, alpha = glow.alpha}
  local low = {width = full.width * shrink, height = full.height * shrink, alpha = full.alpha * 0.75}
  local function pulse(to, back)
    self.timer:tween(1, glow, to, "in-out-sine", function() pulse(back, to) end)
  end
  pulse(low, full)
end

function Lamp:addMote()
  local mote = self:addChild(Sprite("effects/hearthgrove_lamp_particle", middle, middle))
  mote:setScale(Random.whole(1, 2))
  local life = Random.whole(2, 3) + 0.5
  local goal = {
    x = middle + Random.whole(-42, 42), y = middle + Random.whole(-42, 42),
    alpha = 0, rotation = math.rad(Random.whole(0, 360)),
  }
  Stagecraft.vanish(mote, life, goal, "out-sine")
end

return Lamp
