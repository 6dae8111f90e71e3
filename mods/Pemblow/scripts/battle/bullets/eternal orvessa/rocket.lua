-- A firework that rises from the bottom of the screen and comes down on the soul. No shield stops it.
local Rocket, super = Class("PhantomBullet", "eternal orvessa/rocket")

local GROUND, STEP = 470, 0.02

function Rocket:init(x, y, rot)
  super.init(self, x, GROUND)
  self:setSprite("bullets/eternal orvessa/rocket", 4 / 60, true)
  self:setHitbox(6, 3, 12, 6)
  local soul = Game.battle.soul
  self.physics.match_rotation = true
  self.rotation = rot or Utils.angle(self.x, self.y, soul.x, soul.y)

  local bow = Random.whole(160, 280) * (x >= SCREEN_WIDTH / 2 and -1 or 1)
  self.curve = BezierCurve({x, GROUND, x - bow, Random.whole(-80, -240), soul.x, soul.y})
  self.curveTimer = 0

  self.trail = self:addChild(RibbonTrail())
  self.trail.alpha = 0.5
  self.timer = self:addChild(Timer())
  self.timer:every(0.15, function() self:smoke() end)

  Assets.playSound("o_firework", 0.25, 0.5)
  Assets.playSound("o_explosion", 0.4, 2)
end

function Rocket:smoke()
  local smoke = Game.battle:addChild(Ellipse(self.x + Random.whole(-8, 8), self.y + Random.whole(-8, 8), 8))
  smoke.rotation = self.rotation
  smoke.physics.match_rotation, smoke.physics.speed = true, -Random.whole(1, 4)
  Stagecraft.vanish(smoke, 0.5, {alpha = 0, width = 0, height = 0})
end

function Rocket:update()
  self.curveTimer = self.curveTimer + STEP
  local t = math.min(self.curveTimer, 1)
  self:setPosition(self.curve:evaluate(t))
  self.rotation = Utils.angle(self.x, self.y, self.curve:evaluate(math.min(t + STEP, 1)))
  super.update(self)
end

return Rocket
