-- The soul that can't be steered. The direction keys turn a shield around it, which blocks bullets.
--
-- A bullet may have: `ignore` (shields let it pass), `onShieldHit(shield)` (it stays unless that answers true),
-- `cantExplode` (the explosion spares it) and `_onCollide(soul)` (its effect without harm, when it is swiped away).
local GreenSoul, super = Class(Soul)
local newTween = libRequire("greensoul", "tween")

-- Set these on the class. They shape every soul made from then on, until they are used up.
GreenSoul.hasSecondShield = false
GreenSoul.isExplosive = false

local opposite = {
  up = "down", down = "up", left = "right", right = "left",
  ["up+right"] = "left+down", ["left+down"] = "up+right", ["down+right"] = "left+up", ["left+up"] = "down+right",
}
local swipe_radius = 40

local function option(name) return Vantora.getLibConfig("greensoul", name) end

function GreenSoul:init(x, y)
  super.init(self, x or 0, y or 0)
  self:setColor(0, 192/255, 0)
  self.can_move = false
  self.can_defend = true  -- false: no new turn begins

  -- Degrees, clockwise. Of several sides that are held, the last in the list wins.
  self.rotationSides = {
    up = 0, ["up+right"] = 45, right = 90, ["down+right"] = 135,
    down = 180, ["left+down"] = 225, left = 270, ["left+up"] = 315,
  }
  self.rotationSidesIterator = {"left", "right", "down", "up", "left+up", "left+down", "up+right", "down+right"}
  self.rotationSpeed = option("rotationSpeed")
  self.rotationStyle = option("rotationStyle")
  self.isDiagonal = option("diagonal")

  self.canSwipe = false  -- true: confirm whirls the shield, which clears the bullets that it can't block
  self.swipeTimerMax = 16
  self.swipeTimer = self.swipeTimerMax

  local left, top = -1.5 * self.sprite.width, -1.5 * self.sprite.height
  if self.hasSecondShield then self.shield2 = self:addChild(GreenSoulSecondShield(left, top)) end
  self.shield = self:addChild(GreenSoulShield(left, top))
  self.circle = self:addChild(GreenSoulCircle(left, top))
  if self.isExplosive then self:addExplosiveMarker() end
  self:setShieldRotation(option("side"))
end

function GreenSoul:addExplosiveMarker()
  local marker, phase = Sprite("player/heart_outline_filled_inner"), 0
  marker:setOrigin(0.5, 0.5)
  marker:setColor(0, 1, 0)
  function marker:update()
    phase = phase + 0.15
    self:setScale(1.5 + math.sin(phase))
    self.alpha = math.max(math.sin(phase) / 2, 0.25)
  end
  self.explosive = self:addChild(marker)
end

-- --- turning

function GreenSoul:getSideRotation(side)
  return math.rad(self.rotationSides[side] or error(('A shield has no side "%s"'):format(side)))
end

-- "Up" is reached forwards from the left half. Angles aren't wrapped, so the next turn may go the long way round.
function GreenSoul:makeTurn(shield, side)
  local target = side == "up" and shield.rotation > math.pi and 2 * math.pi or self:getSideRotation(side)
  return newTween(1, shield, {rotation = target}, self.rotationStyle)
end

function GreenSoul:setShieldRotation(side)
  self.shield.rotation, self.shield.side = self:getSideRotation(side), side
end

function GreenSoul:rotateShield(side)
  self.shield.side = side
  self.tween = self:makeTurn(self.shield, side)
end

-- These two last only until the next update, which puts the second shield opposite the first.
function GreenSoul:setSecondShieldRotation(side)
  self.shield2.rotation, self.shield2.side = self:getSideRotation(opposite[side]), side
end

function GreenSoul:rotateSecondShield(side)
  self.shield2.side = side
  self.tween2 = self:makeTurn(self.shield2, opposite[side])
end

function GreenSoul:isSideHeld(side)
  if not self.isDiagonal then return not side:find("+", 1, true) and Input.down(side) end
  return Utils.all(Utils.split(side, "+"), function(key) return Input.down(key) or Input.keyDown(key) or Input.keyPressed(key) end)
end

function GreenSoul:update()
  super.update(self)
  if self.shield2 then self.shield2.rotation = self.shield.rotation + math.pi end

  if self.tween and not self.tween:update(self.rotationSpeed) then return end
  self.tween = nil
  if not self.can_defend then return end

  if self.swipeTimer > 0 then self.swipeTimer = self.swipeTimer - 1 end
  if self.canSwipe and self.swipeTimer <= 0 and Input.down("confirm") then self:swipe() end
  for _, side in ipairs(self.rotationSidesIterator) do
    if self:isSideHeld(side) then self:rotateShield(side) end
  end
end

-- --- the swipe

function GreenSoul:swipe()
  self.canSwipe = false
  Assets.playSound("swipe")
  self.sprite:shake(Random.whole(1, 4), Random.whole(1, 4), 0.5, 2/30)

  local timer, span = self:addChild(Timer()), self.rotationSpeed * 2.5
  timer:tween(span, self.shield, {rotation = self.shield.rotation + 2 * math.pi}, "out-quad")
  timer:tween(span, self.sprite, {rotation = 2 * math.pi}, "out-quad")
  timer:every(0.1, function() self:leaveShieldImage() end)
  timer:during(span, function() self:sweepBullets() end, function()
    self.canSwipe, self.swipeTimer = true, self.swipeTimerMax
    self.sprite.rotation = 0
    timer:remove()
  end)
end

function GreenSoul:sweepBullets()
  local reach = CircleCollider(self.sprite, 8, 8, swipe_radius)
  for _, bullet in ipairs(GreenSoulShield.getTouchingBullets(reach)) do
    if bullet.ignore then
      Assets.playSound("graze")
      Game:giveTension(bullet.tp * self.graze_tp_factor)
      self.graze_sprite.timer = 1/2
      bullet:_onCollide(self)
      bullet:remove()
    end
  end
end

function GreenSoul:leaveShieldImage()
  local image = self:addChild(Sprite("player/shield", self.shield.x, self.shield.y))
  image:setRotationOrigin(0.5, 0.5)
  image.rotation = self.shield.rotation
  image.physics.direction, image.physics.speed = image.rotation, 0.25
  image:setColor(Random.real(), Random.real(), Random.real(), 0.5)
  image:fadeOutAndRemove(0.36)
end

-- --- the explosion

function GreenSoul:onDamage(bullet, amount)
  if not self.isExplosive then return end
  if self.explosive then self.explosive:remove() end
  GreenSoul.isExplosive, self.isExplosive = false, nil
  self:addChild(GreenSoulExplosion(self.x, self.y))
end

return GreenSoul
