-- The dream in which the hidden boss is fought: a ring of film that turns above still water, among stars and fog.
-- It runs on behind the battle, which changes `spin_speed` on the map's `timer`.
local Dream, super = Class(Map)

local STARS, FILM, POLE_BASES, POLE_TOPS, FOG = -125, -100, 38, 40, 99  -- layers
local PARTY_POLES = {{x = 48, y = 96}, {x = 64, y = 190, backwards = true}, {x = 64, y = 268}}
local REFLECTION_DEPTH = 288

function Dream:onEnter()
  super.onEnter(self)
  Game:removePartyMember("pellam")
  Game:addPartyMember("pellam")
  Game.fader:fadeIn({alpha = 1, speed = 0.5})
  Game:setBorder("eternal")

  self.timer = self.world:addChild(Timer())
  self.spin_speed, self.spin_timer = 0.15, 0
  self:initBg()
  self:initFog()
  self:initPoles()
end

function Dream:put(texture, x, y, layer)
  local sprite = Sprite(texture, x, y)
  sprite:setScale(2)
  return self.world:spawnObject(sprite, layer)
end

function Dream:initBg()
  local function film(y)
    local strip = self:put("tilesets/parallax/eternal_orvessa_frames", 0, y, FILM)
    strip:addFX(ShaderFX("far_wall", {factor = 0.32, displacement = function() return self.spin_timer end}))
    return strip
  end
  local reflection = film(184)
  reflection.scale_y, reflection.scale_origin_y, reflection.alpha = -1.5, 1, 0.5
  film(64)
end

function Dream:initFog()
  local fog = self:put("tilesets/parallax/fog", 0, 0, FOG)
  fog.alpha, fog.wrap_texture_x, fog.physics.speed_x = 0.1, true, 4
  Transstaging(fog)
end

function Dream:initPoles()
  for _, pole in ipairs(PARTY_POLES) do
    self:put("other/pole_bottom", pole.x, pole.y, POLE_BASES)
    local top = self:put("other/pole_top", pole.x, pole.y, POLE_TOPS)
    top:setAnimation({"other/pole_top", 0.075, true, frames = pole.backwards and {5, 4, 3, 2, 1} or {1, 2, 3, 4, 5}})
  end
  self:put("other/orvessa_pole_bottom", 480, 216, POLE_BASES)
  self:put("other/orvessa_pole_top", 480, 216, POLE_TOPS):play(0.2, true)
end

function Dream:update()
  super.update(self)
  self.spin_timer = self.spin_timer + self.spin_speed * 0.05
  if Random.real() > 0.75 then self:spawnEffect(1) end
  if Random.real() > 0.4 then self:spawnEffect(0.5) end
end

-- A star and its reflection. With a `nearness` below 1 they are smaller, fainter and slower.
function Dream:spawnEffect(nearness)
  local x, y, frame_time = Random.whole(0, 800), Random.whole(0, 48), Random.real() / 7
  local size, spin, drift = Random.whole(1, 2) * nearness, Random.real() * 0.05, Random.real() * 1.5 * nearness

  local function twinkle(at_y, scale_x, scale_y, alpha, turn)
    local star = self.world:spawnObject(Stagecraft.centred("effects/eternal orvessa/star", x, at_y), STARS)
    star:setScale(scale_x, scale_y)
    star.alpha, star.graphics.spin, star.physics.speed_x = alpha, turn, drift
    star:play(frame_time, false, star.remove)
  end
  twinkle(y, size, size, size / 2, spin)
  twinkle(y + REFLECTION_DEPTH, size * nearness, -0.75 * size, size / 4, -spin)
end

return Dream
