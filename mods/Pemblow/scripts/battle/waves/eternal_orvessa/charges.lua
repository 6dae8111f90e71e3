-- Circuits: a bolt runs along a wire from a negative charge far out to a positive one on the arena's border, and from
-- there straight across. The shield belongs on the side of the plus.
local Charges, super = Class(Wave)

local MARGIN = 16                                                     -- of the negative charges
local FAR_X, FAR_Y = SCREEN_WIDTH - 2 * MARGIN, SCREEN_HEIGHT - 155 - 2 * MARGIN  -- above the panel
local INSET = 26                                                      -- of the positive ones, from the corners

local last_x, last_y = 0, 0  -- the borders take turns, from one battle to the next too

function Charges:init()
  super.init(self)
  self:setArenaSize(128)
  self.layer, self.time = BATTLE_LAYERS.below_bullets, 7.5
  self.charges = {}  -- the live circuits
end

function Charges:onStart()
  self:spawnCharges()
end

function Charges:spawnCharge(charge, x, y)
  local sprite = self:addChild(Stagecraft.centred("battle/eternal orvessa/" .. charge, x, y))
  sprite:setScale(0)
  sprite.layer, sprite.alpha = BATTLE_LAYERS.ui + 1, 0.75
  self.timer:tween(0.5, sprite, {scale_x = 2, scale_y = 2}, "out-expo")
  return sprite
end

local function awayFrom(near, far)
  local place
  repeat place = Random.whole(MARGIN, far) until math.abs(place - near) >= 32
  return place
end

-- Where the two charges of a circuit stand: the positive x and y, then the negative.
local function place(circuit)
  local arena = Game.battle.arena
  local left, top, right, bottom = arena:getLeft(), arena:getTop(), arena:getRight(), arena:getBottom()
  if circuit.is_horizontal then
    circuit.side = last_x == left and -1 or 1
    last_x = circuit.side == 1 and left or right
    local y = Random.whole(top + INSET, bottom - 2 * INSET)
    return last_x, y, circuit.side == 1 and MARGIN or FAR_X, awayFrom(y, FAR_Y)
  end
  circuit.side = last_y == top and -1 or 1
  last_y = circuit.side == 1 and top or bottom
  local x = Random.whole(left + INSET, right - 2 * INSET)
  return x, last_y, awayFrom(x, FAR_X), circuit.side == 1 and MARGIN or FAR_Y
end

function Charges:spawnCharges()
  local circuit = {is_horizontal = Random.real() > 0.5}
  local x, y, from_x, from_y = place(circuit)
  circuit.positive = self:spawnCharge("positive", x, y)
  circuit.negative = self:spawnCharge("negative", from_x, from_y)
  circuit.lines, circuit.entries = self:findPath(from_x, from_y, x, y)
  table.insert(self.charges, circuit)

  self.timer:script(function(wait)
    for _, entry in ipairs(circuit.entries) do
      self.timer:tween(0.075, entry, {width = 4})
      wait(0.0375)
    end
  end)
  self.timer:after(0.25, function()
    self.timer:after(#circuit.entries / 11, function() self:spawnCharges() end)
    self.timer:script(function(wait)
      self:conduct(circuit, wait)
      self:fade(circuit, wait)
    end)
  end)
end

-- A staircase from x, y to xx, yy: four numbers for each segment, a record of each one's width, and a step's length.
function Charges:findPath(x, y, xx, yy)
  local lines, entries = {}, {}
  local function lineTo(to_x, to_y)
    Utils.merge(lines, {x, y, to_x, to_y})
    table.insert(entries, {width = 0})
    x, y = to_x, to_y
  end

  local distance = Utils.dist(x, y, xx, yy)
  local step = distance / (Random.real() > 0.5 and 6 or 4)
  local covered, split, overshot = 0, true, false
  while covered < distance and not overshot do
    if split and Random.real() > 0.25 then
      overshot = math.abs(xx - x) < step
      lineTo(Utils.approach(x, xx, step), y)
    else
      overshot = math.abs(yy - y) < step
      lineTo(x, Utils.approach(y, yy, step))
    end
    covered, split = covered + step, not split
  end
  lineTo(xx, yy)
  return lines, entries, step
end

local function segment(circuit, index)
  return table.unpack(circuit.lines, index * 4 - 3, index * 4)
end

function Charges:conduct(circuit, wait)
  local bolt = self:spawnBullet("eternal orvessa/bolt", circuit.negative.x, circuit.negative.y)
  bolt:setHitbox(6, 3, 20, 10)
  bolt:setScale(1.5)
  bolt.physics.speed = 0

  local trail = self.timer:everyInstant(0.025, function()
    if not bolt.parent then return false end
    local image = Game.battle:addChild(Stagecraft.centred("effects/eternal orvessa/clear_bolt", bolt.x, bolt.y))
    image.rotation, image.alpha = bolt.rotation, 0.5
    Stagecraft.vanish(image, 0.25, {alpha = 0, scale_x = 0, scale_y = 0})
  end)
  for index = 1, #circuit.entries do
    local x1, y1, x2, y2 = segment(circuit, index)
    self.timer:tween(0.05, bolt, {rotation = Utils.angle(x1, y1, x2, y2)})
    self.timer:tween(0.2, bolt, {x = x2, y = y2}, "out-sine")
    wait(0.2)
  end
  self.timer:cancel(trail)

  local inwards = circuit.is_horizontal and (circuit.side == 1 and 0 or -180) or circuit.side * 90
  self.timer:tween(0.05, bolt, {rotation = math.rad(inwards)})
  bolt.physics.speed = 6
end

function Charges:fade(circuit, wait)
  for _, charge in ipairs({circuit.positive, circuit.negative}) do
    self.timer:tween(0.32, charge, {scale_x = 0, scale_y = 0}, "out-expo")
  end
  local time = 0.32 / #circuit.entries
  for _, entry in ipairs(circuit.entries) do
    self.timer:tween(time, entry, {width = 0})
    wait(time / 2)
  end
  Utils.removeFromTable(self.charges, circuit)
end

function Charges:draw()
  Draw.setColor(1, 1, 1, 0.25)
  for _, circuit in ipairs(self.charges) do
    for index, entry in ipairs(circuit.entries) do
      Graphics.setLineWidth(entry.width)
      Graphics.line(segment(circuit, index))
    end
  end
  Graphics.setLineWidth(1)
  Draw.setColor()
  super.draw(self)
end

return Charges
