-- The abandoned theatre: bent rows of seats, curtains, and a gloom with a spotlight on everybody in it.
-- The hall can turn around the stage (`startBG`); so far nothing asks it to.
local Theatre, super = Class(Map)

local HALL_WIDTH, HALL_HEIGHT = 640, 960
local BACK, GLOOM, CURTAINS, FRONT = -1, 0.5, 1, 99  -- layers

local moving, period = false, 3  -- seconds for one turn

-- --- the furniture is made once, and joins each visit

local function furniture(texture, y)
  local sprite = Sprite("tilesets/parallax/" .. texture, 0, y)
  sprite:setScale(2)
  sprite.wrap_texture_x = true
  return sprite
end

-- `way` is the sense in which the row turns, `jump` what it adds to that in each frame.
local function seats(texture, y, warp, way, jump)
  local row, shader, displacement = furniture(texture, y), Assets.getShader(warp), 0
  function row:draw()
    if moving then displacement = (displacement + way * DT / period + jump) % 1 end
    Draw.pushShader(shader, {factor = 0.2, displacement = displacement})
    Sprite.draw(self)
    Draw.popShader()
  end
  return row
end

local back_seats = seats("bgseats", 162.5, "far_wall", 1, 0)
local front_seats = seats("seats", 672, "near_wall", -1, 0)
local second_row = seats("seats", 688, "near_wall", 1, 0.1)
second_row:setColor(0.25, 0.25, 0.25)

local curtains = furniture("curtains", 408)
function curtains:draw()
  if moving then self.x = self.x + 2 end
  Sprite.draw(self)
end

function Theatre:load()
  super.load(self)
  self:initBG()

  self:initDark()
  local black = self:initDark()
  black:setColor(0, 0, 0)
  black.x, black.width = black.x - 4, black.width + 8
  self:initDust(black)
  self:initGradients()

  Game:setBorder("simple")
  Game.fader:fadeIn({alpha = 1, speed = 0.5})
  Game:saveQuick()
end

function Theatre:startBG() moving = true end
function Theatre:setSpeed(seconds) period = seconds or 3 end

function Theatre:initBG()
  self.bg = self.world:spawnObject(Object(), BACK)
  self.fg = self.world:spawnObject(Object(), FRONT)
  back_seats:setParent(self.bg)
  front_seats:setParent(self.fg)
  second_row:setParent(self.fg)
  curtains.layer = CURTAINS
  curtains:setParent(self.world)
end

-- --- light and dark

local function partyLight(who, sway)
  Graphics.ellipse("fill", who.x + sway, who.y - 4, who.width + 16, 16)
  Graphics.setLineWidth(48)
  Graphics.line(who.x + sway - 8, who.y, who.x + 48, 0)
end

local function stageLight(who, sway)
  Graphics.ellipse("fill", who.x - sway, who.y - 4, who.width + 16, 16)
  Graphics.setLineWidth(100)
  Graphics.line(who.x - sway, who.y - 4, who.x - 48, 0)
end

local function markSpotlights(sway)
  local battle = Game.battle
  for _, member in ipairs(battle and battle.party or Game.stage:getObjects(Follower)) do partyLight(member, sway) end
  for _, other in ipairs(battle and battle.enemies or Game.stage:getObjects(NPC)) do stageLight(other, sway) end
  if not battle and Game.world.player then partyLight(Game.world.player, sway) end
  Graphics.setLineWidth(1)
end

-- A veil over the hall. Neither it nor its children show inside the spotlights.
function Theatre:initDark()
  local dark, frames = Rectangle(0, 0, HALL_WIDTH, HALL_HEIGHT), 0
  dark:setColor(0, 0, 0.075, 0.3)
  function dark:draw()
    if moving then frames = frames + 1 end
    Graphics.stencil(function() markSpotlights(4 * math.cos(frames / 10)) end)
    Graphics.setStencilTest("equal", 0)
    Rectangle.draw(self)
    Graphics.setStencilTest()
  end
  return self.world:spawnObject(dark, GLOOM)
end

function Theatre:initDust(dark)
  local whole = Random.whole
  dark:addChild(Timer()):every(0.175, function()
    local mote = dark:addChild(Sprite("effects/hearthgrove_lamp_particle", whole(1, HALL_WIDTH), whole(1, HALL_HEIGHT)))
    mote:setScale(whole(1, 2))
    mote.alpha = 0.25
    local rest = {x = mote.x + whole(-42, 42), y = mote.y + whole(-42, 42), alpha = 0, rotation = math.rad(whole(0, 360))}
    Stagecraft.vanish(mote, whole(2, 3) + 0.5, rest, "out-sine")
  end)
end

-- A faint light from above, and the dark of the pit from below.
function Theatre:initGradients()
  local function gradient()
    local sprite = self.world:spawnObject(Sprite("other/gradient_screen"), FRONT)
    sprite:setParallax(0, 0)
    sprite:setScaleOrigin(0.5, 0.5)
    return sprite
  end
  local light = gradient()
  light:setScale(-1)
  light.alpha = 0.1
  gradient():setColor(0, 0, 0.01, 0.5)
end

return Theatre
