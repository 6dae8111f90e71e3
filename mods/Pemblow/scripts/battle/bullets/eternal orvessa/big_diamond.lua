-- A diamond that is let down on a string, sways, and bursts into three small ones that fly at the soul.
local BigDiamond, super = Class(Bullet, "eternal orvessa/big_diamond")

local SPLINTERS = {{x = 16, y = 4, speed = 8, side = -1}, {x = 8, y = 8, speed = 10, side = 0}, {x = 16, y = 12, speed = 8, side = 1}}

function BigDiamond:init(x, y)
  super.init(self, x, -34)
  self:setSprite("bullets/eternal orvessa/big_diamond_flash", 4 / 60, true)
  self.start, self.t, self.exploded = {x = x, y = -34}, 0, false
  self.slower = false  -- a wave may ask for a wider and slower burst
  Assets.playSound("o_shard", 0.5, 2)

  self.timer = self:addChild(Timer())
  self.timer:tween(0.75, self, {x = x, y = y}, "out-back")
  self.timer:after(1, function()
    self:burst()
    Stagecraft.vanish(self, 0.5, {y = -32}, "in-sine")
  end)
end

function BigDiamond:update()
  super.update(self)
  if self.exploded then return end
  self.t = self.t + 0.1
  self.x = self.x + 2 * math.cos(self.t)
end

function BigDiamond:burst()
  self.exploded = true
  Assets.playSound("eternal orvessa laser", 0.25, 1.5)
  Assets.playSound("o_shard", 0.5, 1.1)
  Game.battle:shakeCamera(3, 3, 0.5)
  Stagecraft.puff(self, 15, 0.25, 4):setParallax(0, 0)

  local away = Utils.angle(Game.battle.soul, self)  -- a diamond flies against its angle
  local spread, pace = math.rad(self.slower and 3 or 1), self.slower and 0.8 or 1
  for _, splinter in ipairs(SPLINTERS) do
    local x, y = self.x + splinter.x, self.y + splinter.y
    local diamond = self.wave:spawnBullet("diamond", x, y, away + splinter.side * spread, splinter.speed * pace)
    diamond:setScale(1)
    diamond:setHitbox(0, 0, 12, 12)
    diamond.tp = 1
  end

  for dx = 0, 30, 10 do
    for dy = 0, 30, 10 do
      if Random.real() > 0.1 then
        local gravity = 0.4 + Random.real() * 0.25
        Game.battle:addChild(Stagecraft.shard(self.x + dx, self.y + dy, gravity, BATTLE_LAYERS.above_bullets))
      end
    end
  end
end

function BigDiamond:draw()
  Graphics.push()
  Graphics.origin()
  Draw.setColor(0, 0, 0)
  Graphics.setLineWidth(2)
  Graphics.line(self.start.x, self.start.y, self.x, self.y)
  Graphics.setLineWidth(1)
  Graphics.pop()
  if not self.exploded then super.draw(self) end
end

return BigDiamond
