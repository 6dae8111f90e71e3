-- The hidden boss as a puppet of parts: a film camera, and the body that it unreels. It has no picture of its own.
-- Four endless animations run on `timer`; scenes stop them by stopping that.
local Puppet, super = Class(ActorSprite)

local FOLDER = "npcs/eternal_orvessa/"

local SPARK_PATH = {4, -8, 0, 28, 8, 20, 16, 18, 32, 12, 34, 20, 36, 28, 36, 32}
local SPARKS = {
  {every = 0.4, texture = "body_effect_1", scale = 1.64, alpha = 1.25, step = 0.032, x = 3, y = 2, shrink = 0.025},
  {every = 0.2, texture = "body_effect_2", scale = 1.5, alpha = 1, step = 0.0321, x = 4, y = 2, shrink = 0.032},
}

function Puppet:init(actor)
  super.init(self, actor)
  self.parts = {}
  self:initCamera(actor)
  self:initBody(actor)

  self.timer = Timer()
  self:heartAnimation()
  self:reelSpin()
  self:bodyEffect()
  self:bodyAnimation()
  self:addChild(self.timer)
end

-- --- the parts

local function part(parent, texture, x, y, origin)
  local sprite = parent:addChild(Sprite(FOLDER .. texture, x, y))
  sprite:setOrigin(origin or 0)
  return sprite
end

local function afterUpdate(sprite, step)
  local update = sprite.update
  function sprite:update()
    update(self)
    step(self)
  end
end

function Puppet:initCamera(actor)
  local parts = self.parts
  parts.camera = part(self, "camera_base", actor.width - 26, actor.height - 18)

  parts.reel = part(parts.camera, "camera_rot", 18, -6, 0.5)
  parts.reel:setScale(0.75)
  parts.reel.graphics.spin = 0.1

  parts.handle = part(parts.camera, "camera_handle_1", 37, 8, 0.5)
  parts.handle_b = part(parts.handle, "camera_handle_2", 5, 8, 0.5)
  afterUpdate(parts.handle_b, function(crank) crank.scale_y = math.sin(parts.reel.rotation * 0.5) end)
end

function Puppet:initBody(actor)
  local parts = self.parts
  parts.body = part(self, "body", 2, 23)

  local heart = part(parts.body, "heart", 4, 2, 0.5)
  heart:setScale(0.9, 1)
  heart.layer, heart.draw_children_below = self.layer + 1, 0
  parts.heart = heart

  local shadow = part(heart, "heart_b", 2, 0)
  shadow.layer = -1
  function shadow:update() self.scale_x = heart.scale_x > 1 and 0.96 or math.abs(heart.scale_x - 1) + 1 end

  parts.head = part(parts.body, "head", -28, -56)
  parts.head.layer = self.layer + 2
  parts.head:play(0.1, true)
  afterUpdate(parts.head, function(head) head.x = head.init_x + heart.scale_x * 6 - 6 end)

  parts.headFrames = part(parts.head, "headFrames", 42, 6)
  parts.headFrames:play(0.2, true)
end

-- --- the head

-- Without a name, the usual head. `after` is called when an animation that doesn't loop has ended.
function Puppet:setHeadAnimation(name, speed, loop, after)
  local head = self.parts.head
  head:setSprite(FOLDER .. (name and "head/" .. name or "head"))
  if name then head:play(speed or 0.1, loop ~= false, after) else head:play(0.1, true) end
end

-- Back to the usual head, by way of an animation.
function Puppet:restHead(name)
  self:setHeadAnimation(name, 0.08, false, function() self:setHeadAnimation() end)
end

-- --- the endless animations

function Puppet:heartAnimation()
  local heart = self.parts.heart
  self.timer:tween(0.75, heart, {scale_x = 1.1}, "in-out-sine", function()
    self.timer:tween(0.75, heart, {scale_x = 0.75}, "in-out-sine", function() self:heartAnimation() end)
  end)
end

function Puppet:reelSpin()
  local motion = self.parts.reel.graphics
  motion.spin = 0.32
  self.reel_job = self.timer:tween(1, motion, {spin = 0.1}, "out-circ", function() self:reelSpin() end)
end

function Puppet:bodyAnimation()
  local body = self.parts.body
  self.timer:tween(0.5, body, {scale_y = 1.025, y = body.y + 2}, "in-out-sine", function()
    self.timer:tween(0.5, body, {scale_y = 0.96, y = body.y - 2}, "in-out-sine", function() self:bodyAnimation() end)
  end)
end

-- Sparks run from the heart down into the camera.
function Puppet:bodyEffect()
  local path = BezierCurve(SPARK_PATH)
  local heading = path:getDerivative()

  local function travel(spark, kind)
    spark.t = spark.t + kind.step
    if spark.t > 1 then return spark:remove() end
    local x, y = path:evaluate(spark.t)
    spark:setPosition(x + kind.x, y + kind.y)
    spark.rotation = Utils.angle(0, 0, heading:evaluate(spark.t)) + math.pi / 2
    spark:setScale(spark.scale_y - kind.shrink)
    spark.alpha = spark.alpha - 0.032
  end

  for _, kind in ipairs(SPARKS) do
    self.timer:every(kind.every, function()
      local spark = part(self.parts.body, kind.texture, 6, 2, 0.5)
      spark:setScale(kind.scale)
      spark.alpha, spark.t = kind.alpha, 0
      afterUpdate(spark, function() travel(spark, kind) end)
    end)
  end
end

return Puppet
