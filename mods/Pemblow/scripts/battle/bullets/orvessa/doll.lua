-- A snowman marionette that drops in on its strings, and shoots its nose like a yo-yo.
local Doll, super = Class(Bullet)

local above_screen = -52

function Doll:init(x, y)
  super.init(self, x, above_screen)
  self.remove_offscreen = false
  self:setScale(2.5)
  self:setHitbox(0, 0, 32, 52)

  self.parts = {}
  self:initPart("head", 0, 0, {26, 6}).rotation = math.rad(45)
  self:initPart("body", 0, 0, {32, 32})
  self:initPart("legs", 0, 0, nil, true).rotation = math.rad(-45)
  self:initPart("hands", 0, 0, nil, true).rotation = math.rad(25)
  local nose = self:initPart("nose", 1, 2, nil, true)
  nose:setScale(0.75)
  nose:setRotationOrigin(0.75, 0.5)

  self.timer = self:addChild(Timer())
  self.timer:tween(0.5, self, {y = y}, "out-back")
  for _, part in pairs(self.parts) do self.timer:tween(1, part, {rotation = 0}, "out-elastic") end
  self.timer:after(1, function()
    self.timer:every(0.35, function() self:shootNose() end)
    self:sway()
  end)
end

-- `real_pos` is where its string is tied, in pixels of the screen from the doll's position.
function Doll:initPart(name, x, y, real_pos, no_strings)
  local part = self:addChild(Sprite("bullets/orvessa/doll/part_" .. name, x, y))
  part:setRotationOrigin(0.5, 0.5)
  part.real_pos, part.init_pos, part.no_strings = real_pos, real_pos, no_strings
  self.parts[name] = part
  return part
end

-- Sways a part for ever between two targets. Each is a function that answers the values to reach from where it is.
function Doll:animate(part, targets, time, ease)
  local function swing(leg)
    self.timer:tween(time, part, targets[leg](part), ease, function() swing(leg % #targets + 1) end)
  end
  swing(1)
end

function Doll:sway()
  local function to(values) return function() return values end end
  local function by(field, step, rotation)
    return function(part) return {[field] = part[field] + step, rotation = rotation} end
  end
  local parts, ease = self.parts, "in-out-sine"
  self:animate(parts.nose, {by("y", -2, math.rad(-45)), by("y", 2, math.rad(22))}, 1.25, ease)
  self:animate(parts.head, {by("y", -2), by("y", 2)}, 1, ease)
  self:animate(parts.body, {by("x", -2), by("x", 2)}, 1, ease)
  self:animate(parts.legs, {to{x = 1}, to{x = -1}}, 1, ease)
  self:animate(parts.hands, {to{x = 1, rotation = math.rad(-10)}, to{x = -1, rotation = 0}}, 1, ease)
end

function Doll:shootNose()
  local nose = self.parts.nose
  local x, y = nose:getRelativePos(8, 8, Game.battle)
  local shot = self.wave:spawnBullet("orvessa/doll/part_nose", x, y, nose.rotation)
  self.timer:tween(0.75, shot.physics, {speed = -32}, "in-out-sine", function()
    shot.physics.speed = 0
    self.timer:tween(0.35, shot, {x = x, y = y}, "in-out-sine", function() shot:remove() end)
  end)
end

function Doll:draw()
  Graphics.push()
  Graphics.origin()
  Draw.setColor(0.5, 0.5, 0.5)
  for _, part in pairs(self.parts) do
    if not part.no_strings then
      local x, y = self.x + part.real_pos[1], self.y + part.real_pos[2]
      Graphics.line(x + part.x, y, self.x + part.init_pos[1], above_screen)
    end
  end
  Graphics.pop()
  super.draw(self)
end

return Doll
