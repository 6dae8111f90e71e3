-- A strip of film unrolls as a floor, and bolts hop along it out of her mouth.
local Bounce, super = Class(Wave)

function Bounce:init()
  super.init(self)
  self:setArenaSize(80)
  self:setArenaOffset(-52, 0)
  self.time = 7.5
end

function Bounce:onStart()
  Assets.playSound("o_film_1")
  self:unrollStrips()
  self.timer:after(0.5, function()
    Stagecraft.poseHeads(self, "open_mouth", 0.08)
    local mouths = self:findMouths()
    if #mouths == 0 then return end
    self.timer:script(function(wait)
      while true do
        for _, mouth in ipairs(mouths) do self:spit(mouth.x, mouth.y, wait) end
      end
    end)
  end)
end

function Bounce:findMouths()
  local mouths = {}
  for _, puppet in ipairs(Stagecraft.puppets(self)) do
    local enemy, head = puppet.parent, puppet.parts.head
    table.insert(mouths, {x = enemy.x + head.x - 16, y = enemy.y + head.y - 56})
  end
  return mouths
end

function Bounce:unroll(y, speed)
  local strip = self:addChild(Sprite("battle/eternal orvessa/frame_ground", 0, y))
  strip:setRotationOriginExact(0, y)
  strip.rotation, strip.wrap_texture_x, strip.physics.speed_x = math.rad(-90), true, speed
  self.timer:tween(0.6, strip, {rotation = 0}, "in-bounce")
end

function Bounce:unrollStrips()
  self:unroll(272, -6)
end

function Bounce:spit(x, y, wait)
  self:spawnBullet("eternal orvessa/jump_bolt", x, y)
  self.first_of_two = not self.first_of_two
  wait(self.first_of_two and 0.48 or 0.36)
end

function Bounce:onEnd()
  Stagecraft.restHeads(self, "close_mouth")
end

return Bounce
